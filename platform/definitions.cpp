/*
 * Looks up English words in a local database and answers in the form of a web service, so that
 * callers can't tell it from the server a setting may name. A request is cut down to its word, a
 * worker queries the database, and the records go back as JSON, or as a 404 when there are none.
 */
#include "platform/definitions.h"

#include "engine/core/worker.h"
#include "engine/store/database.h"
#include "engine/store/json.h"

namespace platform {

namespace {

constexpr std::string_view kCredit = "WordNet 3.0 Copyright 2006 by Princeton University";

struct Record {
    std::string word;
    std::string partOfSpeech;
    std::string text;
    std::string attributionText;
    JSON_FIELDS(word, partOfSpeech, text, attributionText)
};

// From the file that `tools/meanings` makes.
std::vector<Record> LookUp(const std::string& word) {
    Database database = Database::OpenToRead(Resources::Made() / "meanings.db");
    // The order keeps all rows of a form together, which the loop needs to notice where a new form
    // begins. The columns are read by their position here.
    Statement rows = database.Prepare(
        "SELECT form.place, formPart, form.text, base, part, meaning.text, isOurs FROM form "
        "JOIN meaning USING(base, part) WHERE word = ? ORDER BY form.place, meaning.place");
    std::vector<Record> records;
    bool isCredited = false;
    int64_t place = -1;
    for (rows.Start(word); rows.Next();) {
        // A form leads to its word first: "Form of “go”".
        if (std::exchange(place, rows.Int(0)) != rows.Int(0) && !rows.Text(2).empty())
            records.push_back({word, rows.Text(1), rows.Text(2)});
        records.push_back({rows.Text(3), rows.Text(4), rows.Text(5)});
        isCredited = isCredited || !rows.Int(6);
    }
    // One meaning that isn't ours credits the whole list, including records added before it was
    // met, hence this second pass.
    if (isCredited) {
        for (Record& record : records)
            record.attributionText = kCredit;
    }
    return records;
}

class OwnDictionary : public ContentServer {
public:
    void Get(std::string path, Http::Done done) override {
        // Drops the last step of the path, then keeps what follows the last slash:
        // "/v4/word.json/tea/definitions?limit=200" gives "tea". The word is copied for the
        // worker, as `path` ends with this call.
        const std::string_view asked = std::string_view(path).substr(0, path.rfind('/'));
        Worker::Ask(
            [word = std::string(asked.substr(asked.rfind('/') + 1))] {
                const auto records = LookUp(word);
                if (records.empty()) return HttpAnswer{.status = 404, .error = "HTTP status 404"};
                return HttpAnswer{.status = 200, .body = ToJson(records)};
            },
            std::move(done));
    }
    bool Reachable() const override { return true; }
};

}   // namespace

ContentServer& DefaultDefinitions() {
    // Made before the server that refers to it, and so destroyed after it.
    static OwnDictionary own;
    static ChosenContentServer server("definitionsServer", own);
    return server;
}

}   // namespace platform
