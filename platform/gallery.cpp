/*
 * Lets the player pick a picture by running zenity or kdialog through the launcher and taking the
 * path that the program prints. One dialog may be open at a time.
 */
#include "platform/gallery.h"

#include "engine/core/worker.h"
#include "platform/services.h"

namespace platform {

namespace {

constexpr std::string_view kPictures = "*.jpg *.jpeg *.png *.JPG *.JPEG *.PNG";

class FileDialog : public Gallery {
public:
    bool Available() const override { return Launch().Has("zenity") || Launch().Has("kdialog"); }
    bool Busy() const override { return isBusy_; }

    void Pick(const std::string& title, Chosen done) override {
        // A second request is answered with none and leaves the open dialog alone.
        if (isBusy_) return Worker::Post([done] { done(std::nullopt); });
        isBusy_ = true;
        Launch().Ask(Command(title), [this, done = std::move(done)](const ProgramEnd& end) {
            // Cleared before `done` runs, so that `done` may call `Pick` again.
            isBusy_ = false;
            const bool isChosen = end.Good() && !end.output.empty();
            done(isChosen ? std::optional<std::filesystem::path>(end.output) : std::nullopt);
        });
    }

private:
    static Launcher& Launch() { return *services.launcher; }

    static std::vector<std::string> Command(const std::string& title) {
        // Each entry reaches the program as one argument, with no shell between, so a title needs
        // no quoting.
        if (Launch().Has("zenity")) {
            return {"zenity", "--file-selection", "--title=" + title,
                    Join("--file-filter=", kPictures)};
        }
        // kdialog takes a starting folder before its filter.
        const char* home = std::getenv("HOME");
        return {"kdialog",           "--title",         title,
                "--getopenfilename", home ? home : "/", std::string(kPictures)};
    }

    bool isBusy_ = false;
};

}   // namespace

Gallery& LocalGallery() {
    static FileDialog dialog;
    return dialog;
}

}   // namespace platform
