/*
 * Puts tens of thousands of words into the dictionary and measures what the player would notice of
 * them. One benchmark has the dictionary hand back the found words that the player's store lacks,
 * and watches the frames. The other times the list of found words and a look-up of a meaning. Both
 * open the dictionary with Init() and close it at the end, as it is shared by the whole program.
 */
#include "engine/core/worker.h"
#include "game/play/dictionary/data_service.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/play/dictionary/found_words.h"
#include "game/play/found/word_list_controller.h"
#include "platform/services.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

double LongestFrame(TestStage& stage, int frames) {
    double longest = 0;
    for (int i = 0; i < frames; ++i) {
        // Measured as the main thread's own work, so a worker that is busy at the same time
        // doesn't lengthen the frame.
        const double begin = Benchmark::Worked();
        stage.Frames(1);
        longest = std::max(longest, Benchmark::Worked() - begin);
    }
    return longest;
}

// The dictionary remembers what the player's store has lost.
void TakeOver() {
    constexpr int kWords = 50'000;
    TestStage stage;
    CPlayerPrefs::Open();
    DictionaryManager::Init();
    DictionaryManager::DicDataService()->Change([](DataService& data) {
        std::vector<std::string> words;
        // The same 50'000 words are first put into the dictionary and then marked as found there,
        // while the player's store gets none of them.
        for (int i = 0; i < kWords; ++i)
            words.push_back(Join("word", i));
        data.InsertAllDB(0, {words.begin(), words.end()}, 0);
        data.FollowFound(0, words);
    });
    stage.Frames(1);
    // Called between frames: the figure covers the nine frames that follow, where a long job would
    // show as one slow frame.
    DictionaryManager::LogDic();
    Benchmark::Print("50000 found words of a lost store, longest frame", LongestFrame(stage, 9),
                     "ms", 16);
    DictionaryManager::Close();
}

// Has a name of its own, so it can be run without the benchmark below.
Benchmark lost{"lost", TakeOver};

Benchmark found{"found", [] {
                    TestStage stage;
                    DictionaryManager::Init();
                    DictionaryManager::DicDataService()->Change([](DataService& data) {
                        std::vector<std::string> words;
                        for (int i = 0; i < 20000; ++i)
                            words.push_back(Join("word", i));
                        data.InsertAllDB(0, {words.begin(), words.end()});
                    });
                    // The words are found one by one, as in play, and none of this is timed.
                    for (int i = 0; i < 20000; ++i)
                        DictionaryManager::UpdateExtraWordByLanguage(Join("word", i), 0, 0, 0);
                    // Lets the changes settle, so that the list alone is measured.
                    stage.Frames(2);
                    const double listing =
                        Benchmark::Milliseconds([] { WordListController::GetListWordPass(); });
                    Benchmark::Print("a list of 20000 found words", listing, "ms", 16);
                    // The look-up below goes to the definitions service and doesn't need the open
                    // dictionary.
                    DictionaryManager::Close();

                    const double meaning = Benchmark::Milliseconds([] {
                        const auto done = [](const HttpAnswer&) {};
                        platform::services.definitions->Get("/v4/word.json/went/definitions", done);
                        // Inside the timed call, so work that Get() leaves to a worker counts as
                        // well. Otherwise the figure would show just how fast the question is
                        // asked.
                        Worker::WaitForAll();
                    });
                    Benchmark::Print("what a word means", meaning, "ms", 5);
                }};

}   // namespace
