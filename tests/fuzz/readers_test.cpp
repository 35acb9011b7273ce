/*
 * Feeds sound and damaged input to the program's readers, which may refuse it but must not crash,
 * hang or break the rules checked here. Each row of kReaders ties a function to the sample files
 * whose names begin with the row's name. The test first reads the samples as they are, then copies
 * with random damage. The input under way is kept in a global, so that KeepCurrent can still write
 * it to a file when the process is about to die.
 */
#include <gtest/gtest.h>
#include <spdlog/spdlog.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <fstream>
#include <iostream>
#include <random>

#include "engine/core/resources.h"
#include "engine/draw/image.h"
#include "engine/store/pref_cipher.h"
#include "engine/store/preference_array.h"
#include "game/daily/daily_challenge_data.h"
#include "game/online/saves/user_saved_game.h"
#include "game/online/tournament_controller.h"
#include "game/online/world/server_answer.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/play/levels/game_level_loader.h"
#include "game/shell/home/deep_link_controller.h"
#include "server/answers.h"
#include "tests/test_stage.h"

// Readers of what comes from outside or may be damaged, tried with damaged cases. Whoever reads
// such data adds a row here, and a sound case to `cases`. What once broke a reader stays there,
// too.

extern "C" void __sanitizer_set_death_callback(void (*callback)()) __attribute__((weak));

namespace {

// The limit handed to both picture decoders, so that tens of thousands of tries stay affordable. A
// picture of 400 by 250 reaches it.
constexpr int64_t kMostPixels = 100'000;

void ReadJson(const std::string& text) {
    std::string error;
    const auto json = Json::Parse(text, &error);
    // This comes before the return, so JsonParts also meets text that Json::Parse refuses.
    const auto parts = JsonParts(text, text.size());
    if (!json) return;
    // Writing a value out and reading it again must give the same value, though the text may
    // differ from the input.
    EXPECT_EQ(Json::Parse(json->Text(), &error), json) << text;
    // Part by part it is the same.
    const auto* object = std::get_if<Json::Object>(&json->value);
    // Missing parts count as zero, which suits a value without items. The assertion then keeps the
    // loop below within both lists.
    const size_t size = object ? object->size() : json->Items().size();
    ASSERT_EQ(parts ? parts->size() : 0, size) << text;
    for (size_t i = 0; i < size; ++i) {
        const Json& value = object ? (*object)[i].second : json->Items()[i];
        EXPECT_EQ(Json::Parse((*parts)[i].text, &error), value) << text;
        EXPECT_EQ((*parts)[i].key, object ? (*object)[i].first : "") << text;
    }
}

void ReadLevels(const std::string& text) {
    const auto block = GameLevelLoader::ParseBlock(text, 0, "a damaged block");
    if (!block) return;
    // The verdict doesn't matter here. A block that parses may hold nonsense levels, and checking
    // them must merely not crash.
    for (const LevelJsonData& level : block->levels)
        GameLevelLoader::GetLevelError(level.word, level.answers, level.dataGrid, true);
}

void ReadEntry(const std::string& text) {
    PrefCipher::Decrypt("coins", text);
    // The same bytes now go in as a stored value, which is then read as types it was perhaps never
    // written as.
    CPlayerPrefs::SetString("entry", text);
    CPlayerPrefs::GetLong("entry");
    CPlayerPrefs::GetDouble("entry");
    CPlayerPrefsArray::GetIntArray("entry");
    CPlayerPrefsArray::GetStringArray("entry");
}

void ReadStore(const std::string& bytes) {
    // The store must let go of its file before that is replaced. Deleting the data folder keeps
    // one try from leaving anything to the next.
    CPlayerPrefs::Close();
    Files::Delete(Files::Data());
    Files::Write("player.db", bytes);
    CPlayerPrefs::Open();
    CPlayerPrefs::GetInt("coins");
    CPlayerPrefs::SetInt("coins", 7);
    // Opened anew, the store must still have the 7: even a damaged file has to leave a store that
    // keeps what is written to it.
    CPlayerPrefs::Open();
    EXPECT_EQ(CPlayerPrefs::GetInt("coins"), 7);
    CPlayerPrefs::Close();
}

void ReadCalendar(const std::string& text) {
    const auto days = DailyChallengeData::Read(text);
    if (!days) return;
    EXPECT_TRUE(DailyChallengeData::IsText(text)) << text;
    days->GetTotalItemCollected();
    const std::string written = days->Text(DailyChallengeData::Form::Compact);
    const auto again = DailyChallengeData::Read(written);
    ASSERT_TRUE(again) << written;
    // The input may be in another form or partly dropped, so it isn't compared. What was written
    // once must come out the same the second time.
    EXPECT_EQ(again->Text(DailyChallengeData::Form::Compact), written);
}

void ReadSave(const std::string& text) {
    std::string error;
    const auto json = Json::Parse(text, &error);
    const auto save = json ? UserSavedGame::From(*json) : std::nullopt;
    if (save) save->DaysSolved();
}

void ReadServer(const std::string& text) {
    std::string error;
    const auto json = Json::Parse(text, &error);
    if (!json) return;
    // The second argument only picks T, as a lambda's template parameter is awkward to name in a
    // call.
    const auto read = [&]<class T>(const Json& answer, const T&) {
        const auto value = server_answer::Read<T>({answer});
        // A value may come only from an answer whose "fail" is 0. Where "fail" is missing, -1
        // stands in and counts as failed.
        EXPECT_TRUE(!value.Ok() || answer["fail"].Get(-1) == 0) << text;
    };
    for (const Json& answer : (*json)["answers"].Items()) {
        read(answer, Json());
        read(answer, int64_t{});
        read(answer, platform::CodeAnswer{});
        read(answer, std::vector<platform::DbChild>());
    }
    server_answer::ReadNews({(*json)["news"]});
}

void ReadWeeks(const std::string& text) {
    TournamentController::RestoreWeeks(text);
    TournamentController::Init();
    TournamentController::HasShowResultEvent();
    TournamentController::WeeksToSave();
}

// What anybody may send to the server, asked of a world that knows a player and their team.
void ReadQuestion(const std::string& text) {
    // One world serves the whole run, so what earlier questions wrote is still there for later
    // ones. A failure may therefore depend on more than the text at hand.
    static SharedWorld world(OpenSqliteStore(":memory:", SharedWorld::Indexes()));
    const SharedWorld::Asker asker{"release", "ann's", "home"};
    answers::Taken taken;
    std::string error;
    // Text that holds no calls gives an empty list. The loop binds to a member of the temporary
    // that value_or returns, which keeps the temporary alive until the loop ends.
    for (const std::string_view call : answers::ReadCalls(text).value_or(answers::Calls()).texts) {
        const std::string answer = answers::Of(world, asker, call, taken);
        // Even a call that makes no sense must be answered with valid JSON.
        EXPECT_TRUE(Json::Parse(answer, &error)) << text;
    }
    if (const auto asked = answers::ReadListening(text))
        for (const std::string& path : asked->paths)
            world.MayHear(asker, platform::DbPath::Of(path));
    if (const auto asked = answers::ReadSaveCall(text)) {
        SaveVault vault(world, asker, DateTime::Of(2026, 12, 24), asked->mail);
        ToJson(answers::Of(vault, *asked));
    }
}

// A plain function pointer lets the table be constexpr, but takes only lambdas without captures.
struct Reader {
    std::string_view name;   // Its cases' names begin with it.
    void (*read)(const std::string& bytes);
    size_t tries;   // In each check, the same every time.
};
// No name may begin with another one, or the shorter would take the other's cases too. The store
// has the fewest tries, as each writes a file and opens it twice.
constexpr Reader kReaders[] = {
    {"picture", [](const std::string& bytes) { Image::Decode(bytes, kMostPixels); }, 20'000},
    {"animation", [](const std::string& bytes) { Animation::Decode(bytes, kMostPixels); }, 50'000},
    {"json", ReadJson, 30'000},
    {"levels", ReadLevels, 10'000},
    {"link", [](const std::string& text) { DeepLinkController::Read(text); }, 100'000},
    {"calendar", ReadCalendar, 30'000},
    {"entry", ReadEntry, 50'000},
    {"words", [](const std::string& text) { DictionaryManager::SplitWords(text); }, 100'000},
    {"store", ReadStore, 50},
    {"save", ReadSave, 20'000},
    {"weeks", ReadWeeks, 10'000},
    {"question", ReadQuestion, 10'000},
    {"server", ReadServer, 30'000},
};

std::vector<std::string> CasesOf(const Reader& reader) {
    std::vector<std::string> cases;
    for (const auto& file :
         std::filesystem::directory_iterator(Resources::Root() / "tests/fuzz/cases"))
        if (file.path().filename().string().starts_with(reader.name))
            cases.push_back(ReadFile(file.path()).value());
    // A directory is listed in no certain order. Sorted, the same seed damages the same case on
    // each computer.
    std::ranges::sort(cases);
    return cases;
}

class Damage {
public:
    explicit Damage(unsigned seed) : random_(seed) {}

    // An empty range gives 0, which is no valid index, so callers look for empty bytes before they
    // index.
    size_t Below(size_t end) { return end == 0 ? 0 : random_() % end; }

    std::string Of(std::string bytes) {
        // One to six changes, each made on the result of the one before.
        for (size_t changes = 1 + Below(6); changes > 0; --changes)
            Change(bytes);
        return bytes;
    }

private:
    void Change(std::string& bytes) {
        // The length is given because the text begins with a null, where a plain literal would
        // end.
        constexpr std::string_view kTelling("\0\xFF\x7F\x80\"{}[],|&=?/.-09", 20);
        // The piece is at most 63 bytes long and may be empty. It may also reach past the end,
        // where substr and erase stop by themselves.
        const size_t at = Below(bytes.size()), length = Below(std::min<size_t>(bytes.size(), 64));
        const std::string piece = bytes.substr(at, length);
        switch (Below(7)) {
            case 0:
                if (!bytes.empty()) bytes[at] ^= static_cast<char>(1 << Below(8));
                break;
            case 1:
                if (!bytes.empty()) bytes[at] = static_cast<char>(Below(256));
                break;
            case 2:
                if (!bytes.empty()) bytes[at] = kTelling[Below(kTelling.size())];
                break;
            case 3:
                bytes.erase(at, length);
                break;
            case 4:
                bytes.insert(Below(bytes.size()), piece);
                break;
            case 5:
                bytes.insert(at, 1, kTelling[Below(kTelling.size())]);
                break;
            default:
                // Cutting off the rest loses much of a case, so it happens in only one of 56
                // changes: one in seven, then one in eight.
                if (Below(8) == 0) bytes.resize(at);
        }
    }

    // The standard fixes the numbers this engine gives for a seed. Taking remainders instead of a
    // library distribution keeps the damage the same on each platform.
    std::mt19937 random_;
};

// What is being read. A crash leaves it in a file.
std::string current;

void KeepCurrent() {
    const auto file = std::filesystem::temp_directory_path() / Join("trelvan-fuzz-", getpid());
    std::ofstream(file, std::ios::binary) << current;
    std::cerr << "The case that did it lies in " << file << std::endl;
}

}   // namespace

// For hours, each time with other damage:
//   FUZZ_SECONDS=7200 build-asan/tests --gtest_filter='Readers.*'
TEST(Readers, StandDamagedCases) {
    // Without the variable, the seed and the number of tries are fixed. With it, the seed is
    // random and the time is shared equally: 7200 seconds give each of the 13 readers about 554.
    const char* wanted = std::getenv("FUZZ_SECONDS");
    const double seconds = wanted ? std::stod(wanted) : 0;
    TestStage stage;
    // The symbol is weak and null when no sanitizer is linked in.
    if (__sanitizer_set_death_callback) __sanitizer_set_death_callback(KeepCurrent);
    // A reader that hangs is ended by the alarm, whose abort raises SIGABRT. That handler writes
    // the case down, and abort still ends the process when it returns.
    std::signal(SIGALRM, [](int) { std::abort(); });
    std::signal(SIGABRT, [](int) { KeepCurrent(); });
    Log("Fuzz").Info("The readers' own messages are left out.");
    spdlog::get("trelvan")->set_level(spdlog::level::off);
    using Clock = std::chrono::steady_clock;
    for (const Reader& reader : kReaders) {
        const std::vector<std::string> cases = CasesOf(reader);
        ASSERT_FALSE(cases.empty()) << reader.name;
        const auto end =
            Clock::now() + std::chrono::duration<double>(seconds / std::size(kReaders));
        Damage damage(wanted ? std::random_device()() : 1);
        // In a timed run the sound cases are read even if the time is already up. In a plain run
        // the end has passed at once, so only the number of tries counts.
        const size_t tries = wanted ? cases.size() : reader.tries;
        size_t count = 0;
        // A failure stops this loop and keeps those of the later readers from starting, so
        // `current` is still the failing case when it is written at the end.
        for (; (count < tries || Clock::now() < end) && !HasFailure(); ++count) {
            current =
                count < cases.size() ? cases[count] : damage.Of(cases[damage.Below(cases.size())]);
            // Each call replaces the alarm before it, so 64 tries together have 20 seconds.
            if (count % 64 == 0) alarm(20);   // Ends a reader that doesn't.
            reader.read(current);
        }
        std::cout << reader.name << ": " << count << " cases" << std::endl;
    }
    // An alarm left running would abort a later test.
    alarm(0);
    spdlog::get("trelvan")->set_level(spdlog::level::info);
    if (HasFailure()) KeepCurrent();
}
