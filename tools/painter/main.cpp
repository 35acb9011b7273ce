// Writes landscapes into a folder, in the names that the content server serves.
#include <atomic>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iostream>
#include <thread>

#include "tools/painter/contrast.h"
#include "tools/painter/garden.h"
#include "tools/painter/painting.h"

namespace {

// Goes to the error stream with exit code 2 when the arguments make no sense; 1 stands for work
// that failed.
constexpr std::string_view kUsage =
    "painter FOLDER            all pictures of the content server\n"
    "painter FOLDER PATH...    some of them, such as /bg_12.jpg or /dunmarsh/vip/1.jpg\n"
    "painter --check [FILE]    measures how well boards can be read on all of them, and writes\n"
    "                          FILE if they can be\n"
    "painter --defaults FOLDER the pictures that the game itself brings along\n"
    "painter --gardens FOLDER  the butterflies' gardens\n";

// Replaces an existing file. A failed opening or writing stays in the stream's state, so the one
// test after the flush catches both.
bool Write(const std::filesystem::path& file, const std::string& bytes) {
    std::filesystem::create_directories(file.parent_path());
    std::ofstream out(file, std::ios::binary);
    out.write(bytes.data(), std::streamsize(bytes.size()));
    if (out.flush()) return true;
    std::cerr << "painter: can't write " << file << "\n";
    return false;
}

// Paints on all cores, one picture each. False when one of them has failed.
bool PaintAll(size_t count, const std::function<bool(size_t)>& paint) {
    // Each index is handed out once. After a failure no thread takes another, but pictures already
    // begun are finished, and `paint` must bear being called from several threads at once.
    std::atomic<size_t> next = 0;
    std::atomic<bool> good = true;
    auto work = [&] {
        for (size_t i; good && (i = next++) < count;)
            if (!paint(i)) good = false;
    };
    std::vector<std::jthread> workers;
    // Starts at 1 because the calling thread works too: 8 cores give 7 workers. If the number of
    // cores is unknown it is 0, and the caller paints alone.
    for (unsigned i = 1; i < std::thread::hardware_concurrency(); ++i)
        workers.emplace_back(work);
    work();
    // Destroying a jthread joins it. This has to come before `good` is read, as workers may still
    // be painting and use the variables above.
    workers.clear();
    return good;
}

// An empty result stands for an unknown path. The leading slash is cut off because joining a
// folder with an absolute path would drop the folder.
bool WriteServed(const std::filesystem::path& folder, const std::vector<std::string>& paths) {
    return PaintAll(paths.size(), [&](size_t i) {
        const std::string bytes = Painting::Served(paths[i]);
        if (bytes.empty()) std::cerr << "painter: no such picture: " << paths[i] << "\n";
        return !bytes.empty() && Write(folder / paths[i].substr(1), bytes);
    });
}

bool WriteGardens(const std::filesystem::path& folder) {
    using namespace Painting;
    return PaintAll(kGardens * kGardenLevels, [&](size_t i) {
        // Index 17 is garden 3 at level 2 and becomes garden_4_2.jpg: gardens count from 1 in
        // names, levels from 0. What a garden has only once is written along with its level 0.
        const int number = int(i) / kGardenLevels, level = int(i) % kGardenLevels;
        const std::string name = std::to_string(number + 1);
        const auto write = [&](const std::string& file, const std::string& bytes) {
            return Write(folder / (file + ".jpg"), bytes);
        };
        return write("garden_" + name + "_" + std::to_string(level),
                     Jpeg(PaintGarden(number, level, kWidth))) &&
               (level > 0 || (write("hatch_" + name, BehindCocoon(number)) &&
                              write("card_" + name, Card(number, false)) &&
                              write("card_" + name + "_closed", Card(number, true))));
    });
}

}   // namespace

int main(int count, char** arguments) {
    std::vector<std::string> words(arguments + 1, arguments + count);
    if (words.size() == 2 && words[0] == "--defaults") {
        std::filesystem::path folder = words[1];
        using namespace Painting;
        Theme day = Themes::kChapterDefault, night = day;
        night.style = 1;
        bool good = Write(folder / "bg_main.jpg", Jpeg(Chapter(1, day))) &&
                    Write(folder / "bg_main_night.jpg", Jpeg(Chapter(1, night))) &&
                    Write(folder / "bg_vip.jpg", Jpeg(Pack(0, Themes::kPackDefault))) &&
                    Write(folder / "bg_map_vip.jpg", Jpeg(PackMap()));
        return good ? 0 : 1;
    }
    if (words.size() == 2 && words[0] == "--gardens") return WriteGardens(words[1]) ? 0 : 1;
    if (!words.empty() && words[0] == "--check") {
        // A failed check returns before FILE is touched. On success FILE holds the number of
        // pictures.
        if (Painting::CheckContrast() != 0) return 1;
        if (words.size() == 1) return 0;
        return Write(words[1], std::to_string(Painting::Paths().size()) + "\n") ? 0 : 1;
    }
    // Also catches the options above when they come with the wrong number of words, so that none
    // is taken for a folder.
    if (words.empty() || words[0].starts_with("-")) {
        std::cerr << kUsage;
        return 2;
    }
    std::vector<std::string> paths(words.begin() + 1, words.end());
    return WriteServed(words[0], paths.empty() ? Painting::Paths() : paths) ? 0 : 1;
}
