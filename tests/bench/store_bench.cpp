/*
 * Measures what saving costs: fills a store with 2000 strings, then changes three numbers in each
 * of 600 frames. It reports the frame's own time, the processor time of the whole process, the
 * wait until a save is complete, the kilobytes written and the time to open the store again.
 * Processor time and kilobytes are differences between two readings of getrusage, so the filling
 * isn't in them. The folder has to be set before the store opens, and is deleted before and after.
 */
#include <sys/resource.h>

#include <thread>

#include "engine/store/files.h"
#include "engine/store/preference_store.h"
#include "tests/bench/bench.h"

namespace {

// Of all threads.
double ProcessorMilliseconds() {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    const auto of = [](const timeval& time) {
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_usec) / 1e3;
    };
    return of(usage.ru_utime) + of(usage.ru_stime);
}

double KilobytesWritten() {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    // Linux counts blocks of 512 bytes here, so two make a kilobyte.
    return static_cast<double>(usage.ru_oublock) / 2;
}

// A player who has come far, and frames that write as one does in which a word was found.
Benchmark store{
    "store", [] {
        constexpr int kFrames = 600;
        const auto data = std::filesystem::temp_directory_path() / "trelvan-store-bench";
        Files::Delete(data);
        Files::SetData(data);
        CPlayerPrefs::Open();
        for (int i = 0; i < 2000; ++i)
            CPlayerPrefs::SetString(Join("level_stars_", i), std::string(20 + i % 100, 'x'));
        CPlayerPrefs::SaveAndWait();
        double inFrames = 0;
        const auto writeFrame = [&inFrames](int i) {
            for (const char* key : {"coins", "max_coins", "level_progress"})
                CPlayerPrefs::SetInt(key, i);
            // The clock starts after the three SetInt calls: only EndFrame goes into inFrames.
            const double begin = Benchmark::Worked();
            CPlayerPrefs::EndFrame();
            inFrames += Benchmark::Worked() - begin;
        };
        // One frame is written and saved unmeasured, so that the work of the filling is over
        // before the first readings; its time is then cleared.
        writeFrame(0);
        CPlayerPrefs::SaveAndWait();
        inFrames = 0;
        const double before = ProcessorMilliseconds(), room = KilobytesWritten();
        for (int i = 0; i < kFrames; ++i) {
            writeFrame(i);
            std::this_thread::sleep_for(std::chrono::milliseconds(2));   // Else commits join.
        }
        const double processor = ProcessorMilliseconds() - before;
        const double written = (KilobytesWritten() - room) / kFrames;
        Benchmark::Print("a frame that writes: its own time", inFrames / kFrames, "ms", 0.05);
        Benchmark::Print("the same, with the thread that commits", processor / kFrames, "ms", 0.5);
        Benchmark::Print("until it outlives a power cut, too", Benchmark::Milliseconds([&] {
                             writeFrame(0);
                             CPlayerPrefs::SaveAndWait();
                         }),
                         "ms", 50);
        Benchmark::Print("written to the device", written, "kB", 8);
        CPlayerPrefs::Close();
        Benchmark::Print("opening it", Benchmark::Milliseconds([] { CPlayerPrefs::Open(); }, 1, 1),
                         "ms", 20);
        CPlayerPrefs::Close();
        Files::Delete(data);
    }};

}   // namespace
