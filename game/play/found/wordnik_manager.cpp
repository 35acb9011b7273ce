/*
 * Asks the definitions service about a word and turns its JSON answer into one text with markup. A
 * word already known is answered from memory, before WNDefinitions returns; for others the
 * callback runs when the request ends. A failed request, an unreadable answer and a word without
 * usable definitions all give an empty text, which is not remembered, so the next call asks again.
 */
#include "game/play/found/wordnik_manager.h"

#include <map>

#include "engine/core/scenes.h"
#include "engine/net/http.h"
#include "platform/services.h"
#include "platform/settings.h"

namespace {

constexpr std::string_view kQuery =
    "/definitions?limit=200&sourceDictionary=ahd&includeRelated=false&useCanonical=false"
    "&includeTags=false&api_key=";

std::map<std::string, std::string> known;

// Without the service's tags, and with its line breaks.
std::string FilterTHML(std::string_view text) {
    std::string plain;
    bool inTag = false;
    for (size_t i = 0; i < text.size(); ++i) {
        // The brackets themselves are dropped along with what stands between them.
        if (text[i] == '<' || text[i] == '>') {
            inTag = text[i] == '<';
        } else if (!inTag && text.substr(i, 2) == "\\n") {
            // The break arrives as two characters, a backslash and an n; the second one is skipped
            // here.
            plain += '\n';
            ++i;
        } else if (!inTag) {
            plain += text[i];
        }
    }
    return plain;
}

std::string Read(const HttpAnswer& answer) {
    if (!answer.Ok()) return "";
    const auto definitions = FromJson<std::vector<Definition>>(answer.body);
    return definitions ? WordnikManager::FormatDataDefinitions(*definitions) : "";
}

}   // namespace

void WordnikManager::WNDefinitions(const std::string& word, std::function<void(std::string)> done) {
    // A static, so the handler is connected at the first call only. It empties the memory when a
    // scene unloads.
    [[maybe_unused]] static const int leaving = Scenes::onUnloading.Connect([] { known.clear(); });
    if (auto found = known.find(word); found != known.end()) return done(found->second);
    // Escaped, so that letters such as Ä cannot break the path.
    const std::string path = Join("/v4/word.json/", Http::Escape(word), kQuery,
                                  Http::Escape(platform::Setting("definitionsKey")));
    platform::services.definitions->Get(path,
                                        [word, done = std::move(done)](const HttpAnswer& answer) {
                                            const std::string text = Read(answer);
                                            if (!text.empty()) known[word] = text;
                                            done(text);
                                        });
}

std::string WordnikManager::FormatDataDefinitions(const std::vector<Definition>& definitions) {
    std::string text;
    int number = 0;
    for (const Definition& definition : definitions) {
        // Skipped entries take no number, so the list counts 1, 2, 3 without holes.
        if (definition.text.empty() || definition.partOfSpeech.empty()) continue;
        text += Join(++number, ". (", FilterTHML(definition.partOfSpeech), ") ",
                     FilterTHML(definition.text), "\n\n");
    }
    // Also keeps front() below from being called on an empty list.
    if (number == 0) return "";
    // The source is named once, below all definitions, in smaller type.
    return Join(text, "<size=23><color=#7A6C5C>", FilterTHML(definitions.front().attributionText),
                "</color></size>");
}
