/*
 * Hands whole-file reads and writes to the worker and passes each result to the caller's callback.
 */
#include "game/state/file_manager.h"

#include "engine/core/worker.h"
#include "engine/store/files.h"

void FileManager::WriteFile(std::filesystem::path file, std::string bytes,
                            std::function<void(bool)> done) {
    Worker::Ask(
        [file = std::move(file), bytes = std::move(bytes)] { return Files::Write(file, bytes); },
        [done = std::move(done)](bool written) {
            // The callback is optional, and calling an empty std::function would throw.
            if (done) done(written);
        });
}

void FileManager::ReadFile(std::filesystem::path file,
                           std::function<void(std::optional<std::string>)> done) {
    Worker::Ask([file = std::move(file)] { return Files::Read(file); }, std::move(done));
}
