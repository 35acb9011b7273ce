#pragma once

#include <string>

#include "platform/hosted_db.h"

namespace platform {

enum class CodeAnswer { Right, Wrong, Expired };

// Games that players have saved under their mail address, for another device. Only who proved the
// address by a code from that mailbox, or saved there first, reads or replaces one.
class SavedGames {
public:
    virtual ~SavedGames() = default;

    virtual void Exists(const std::string& mail, DbDone<bool> done) = 0;
    // Mails a code that is good for five minutes. Answers where the mail lies, when that is a file
    // on this machine.
    virtual void SendCode(const std::string& mail, DbDone<std::string> done) = 0;
    virtual void Redeem(const std::string& mail, const std::string& code,
                        DbDone<CodeAnswer> done) = 0;
    // Null: there is none. Denied: it is no longer this game's.
    virtual void Read(const std::string& mail, DbDone<Json> done) = 0;
    // Reads it, and lets this game go on as the player who saved it.
    virtual void TakeOver(const std::string& mail, DbDone<Json> done) = 0;
    virtual void Write(const std::string& mail, Json save, DbDone<bool> done) = 0;
    virtual void Leave(const std::string& mail) = 0;   // Ends this game's access. The save stays.
};

SavedGames& LocalSavedGames();   // As without a network.

}   // namespace platform
