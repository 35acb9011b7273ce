#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

class Texture;

// Pictures from the web, kept in the player's folder.
namespace CUtils {

using PictureDone = std::function<void(std::shared_ptr<Texture>)>;   // Null when there is none.

// From the cache when allowed and there, else from its address; without a network from the cache in
// any case. Answers in a later frame.
void LoadPicture(const std::string& url, PictureDone done, bool useCached = true);
void LoadFromLocal(const std::filesystem::path& file, PictureDone done);

// Where it is kept: by the last part of its address, so that two of one name share a file. Empty
// for an address without a file name.
std::filesystem::path GetLocalPath(std::string_view url);

}   // namespace CUtils
