#pragma once

#include <functional>
#include <string>

#include "game/online/saves/user_saved_game.h"

// The player's game under their mail address: found again on another device.
namespace CloudSave {

enum class Found { No, Yes, Failed };
using Done = std::function<void(bool ok)>;

UserSavedGame OfThisDevice();

void CheckEmailIsOnServer(const std::string& mail, std::function<void(Found)> done);
// Without an address the one that the player is signed in with; without that one it fails.
void PostUserSaveGame(const std::string& mail = "", Done done = {});
// Saves the game when this device is ahead in main levels, packs or days solved, or has something
// that was paid for since, unless another device has gone on. A device whose address has been
// proved to be somebody else's is signed out, and keeps its progress.
void CheckGameDataHasBeenInServer();
// The same, when something that was paid for is missing there. Called by itself some seconds after
// a purchase.
void SavePurchase();

// Writes the whole save to this device, in one frame.
void SyncDataFromServer(const UserSavedGame& save);
// Saves the game first, unless another device has gone on: somebody else may play on here. While it
// can't be saved, the player stays signed in.
void SignOut(Done done = {});

}   // namespace CloudSave
