#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>

namespace platform {

// Lets the player choose one of their pictures.
class Gallery {
public:
    using Chosen = std::function<void(std::optional<std::filesystem::path>)>;

    virtual ~Gallery() = default;

    virtual bool Available() const = 0;   // The game may, and the system has a dialog for it.
    virtual bool Busy() const = 0;        // The player is choosing.
    virtual void Pick(const std::string& title, Chosen done) = 0;   // None: they left it.
};

// The desktop's file dialog, whichever is installed.
Gallery& LocalGallery();

}   // namespace platform
