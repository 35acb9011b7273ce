#include "server/world_server.h"

#include <chrono>
#include <ctime>

#include "engine/core/clock.h"
#include "engine/core/resources.h"
#include "game/online/saves/mailer.h"
#include "game/online/world/save_vault.h"
#include "server/answers.h"

using platform::DbAnswer;
using platform::DbPath;
using world_protocol::Answer;
using world_protocol::Answers;
using world_protocol::Calls;
using world_protocol::Listening;
using world_protocol::SaveCall;

namespace {

constexpr size_t kMostWorld = 500'000;   // Bytes of a request.
constexpr size_t kMostNews = 10'000;
constexpr size_t kMostSaves = 2'100'000;
constexpr size_t kMostPaths = 20;    // That one game waits at.
constexpr size_t kRowsOfCall = 50;   // A list of more counts as several calls.

double Now() {
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    return std::chrono::duration<double>(now).count();
}

// As `OwnPlayer::Token` draws them.
bool IsToken(std::string_view text) {
    return text.size() == 64 && text.find_first_not_of("0123456789abcdef") == text.npos;
}

}   // namespace

WorldServer::WorldServer(const ServerSettings& settings, const OpenStore& open)
    : settings_(settings),
      limits_(settings.limits.installation, settings.limits.network),
      mails_(settings.mail),
      workers_(settings.databaseConnections),
      front_({Offer("/world", kMostWorld, &WorldServer::ServeWorld),
              Offer("/news", kMostNews, &WorldServer::ServeNews),
              Offer("/saves", kMostSaves, &WorldServer::ServeSaves)}) {
    for (int i = 0; i < settings.databaseConnections; ++i)
        worlds_.push_back(std::make_unique<SharedWorld>(open()));
}

std::string WorldServer::Begin() {
    HttpFront::Place place{.address = settings_.address,
                           .port = settings_.port,
                           .connections = settings_.limits.connections,
                           .connectionsOfNetwork = settings_.limits.connectionsOfNetwork};
    for (const auto& [name, text] : {std::pair(&settings_.certificate, &place.certificate),
                                     std::pair(&settings_.key, &place.key)}) {
        if (name->empty()) continue;
        *text = ReadFile(*name).value_or("");
        if (text->empty()) return Join("can't read ", *name);
    }
    return front_.Begin(place);
}

std::string WorldServer::Report() {
    const size_t waiting = news_.Waiting();
    const std::lock_guard lock(mutex_);
    const auto counts = std::exchange(counts_, {});
    return Join(counts.requests, " requests, the slowest ", static_cast<int>(counts.slowest * 1000),
                " ms; refused ", counts.tooMany, " as too many, and ", counts.denied, " calls; ",
                waiting, " games wait for news");
}

void WorldServer::End() {
    news_.End();
    workers_.End();
    mails_.End();
    front_.End();
}

HttpFront::Service WorldServer::Offer(std::string path, size_t mostBytes, Serve serve) {
    const auto run = [this, serve](Request request, Reply reply) {
        workers_.Run([this, serve, request = std::move(request), reply = std::move(reply),
                      begun = Now()](size_t worker) {
            // Many may have been admitted at once, before the first of them was counted.
            if (const int status = Admit(request); status != 200) return reply({status});
            limits_.Count(request.token, request.network, 1);
            (this->*serve)(*worlds_[worker], request, reply);
            const std::lock_guard lock(mutex_);
            ++counts_.requests;
            counts_.slowest = std::max(counts_.slowest, Now() - begun);
        });
    };
    return {std::move(path), mostBytes, [this](const Request& request) { return Admit(request); },
            run};
}

int WorldServer::Admit(const Request& request) {
    if (!IsToken(request.token)) return 401;
    if (limits_.Allows(request.token, request.network, Now())) return 200;
    const std::lock_guard lock(mutex_);
    ++counts_.tooMany;
    return 429;
}

void WorldServer::ServeWorld(SharedWorld& world, const Request& request, const Reply& reply) {
    const auto question = answers::Read<Calls>(request.body);
    if (!question || question->calls.size() > Calls::kMost) return reply({400});
    const Asker asker{question->root, request.token, request.network};
    Answers answers{.now = Clock::UtcNow().ticks};
    size_t rows = 0;
    int denied = 0;
    for (const auto& call : question->calls) {
        answers.answers.push_back(answers::Of(world, asker, call, rows));
        denied += answers.answers.back().fail == platform::DbFail::Denied;
    }
    limits_.Count(request.token, request.network,
                  static_cast<int>(question->calls.size() + rows / kRowsOfCall));
    reply({200, ToJson(answers)});
    const std::lock_guard lock(mutex_);
    counts_.denied += denied;
}

void WorldServer::ServeNews(SharedWorld& world, const Request& request, const Reply& reply) {
    const auto question = answers::Read<Listening>(request.body);
    if (!question || question->paths.size() > kMostPaths) return reply({400});
    const Asker asker{question->root, request.token, request.network};
    for (const std::string& path : question->paths) {
        const bool mayHear = world.MayHear(asker, DbPath::Of(path));
        if (world.Store().HasFailed()) return reply({503});
        if (!mayHear) return reply({403});
    }
    news_.Wait(request.token, *question, [reply](const world_protocol::News& news) {
        reply({200, ToJson(news)});
    });
}

void WorldServer::ServeSaves(SharedWorld& world, const Request& request, const Reply& reply) {
    const auto question = answers::Read<SaveCall>(request.body);
    if (!question || !Mailer::IsAddress(question->mail)) return reply({400});
    SaveVault vault(world, {question->root, request.token, request.network},
                    DateTime::FromUnix(std::time(nullptr)), question->mail);
    if (question->ask != "send") return reply({200, ToJson(answers::Of(vault, *question))});
    const DbAnswer<std::string> code = vault.DrawCode();
    if (!code.Ok()) return reply({200, ToJson(Answer{code.fail, code.message})});
    const auto told = [reply](const DbAnswer<std::string>& answer) {
        reply({200, ToJson(answers::Told(answer))});
    };
    mails_.Send(question->mail, code.value, question->language, told);
}
