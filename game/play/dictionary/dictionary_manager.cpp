/*
 * Answers whether a word exists and whether it is new to the player, and keeps two records of
 * found words in step: the player's store in `FoundWords` and the marks in `DataService`. Long
 * work is queued with `Change`, and what it finds comes back through `Worker::Post`. At a start
 * the order matters: first `Fill`, then the comparison of the marks, then the additional lists.
 * Where the two records differ, the store leads, except when the dictionary has many more words.
 */
#include "game/play/dictionary/dictionary_manager.h"

#include <algorithm>
#include <memory>
#include <sstream>
#include <vector>

#include "engine/core/letters.h"
#include "engine/core/log.h"
#include "engine/core/resources.h"
#include "engine/core/worker.h"
#include "engine/program.h"
#include "engine/store/files.h"
#include "engine/store/json.h"
#include "engine/store/own_file.h"
#include "game/play/dictionary/data_service.h"
#include "game/play/dictionary/found_words.h"
#include "game/play/play_host.h"
#include "game/state/clear_all_data_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_progress.h"

namespace {

constexpr Log kLog{"SQLite"};
const OwnFile kFile{"dictionary.db"};

constexpr std::string_view kCodes[DataService::kLanguages] = {"EN", "FR", "DE"};

// Lists that came after the first ones, for tables that are still as short as those were.
struct TopUp {
    int idLanguage;
    int mostWords;
    const Pref<bool>& isDone;
};
constexpr TopUp kTopUps[] = {
    {1, 9999, Prefs::IsUpdateDictionaryFR},
    {2, 8999, Prefs::IsUpdateDictionaryDE},
};

// Bytes. All lists with their log take 13 million; what the player earns must still find room.
constexpr uintmax_t kRoomToFill = 20'000'000;

// Null before `Init` and after `Close`, so posted work checks it again. A task uses the
// `DataService` it is given instead: `reset` empties this pointer before the destructor lets the
// last tasks run.
std::unique_ptr<DataService> service;

// Any other id becomes English, which keeps the indexes into the tables in range.
int LanguageOf(int idLanguage) {
    return idLanguage == 1 || idLanguage == 2 ? idLanguage : 0;
}

bool IsLongEnough(std::string_view word) {
    return Letters::Length(Letters::Trimmed(word)) >= 2;
}

// Empty for a missing list.
std::string LoadDicFromResource(int idLanguage, std::string_view ending = "") {
    // For 1 and "_ADD" this is "Dictionary/Dictionary_FR_ADD".
    const std::string path = Join("Dictionary/Dictionary_", kCodes[idLanguage], ending);
    const auto text = Resources::Text(path);
    if (!text) kLog.Error("Error Load dic: path=", path);
    return text.value_or("");
}
std::string LoadDicAddFromResource(int idLanguage) {
    return LoadDicFromResource(idLanguage, "_ADD");
}

// The packaged list as it was built: a missing part of it would go unnoticed, and so would another
// list than the table has.
struct BuiltList {
    // Without an entry in the counts, an empty table still isn't full and an empty list isn't
    // whole, since 0 < 1.
    int words = 1;
    int64_t sum = 0;
};
BuiltList FindBuilt(int idLanguage) {
    std::istringstream lists(Resources::Text("Dictionary/Counts").value_or(""));
    std::string name;
    // Each entry is a name, a number of words and a sum, parted by white space. Reading stops at
    // the first one that doesn't fit.
    for (BuiltList list; lists >> name >> list.words >> list.sum;)
        if (name == Join("Dictionary_", kCodes[idLanguage], ".txt")) return list;
    return {};
}

// If the space can't be found out, the -1 is the largest unsigned number, so the filling is tried.
bool HasRoom() {
    std::error_code error;
    return std::filesystem::space(Files::Data(), error).available >= kRoomToFill;   // -1: unknown.
}

// Makes the dictionary's marks follow the player's store: a kill may have left either behind.
void FollowFound(int idLanguage) {
    FoundWords::ReadAll(idLanguage, [idLanguage](std::vector<std::string> words) {
        if (!service) return;
        service->Change([idLanguage, words = std::move(words)](DataService& data) {
            // The capture is worked out here, in the task; only the adding to the player's store
            // is posted.
            Worker::Post([idLanguage, more = data.FollowFound(idLanguage, words)] {
                if (!more.empty()) FoundWords::Add(idLanguage, more);
            });
        });
    });
}
void CheckFound() {
    for (int id = 0; id < DataService::kLanguages; ++id) {
        // The store is counted now, the marks when the task's turn comes, after all that were
        // asked for earlier. Only the numbers are compared, which spares reading every block: 350
        // stored words against 0 marks in a new file start `FollowFound`.
        service->Change([id, count = FoundWords::Count(id)](DataService& data) {
            if (data.GetCountWordPass(id) == count) return;
            Worker::Post([id] { FollowFound(id); });
        });
    }
}

// `word` must be in lower case, as the table has it.
void NoteFound(int idLanguage, const std::string& word, Position at, bool mayWait = true) {
    const auto known = service->GetWord(idLanguage, word);
    if (!known && mayWait) {   // Perhaps its table is being filled.
        // Queued behind a fill that is under way, then asked once more. `mayWait` is false the
        // second time, or a word that is in no list would go round forever.
        service->Change([=](DataService&) {
            Worker::Post([=] {
                if (service) NoteFound(idLanguage, word, at, false);
            });
        });
    }
    // `isFound` includes marks that still wait, so a word found twice in quick succession enters
    // the store once.
    if (!known || known->isFound) return;
    FoundWords::Add(idLanguage, {word});
    service->MarkFound(idLanguage, word, at.world, at.subWorld, at.level);
}

struct OldWord {
    int idLanguage;
    std::string word;
};

// Older versions kept the found extra words as texts such as "cat-1|dog-0"; only a 1 counts.
std::vector<OldWord> OldExtraWords() {
    const std::pair<int, std::string> texts[] = {
        {0, CUtils::GetDataExtraWord()},         {0, CUtils::GetDataExtraWordCache()},
        {1, CUtils::GetDataExtraWord_France()},  {1, CUtils::GetDataExtraWordCache_France()},
        {2, CUtils::GetDataExtraWord_Germany()}, {2, CUtils::GetDataExtraWordCache_Germany()},
    };
    std::vector<OldWord> words;
    for (const auto& [idLanguage, text] : texts) {
        for (std::string_view entry : DictionaryManager::SplitWords(text)) {
            entry = Letters::Trimmed(entry);
            if (!entry.ends_with("-1")) continue;
            entry.remove_suffix(2);
            // From "cat-1|dog-0|x-1" only cat is taken: dog has no 1, and x is too short. A second
            // hyphen, as in "a-b-1", rules an entry out.
            if (entry.find('-') == std::string_view::npos && IsLongEnough(entry)) {
                words.push_back({idLanguage, Letters::Lower(entry)});
            }
        }
    }
    // The words of the level in progress are taken over only along with older ones.
    if (words.empty()) return words;
    // They had no table for the words of the level in progress either.
    if (const auto progress = Json::Parse(CUtils::GetExtraWordProcess())) {
        for (const Json& found : (*progress)["wordModel"].Items()) {
            words.push_back({0, Letters::Lower(found["word"].Get<std::string>())});
        }
    }
    return words;
}

void UpdateExtraFromCPlayerPrefs() {
    // The old texts have no positions, so all their words get the present one.
    const Position at = Prefs::CurrentPosition();
    for (const OldWord& old : OldExtraWords())
        NoteFound(old.idLanguage, old.word, at);
}

void CheckUpdateDictionary() {
    for (const TopUp& topUp : kTopUps) {
        if (topUp.isDone) continue;
        // The reference outlives the task, because `kTopUps` lasts as long as the program.
        service->Change([&topUp](DataService& data) {
            if (data.GetCountDictionary(topUp.idLanguage) > topUp.mostWords) return;
            const std::string list = LoadDicAddFromResource(topUp.idLanguage);
            if (list.empty()) return;
            // No sum is given: the words are only added, and the stored sum of the main list
            // stays, which `Fill` compares.
            const int count =
                data.InsertAllDB(topUp.idLanguage, DictionaryManager::SplitWords(list));
            kLog.Info("InsertAllDB done: ", kCodes[topUp.idLanguage], "=", count);
            // Noted only after a successful insert; a failed one is tried again at the next start.
            if (count >= 0) Worker::Post([&topUp] { topUp.isDone = true; });
        });
    }
}

// Begins anew after damage; a second time only at the next start.
void Rebuild() {
    if (!service) return;
    // Waits for the remaining tasks and closes the file before it is put aside. That is also why
    // this is posted: a task can't wait for its own thread.
    service.reset();
    Database::PutAside(kFile);
    // `onDamaged` stays unset, so damage to the new file doesn't lead here again.
    service = std::make_unique<DataService>(kFile);
    service->Change(DictionaryManager::Fill);
    CheckFound();
}

}   // namespace

void DictionaryManager::Init() {
    if (service && Files::Exists(service->File())) return;
    service = std::make_unique<DataService>(kFile);
    service->onDamaged = [] { Worker::Post(Rebuild); };
    static bool listens = false;
    // `Init` may open the service several times, but the signals are connected once.
    if (std::exchange(listens, true)) return;
    ClearAllDataController::onClearing.Connect(Close);
    Program::onEnd.Connect(Close);
}

void DictionaryManager::Close() {
    service.reset();
}

void DictionaryManager::UpdateExtraWord(std::function<void()> callBack) {
    Init();
    kLog.Info("DETECT USER NEW-> Create SQLite DB");
    // Shared, since this call returns long before the tasks run. The first task writes it, and it
    // is read only after the last one.
    auto isFull = std::make_shared<bool>();
    service->Change([isFull](DataService& data) { *isFull = Fill(data); });
    // The tables may still be empty here; `NoteFound` then looks again behind the fill.
    UpdateExtraFromCPlayerPrefs();
    CheckFound();
    CheckUpdateDictionary();
    service->Change([isFull, callBack = std::move(callBack)](DataService&) {
        Worker::Post([isFull, callBack] {
            // What is missing is tried again at the next start.
            if (*isFull) {
                CUtils::ClearDataExtra();
                CUtils::SetFirstInitDictionary();
            }
            // Called after a failed fill too. It must not be empty, as calling an empty
            // `std::function` throws.
            callBack();
        });
    });
}

void DictionaryManager::LogDic() {
    Init();
    kLog.Info("DETECT USER UPDATE -> SQLite DB exist");
    service->Change(Fill);   // A lost or damaged file is begun anew.
    CheckFound();
    CheckUpdateDictionary();
    service->Change([](DataService& data) {
        kLog.Info("DIC INFO: EN=", data.GetCountDictionary(0), " FR=", data.GetCountDictionary(1),
                  " DE=", data.GetCountDictionary(2));
    });
}

bool DictionaryManager::Fill(DataService& data) {
    bool isFull = true;
    for (int id = 0; id < DataService::kLanguages; ++id) {
        const BuiltList built = FindBuilt(id);
        // A table may have more words than its list, from the additional lists or the player's
        // store, so only fewer count as a lack. The sum reveals another list of the same length.
        if (data.GetCountDictionary(id) >= built.words && data.GetListSum(id) == built.sum)
            continue;
        if (!HasRoom()) {
            kLog.Error("The device is too full for a dictionary");
            return false;
        }
        // Must outlive `words`, which are views into it.
        const std::string list = LoadDicFromResource(id);
        const auto words = SplitWords(list);
        const bool isWhole = static_cast<int>(words.size()) >= built.words;
        // With 900 of 1000 words the list isn't whole: they are added, but without the sum nothing
        // is removed, and the next start tries again.
        const int count = data.InsertAllDB(id, words, isWhole ? built.sum : 0);
        kLog.Info("Create DB done: ", kCodes[id], "=", count);
        if (isWhole && count >= 0) continue;
        kLog.Error("Dictionary ", kCodes[id], " has ", words.size(), " of ", built.words, " words");
        isFull = false;
    }
    return isFull;
}

bool DictionaryManager::CheckContainDictionaryByLanguage(std::string_view word) {
    return service && IsLongEnough(word) &&
           service->GetWord(LanguageOf(PlayHost::Current().LevelLanguage()), Letters::Lower(word))
               .has_value();
}

bool DictionaryManager::CheckExtraWordByLanguage(std::string_view word) {
    if (!service || !IsLongEnough(word)) return false;
    const auto known =
        service->GetWord(LanguageOf(PlayHost::Current().LevelLanguage()), Letters::Lower(word));
    // False for an unknown word as well as for a found one.
    return known && !known->isFound;
}

void DictionaryManager::UpdateExtraWordByLanguage(std::string_view word, int world, int subWorld,
                                                  int level) {
    if (!service || !IsLongEnough(word)) return;
    NoteFound(LanguageOf(PlayHost::Current().LevelLanguage()), Letters::Lower(word),
              {world, subWorld, level});
}

void DictionaryManager::ForgetFound() {
    if (!service) return;
    // Marks asked for earlier are written first and then taken back, so none of them returns
    // afterwards.
    for (int id = 0; id < DataService::kLanguages; ++id)
        service->Change([id](DataService& data) { data.ForgetFound(id); });
}

std::string DictionaryManager::GetDictionary() {
    return LoadDicFromResource(LanguageOf(CUtils::GetIDLanguage()));
}

int DictionaryManager::GetWordPass(int idLanguage) {
    // Counts the table alone: a mark that still waits is missing here, though `GetWord` knows it.
    return service ? service->GetCountWordPass(LanguageOf(idLanguage)) : 0;
}

int DictionaryManager::GetNumAllWord(int idLanguage) {
    return service ? service->GetCountDictionary(LanguageOf(idLanguage)) : 0;
}

// The results are views, so the text behind `list` must outlive them. "cat||dog" gives cat and
// dog; the empty piece is dropped.
std::vector<std::string_view> DictionaryManager::SplitWords(std::string_view list) {
    std::vector<std::string_view> words;
    list = Letters::Trimmed(list, " |\n");
    while (!list.empty()) {
        const std::string_view word = list.substr(0, list.find('|'));
        if (!word.empty()) words.push_back(word);
        // The last word has no "|" after it: for dog 4 would be asked of 3 letters, and more than
        // the size is undefined.
        list.remove_prefix(std::min(word.size() + 1, list.size()));
    }
    return words;
}

DataService* DictionaryManager::DicDataService() {
    // Not to be kept: `Close` and `Rebuild` destroy what it points to.
    return service.get();
}
