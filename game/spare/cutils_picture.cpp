/*
 * Loads pictures by web address and keeps their files under one folder, answering through a
 * callback with a texture or null. A cached load tries the file first and goes to the web if that
 * yields nothing; a fetch falls back to the file when the request or the decoding fails. Reading,
 * decoding and writing are handed to the worker, and textures are made from its answer.
 */
#include "game/spare/cutils_picture.h"

#include "engine/core/worker.h"
#include "engine/draw/texture.h"
#include "engine/net/http.h"
#include "engine/store/files.h"
#include "engine/store/own_file.h"

namespace CUtils {

namespace {

const OwnFile kFolder{"pictures/"};

using Found = std::optional<Image>;

void Answer(const PictureDone& done, const Found& image) {
    done(image ? Texture::From(*image) : nullptr);
}

void Fetch(const std::string& url, PictureDone done) {
    std::filesystem::path file = GetLocalPath(url);
    Http::Get(url, [file, done = std::move(done)](const HttpAnswer& answer) {
        if (!answer.Ok()) return LoadFromLocal(file, done);
        auto read = [file, bytes = answer.body] {
            Found image = Image::Decode(bytes);
            // Only a picture may take the place of the one that is there.
            if (image && !file.empty()) Files::Write(file, bytes);
            return image;
        };
        Worker::Ask(read, [file, done](const Found& image) {
            image ? Answer(done, image) : LoadFromLocal(file, done);
        });
    });
}

}   // namespace

void LoadPicture(const std::string& url, PictureDone done, bool useCached) {
    if (!useCached) return Fetch(url, std::move(done));
    LoadFromLocal(GetLocalPath(url),
                  [url, done = std::move(done)](std::shared_ptr<Texture> cached) {
                      cached ? done(cached) : Fetch(url, done);
                  });
}

void LoadFromLocal(const std::filesystem::path& file, PictureDone done) {
    auto read = [file]() -> Found {
        // An empty path, as for an address without a file name, counts as a missing file, so the
        // callback still gets its null.
        auto bytes = file.empty() ? std::nullopt : Files::Read(file);
        return bytes ? Image::Decode(*bytes) : std::nullopt;
    };
    Worker::Ask(read, [done = std::move(done)](const Found& image) { Answer(done, image); });
}

std::filesystem::path GetLocalPath(std::string_view url) {
    // Query and fragment go first, so that "cat.png?v=2" and "cat.png" share a file and a slash
    // within the query can't be taken for the last one.
    url = url.substr(0, url.find_first_of("?#"));
    size_t host = url.find("://");
    // The scheme must go too: its slashes would otherwise make the host of a bare address pass for
    // a file name.
    if (host != std::string_view::npos) url.remove_prefix(host + 3);
    size_t slash = url.rfind('/');
    std::string_view name = slash == std::string_view::npos ? "" : url.substr(slash + 1);
    // A folder of its own: a name from outside must not reach the player's other files.
    if (name.empty() || name == "." || name == "..") return {};
    return std::filesystem::path(kFolder) / name;
}

}   // namespace CUtils
