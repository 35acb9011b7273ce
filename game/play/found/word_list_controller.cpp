/*
 * Keeps the words found lately as JSON, a list for each language, and hands found words on to the
 * dictionary and the level. Each call loads the whole record; a change is made in that copy and
 * lasts only once Save has written it back. Note stores a word and passes it on, while Pass and
 * AddToExtraWord do one half each.
 */
#include "game/play/found/word_list_controller.h"

#include <algorithm>

#include "engine/core/letters.h"
#include "game/play/dictionary/data_service.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/play/play_host.h"
#include "game/state/cutils_play.h"

namespace {

// As it is stored: a list for each language.
struct ExtraWordProcess {
    // The names are part of the stored text: a renamed field would no longer find its words.
    std::vector<WordModel> wordModel;
    std::vector<WordModel> wordModelFr;
    std::vector<WordModel> wordModelGe;
    JSON_FIELDS(wordModel, wordModelFr, wordModelGe)

    std::vector<WordModel>& Current() {
        const int language = CUtils::GetIDLanguage();
        // Any other language shares the first list.
        return language == 1 ? wordModelFr : language == 2 ? wordModelGe : wordModel;
    }
};

ExtraWordProcess Load() {
    const std::string stored = CUtils::GetExtraWordProcess();
    if (stored.empty()) return {};
    // A text that cannot be read counts as an empty record, and the next Save replaces it.
    return FromJson<ExtraWordProcess>(stored).value_or(ExtraWordProcess{});
}

void Save(const ExtraWordProcess& words) {
    CUtils::SetExtraWordProcess(ToJson(words));
}

// With Ä among A, where the dictionary has it behind Z.
std::vector<std::string> Alphabetical(std::vector<std::string> words) {
    std::vector<std::pair<std::string, std::string>> sorted;
    for (std::string& word : words)
        sorted.emplace_back(Letters::WithoutMarks(word), std::move(word));
    // Equal plain forms are ordered by the word itself: apfel and äpfel stand together, both
    // before zug.
    std::ranges::sort(sorted);
    words.clear();
    for (auto& [plain, word] : sorted)
        words.push_back(std::move(word));
    return words;
}

}   // namespace

void WordListController::Note(const WordModel& found) {
    AddToExtraWord(found);
    Pass(found.word, found.At());
}

void WordListController::Pass(const std::string& word, Position at) {
    DictionaryManager::UpdateExtraWordByLanguage(word, at.world, at.subWorld, at.level);
    PlayHost::Current().AddWordPass(Letters::Lower(word));
}

void WordListController::AddToExtraWord(const WordModel& found) {
    ExtraWordProcess words = Load();
    words.Current().push_back(found);
    Save(words);
}

std::vector<std::string> WordListController::GetExtraWord() {
    std::vector<std::string> words;
    ExtraWordProcess process = Load();
    for (const WordModel& found : process.Current()) {
        // A word noted on two levels counts once towards the jar.
        if (found.isExtraWord && std::ranges::find(words, found.word) == words.end())
            words.push_back(found.word);
    }
    return words;
}

std::vector<WordModel> WordListController::GetAnswerProcess() {
    // Copied on purpose: the loaded record ends with this statement, and a reference into it would
    // dangle.
    std::vector<WordModel> answers = Load().Current();
    std::erase_if(answers, [](const WordModel& word) { return word.isExtraWord; });
    return answers;
}

void WordListController::ClearExtraWordProcess() {
    ExtraWordProcess words = Load();
    std::erase_if(words.Current(), [](const WordModel& found) { return !found.isExtraWord; });
    Save(words);
}

void WordListController::ClearAllExtraWordProcess() {
    ExtraWordProcess words = Load();
    int left = kWordsPerClaim;
    // Answers do not use up the count, as it falls only after the first test holds. Of 12 extra
    // words and 3 answers, the 10 oldest extra words go and 5 entries stay. The count is captured
    // by reference so that copies of the predicate share it.
    std::erase_if(words.Current(),
                  [&left](const WordModel& found) { return found.isExtraWord && left-- > 0; });
    Save(words);
}

std::vector<std::string> WordListController::GetListWordPass() {
    const int language = CUtils::GetIDLanguage();
    DataService* data = DictionaryManager::DicDataService();
    std::vector<std::string> words;
    // Without a dictionary, or for a language it does not cover, the list is empty.
    if (!data || language < 0 || language >= DataService::kLanguages) return words;
    for (DictionaryWord& found : data->GetListWordPass(language, TypeOrder::ASC))
        words.push_back(std::move(found.word));
    // Language 0 keeps the order in which the dictionary gives the words.
    return language == 0 ? words : Alphabetical(std::move(words));
}
