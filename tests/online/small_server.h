/*
 * Answers the world's protocol over loopback HTTP, with an SQLite store in memory behind it. Serve
 * cuts path, token and JSON out of the raw request and passes them by path to Answers, Save or
 * News. Answers notes successful writes in changes_, and News tells a listener which of them came
 * after the mark it brings. Serve holds mutex_ throughout, so one request is finished before the
 * next begins.
 */
#pragma once

#include <mutex>

#include "engine/core/clock.h"
#include "engine/store/files.h"
#include "game/online/world/save_vault.h"
#include "game/online/world/world_protocol.h"
#include "tests/net/loopback_server.h"

// Speaks as the server for everybody does, from this process.
class SmallServer {
public:
    std::string Address() const { return server_.Url(""); }

    // Answers in its place, unless "".
    std::function<std::string(const std::string& to, const Json& question)> instead;
    std::vector<std::string> asked;   // "/world 3", by the number of calls
    // Marks given out earlier carry the old epoch, so whoever brings one is told of a gap.
    void Forget() {
        std::lock_guard lock(mutex_);
        ++epoch_;
        changes_.clear();
    }

private:
    using Change = world_protocol::News::Change;

    std::string Serve(const std::string& request) {
        std::lock_guard lock(mutex_);
        // The path starts after "POST ", five characters, and ends at the next space: "POST /world
        // HTTP/1.1" gives "/world".
        const std::string to = request.substr(5, request.find(' ', 5) - 5);
        const Json question = Json::Parse(request.substr(request.find("\r\n\r\n") + 4)).value();
        asked.push_back(to == "/world" ? Join(to, ' ', question["calls"].Items().size()) : to);
        if (instead)
            if (std::string answer = instead(to, question); !answer.empty()) return answer;
        // The token runs from behind "Bearer ", seven characters, to the end of that header line.
        const size_t token = request.find("Bearer ") + 7;
        const SharedWorld::Asker asker{question["root"].Get(std::string()),
                                       request.substr(token, request.find('\r', token) - token)};
        const Json answer = to == "/world"   ? Json(Answers(asker, question))
                            : to == "/saves" ? Json(Save(asker, question))
                                             : Json(News(question));
        return LoopbackServer::Answer("200 OK", answer.Text());
    }

    template <class T>
    static world_protocol::Answer Told(const platform::DbAnswer<T>& answer) {
        return {answer.fail, answer.message, answer.value, {}};
    }

    // Runs the calls one after the other, so a later one sees what an earlier one wrote, and the
    // answers stand in the order of the calls.
    world_protocol::Answers Answers(const SharedWorld::Asker& asker, const Json& question) {
        world_protocol::Answers answers;
        for (const auto& call : question.Get(world_protocol::Calls()).calls) {
            const auto path = platform::DbPath::Of(call.path);
            if (call.ask == "list") {
                const auto list = world_.List(asker, path, call.query.value());
                answers.answers.push_back({list.fail, list.message, {}, list.value});
            } else if (call.ask == "get") {
                answers.answers.push_back(Told(world_.Get(asker, path)));
            } else {
                // Has to look before the write, as afterwards the entry is there in either case.
                const bool isNew = world_.Get(asker, path).value.IsNull();
                // Only "replace" passes on the value it expects to find; "put" writes whatever is
                // there.
                const auto answer =
                    call.ask == "add"
                        ? world_.Add(asker, path, call.value.Get(int64_t{}))
                        : world_.Put(asker, path, call.value,
                                     call.ask == "replace" ? &call.expected : nullptr);
                if (answer.Ok()) changes_.push_back({call.path, isNew});
                answers.answers.push_back(Told(answer));
            }
        }
        return answers;
    }

    world_protocol::Answer Save(const SharedWorld::Asker& asker, const Json& question) {
        const auto call = question.Get(world_protocol::SaveCall());
        SaveVault vault(world_, asker, Clock::UtcNow(), call.mail);
        if (call.ask == "exists") return Told(vault.Exists());
        if (call.ask == "send") {
            auto answer = vault.DrawCode();
            // The code goes into a file in place of a mail, and the caller gets the file's path
            // instead of the code.
            Files::Write("mail.html", "<title>" + answer.value);
            answer.value = Files::PathOf("mail.html").string();
            return Told(answer);
        }
        if (call.ask == "redeem") return Told(vault.Redeem(call.code));
        if (call.ask == "read") return Told(vault.Read());
        if (call.ask == "take") return Told(vault.TakeOver());
        if (call.ask == "write") return Told(vault.Write(call.save));
        vault.Leave();
        return {};
    }

    world_protocol::News News(const Json& question) {
        const auto listening = question.Get(world_protocol::Listening());
        // The mark is the epoch and the number of changes: "1.5" after five changes in epoch 1.
        world_protocol::News news{.since = Join(epoch_, '.', changes_.size())};
        if (listening.since.empty()) return news;
        const size_t dot = listening.since.find('.');
        // With "1.3" and five changes, those at 3 and 4 are looked at. If the epoch is now 2, it
        // is a gap and everything since Forget is looked at.
        news.isGap = listening.since.substr(0, dot) != Join(epoch_);
        const size_t first = news.isGap ? 0 : std::stoul(listening.since.substr(dot + 1));
        // A change counts for its own path and for the one right above it: "users/1" reaches
        // listeners to "users/1" and to "users".
        for (size_t i = first; i < changes_.size(); ++i)
            for (const std::string& path : listening.paths)
                if (changes_[i].path == path ||
                    changes_[i].path.substr(0, changes_[i].path.rfind('/')) == path)
                    news.changes.push_back(changes_[i]);
        return news;
    }

    std::mutex mutex_;
    SharedWorld world_{OpenSqliteStore(":memory:", SharedWorld::Indexes())};
    std::vector<Change> changes_;
    int epoch_ = 1;
    // Stays last, so that what Serve uses exists before a request can come in and outlives the
    // server.
    LoopbackServer server_{[this](const std::string& request) { return Serve(request); }};
};
