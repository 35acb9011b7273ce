/*
 * Serves the shared world over HTTP at three paths. A request is admitted and charged on its way
 * in, waits in `workers_` for a thread, and is then answered with the SharedWorld of that thread's
 * index, so that two threads don't use one at the same time. An answer may come after the worker's
 * turn: long lists of calls go back into the queue, and news and mails answer through callbacks
 * with their own copy of the reply. The allowances charge whoever asks, and `mutex_` guards
 * `counts_`. End stops the parts in the order in which they hand work to each other.
 */
#include "server/world_server.h"

#include <chrono>

#include "engine/core/clock.h"
#include "engine/core/resources.h"
#include "game/online/saves/mailer.h"
#include "server/answers.h"

using platform::DbAnswer;
using platform::DbPath;
using world_protocol::SaveCall;

namespace {

constexpr size_t kMostWorld = 500'000;   // Bytes of a request.
constexpr size_t kMostNews = 10'000;
constexpr size_t kMostSaves = 510'000;
constexpr size_t kMostPaths = 20;   // That one game waits at.

// Seconds after which the game no longer waits for an answer, less the way.
constexpr double kPatience = 8, kPatienceForSaves = 25;
// Looked at between two calls, so one slow call still runs to its end.
constexpr double kTurn = 0.01;   // Seconds after which others come first.

// In calls for one small record.
constexpr double kSave = 5, kWrittenOfCall = 1000, kSentOfCall = 10'000;

// Bytes that a game and a network may leave: 4 and 86 MB a day, and 1 and 20 at once.
constexpr Allowance::Limit kGrowth{.eachSecond = 50, .burst = 1'000'000};
constexpr Allowance::Limit kGrowthOfNetwork{.eachSecond = 1000, .burst = 20'000'000};

// A seal takes a millisecond.
constexpr Allowance::Limit kConnectionsOfNetwork{.eachSecond = 100, .burst = 1000};

// Seconds of a clock that doesn't jump when the system's time is set. Only the difference between
// two of them means anything.
double Now() {
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    return std::chrono::duration<double>(now).count();
}

// In calls: 25'000 bytes cost 2.5. Requests on their way in are priced by this too.
double PriceToSend(size_t bytes) {
    return static_cast<double>(bytes) / kSentOfCall;
}

// As `OwnPlayer::Token` draws them.
bool IsToken(std::string_view text) {
    // The length has to be asked as well: an empty text has no wrong character either. Capital
    // letters are refused.
    return text.size() == 64 && text.find_first_not_of("0123456789abcdef") == text.npos;
}

}   // namespace

// What is kept from one turn to the next. `asked` points into the text of `question`, so both live
// and move on together behind one shared pointer. The size of `answered` is also the index of the
// next call.
struct WorldServer::Calls {
    Question question;
    answers::Calls asked = {};   // In its text.
    answers::Taken taken = {};
    std::vector<std::string> answered = {};
};

WorldServer::WorldServer(const ServerSettings& settings, const OpenStore& open)
    : settings_(settings),
      addressKey_(settings.addressKey.empty() ? Allowance::NewSecret() : settings.addressKey),
      calls_(settings.limits.installation, settings.limits.network),
      growth_(kGrowth, kGrowthOfNetwork),
      connections_({}, kConnectionsOfNetwork),
      workers_(settings.databaseConnections),
      mails_(settings.mail),
      front_({Offer("/world", kMostWorld, kPatience, &WorldServer::ServeWorld),
              Offer("/news", kMostNews, kPatience, &WorldServer::ServeNews),
              Offer("/saves", kMostSaves, kPatienceForSaves, &WorldServer::ServeSaves)},
             {[this](const Who& who) { return MayConnect(who); },
              [this](const Who& who, size_t bytes) { return Admit(who, bytes); },
              [this](const Who& who, size_t bytes) { calls_.Use(who, PriceToSend(bytes)); }}) {
    // As many worlds as workers, since a task finds its own by the worker's index.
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
        // Without a name there is nothing to read, and that text stays empty.
        if (name->empty()) continue;
        *text = ReadFile(*name).value_or("");
        // An empty file is as useless as a missing one, and both end the start here, before the
        // front begins.
        if (text->empty()) return Join("can't read ", *name);
    }
    return front_.Begin(place);
}

// Asking empties the counts, so each event is told in one report only. The waiting games are those
// of this moment. `slowest` is in seconds: 0.0427 is told as 42 ms.
std::string WorldServer::Report() {
    const size_t waiting = news_.Waiting();
    const int late = workers_.Dropped(), unheld = front_.Unheld();
    const std::lock_guard lock(mutex_);
    const auto counts = std::exchange(counts_, {});
    return Join(counts.requests, " requests, the slowest ", static_cast<int>(counts.slowest * 1000),
                " ms; refused ", front_.Refused(), " connections, ", counts.tooMany,
                " requests as too many, ", unheld, " for want of memory, ", late,
                " as too late, and ", counts.denied, " calls; ", waiting, " games wait for news");
}

// The order matters: a mail that fails on the way out hands the workers a task, which they take
// only before their own end. The front goes last, while there may still be answers to send. The
// destructor calls this too, so it can run twice.
void WorldServer::End() {
    news_.End();
    mails_.End();   // A code that wasn't mailed is taken back.
    workers_.End();
    front_.End();
}

HttpFront::Service WorldServer::Offer(std::string path, size_t mostBytes, double patience,
                                      Serve serve) {
    const auto run = [this, patience, serve](HttpFront::Request request, HttpFront::Reply reply) {
        const std::string who = request.who.Widest();
        // `who` is read above because the request is moved away here. The question is shared since
        // a task has to be copyable. Its time starts now, so waiting for a worker counts as well.
        const auto question =
            std::make_shared<Question>(Question{std::move(request), std::move(reply), Now()});
        workers_.Run(who, patience, [this, serve, question](size_t worker) {
            // Many may have been admitted at once, before the first of them was counted.
            const HttpFront::Request& request = question->request;
            // Admit has already charged this very price, so it is left out, or a request could be
            // refused for its own cost. One of 20'000 bytes was charged 3, and those 3 don't count
            // against it.
            if (IsTooMuch(request.who, 1 + PriceToSend(request.admitted)))
                return question->reply({429});
            (this->*serve)(*worlds_[worker], *question);
        });
    };
    return {std::move(path), mostBytes, run};
}

// Only connections let in are charged, so refused attempts don't prolong the refusal.
bool WorldServer::MayConnect(const Who& who) {
    const bool mayConnect = connections_.Has(who, Now());
    if (mayConnect) connections_.Use(who, 1);
    return mayConnect;
}

// A refusal is counted here, so ask once for each decision. Whoever is within the limit takes no
// lock.
bool WorldServer::IsTooMuch(const Who& who, double paid) {
    if (calls_.Has(who, Now(), paid)) return false;
    const std::lock_guard lock(mutex_);
    ++counts_.tooMany;
    return true;
}

// Gives the HTTP status, 200 to go on. The charge comes before the look at the token, so requests
// with a malformed one use up the allowance too.
int WorldServer::Admit(const Who& who, size_t bytes) {
    if (IsTooMuch(who)) return 429;
    calls_.Use(who, 1 + PriceToSend(bytes));
    return IsToken(who.game) ? 200 : 401;
}

// What is counted by networks is stored, and comes into backups. So nobody behind this knows an
// address.
Asker WorldServer::AskerOf(const std::string& root, const Who& who) {
    const auto hide = [this](const std::string& network) {
        // The same network gives the same hash as long as the key stays, so counting by it still
        // works. An unknown network stays empty and isn't hashed into one that looks real.
        return network.empty() ? "" : SharedWorld::Hash(addressKey_ + network);
    };
    return {root, who.game, hide(who.network), hide(who.around), growth_.Has(who, Now())};
}

// Called after the work, when the world knows how much it has grown. So growth shows in the next
// Asker, not in the one that caused it.
void WorldServer::Charge(SharedWorld& world, const Who& who, double price) {
    calls_.Use(who, price);
    if (const size_t grown = world.Grown()) growth_.Use(who, static_cast<double>(grown));
}

// Takes the lock itself, so nobody may call it while holding `mutex_`. Requests that are turned
// away with an error status don't come here.
void WorldServer::Count(const Question& question) {
    const std::lock_guard lock(mutex_);
    ++counts_.requests;
    counts_.slowest = std::max(counts_.slowest, Now() - question.begun);
}

void WorldServer::ServeWorld(SharedWorld& world, Question& question) {
    // Moved first and read afterwards, because what ReadCalls finds refers to the text in its
    // final place. `question` is used up from here on.
    const auto calls = std::make_shared<Calls>(Calls{std::move(question)});
    auto asked = answers::ReadCalls(calls->question.request.body);
    if (!asked) return calls->question.reply({400});
    calls->asked = std::move(*asked);
    ServeCalls(world, calls);
}

// Whoever asks for much does so in several turns: others needn't wait for all of it.
void WorldServer::ServeCalls(SharedWorld& world, const std::shared_ptr<Calls>& calls) {
    auto& [question, asked, taken, answered] = *calls;
    const Who& who = question.request.who;
    const Asker asker = AskerOf(asked.root, who);
    // The start of this turn; `question.begun` is that of the whole request.
    const double begun = Now();
    bool hasRoom = true;
    // With calls of 3 ms the check passes at 0, 3, 6 and 9 ms, so a turn answers four, and thirty
    // calls take eight turns.
    while (hasRoom && answered.size() < asked.texts.size() && Now() - begun < kTurn) {
        answered.push_back(answers::Of(world, asker, asked.texts[answered.size()], taken));
        hasRoom = question.reply.Hold(sizeof(std::string) + answered.back().capacity());
    }
    // The price is set back to 0, or the next turn would charge these calls again. It is paid
    // before the look at `hasRoom`: the work was done even if its answers are thrown away.
    Charge(world, who, std::exchange(taken.price, 0));
    if (!hasRoom) return question.reply({429});
    if (answered.size() < asked.texts.size()) {
        // Only what is left of the patience: 3 seconds after the beginning, 5 remain. Another
        // worker may go on, with its own world.
        workers_.Run(who.Widest(), question.begun + kPatience - Now(),
                     [this, calls](size_t worker) { ServeCalls(*worlds_[worker], calls); });
        return;
    }
    question.reply({200, answers::Together(answered)});
    Count(question);
    // Count has locked and released this mutex by now; locking it twice in one thread isn't
    // allowed.
    const std::lock_guard lock(mutex_);
    counts_.denied += taken.denied;
}

void WorldServer::ServeNews(SharedWorld& world, Question& question) {
    const Who& who = question.request.who;
    const std::string& body = question.request.body;
    const auto listening = answers::ReadListening(body);
    // Charged before the limit is checked: fifty paths cost 50 and still get a 400.
    if (listening) calls_.Use(who, static_cast<double>(listening->paths.size()));
    if (!listening || listening->paths.size() > kMostPaths) return question.reply({400});
    const Asker asker = AskerOf(listening->root, who);
    for (const std::string& path : listening->paths) {
        const bool mayHear = world.MayHear(asker, DbPath::Of(path));
        // Asked before `mayHear` is believed: when the store fails, a "no" says nothing about the
        // rules, and the game should hear 503, not 403.
        if (world.Store().HasFailed()) return question.reply({503});
        if (!mayHear) return question.reply({403});
    }
    Count(question);
    // Called when there is news, after `question` may be gone, hence the copies. The answer's size
    // is known and charged only then.
    const auto tell = [this, who, reply = question.reply](const world_protocol::News& news) {
        std::string text = ToJson(news);
        calls_.Use(who, PriceToSend(text.size()));
        reply({200, std::move(text)});
    };
    news_.Wait(who.game, *listening, tell);
}

void WorldServer::ServeSaves(SharedWorld& world, Question& question) {
    const Who& who = question.request.who;
    const std::string& body = question.request.body;
    // Paid before the body is read, whatever comes of it: 20'000 bytes cost 5 + 20 = 25.
    calls_.Use(who, kSave + static_cast<double>(body.size()) / kWrittenOfCall);
    const auto call = answers::ReadSaveCall(body);
    if (!call || !Mailer::IsAddress(call->mail)) return question.reply({400});
    const Asker asker = AskerOf(call->root, who);
    if (call->ask == "send") return SendCode(world, question, asker, *call);
    SaveVault vault(world, asker, Clock::UtcNow(), call->mail);
    question.reply({200, ToJson(answers::Of(vault, *call))});
    // The calls were paid above; this is for the growth alone.
    Charge(world, who, 0);
    Count(question);
}

// The code is stored first and mailed afterwards. The game gets its answer when the mail has gone
// or failed, and after a failure the code is taken back.
void WorldServer::SendCode(SharedWorld& world, const Question& question, const Asker& asker,
                           const SaveCall& call) {
    const std::string& mail = call.mail;
    const DbAnswer<std::string> code = SaveVault(world, asker, Clock::UtcNow(), mail).DrawCode();
    Count(question);
    if (!code.Ok()) return question.reply({200, ToJson(answers::Told(code))});
    const auto sent = [this, asker, mail,
                       reply = question.reply](const DbAnswer<std::string>& answer) {
        reply({200, ToJson(answers::Told(answer))});
        if (answer.Ok()) return;
        // Taking back needs a world, and those belong to the workers, so it can't be done right
        // here.
        workers_.Run("", kPatience, [this, asker, mail](size_t worker) {
            SaveVault(*worlds_[worker], asker, Clock::UtcNow(), mail).TakeBackCode();
        });
    };
    mails_.Send(question.request.who.Widest(), {mail, code.value, call.language}, sent);
}
