/*
 * Serves saved games from the world on this machine. A request becomes a task that builds a
 * SaveVault for one mail address, runs a single step on it beside the main thread and hands the
 * answer to `done` in a later frame. SendCode goes on after that: the code is drawn in the world
 * first and mailed from the callback. Without a network the world isn't touched.
 */
#include "engine/core/clock.h"
#include "engine/net/http.h"
#include "game/locale/language_control.h"
#include "game/online/saves/mailer.h"
#include "game/online/world/local_world.h"
#include "game/online/world/save_vault.h"

using platform::CodeAnswer;
using platform::DbAnswer;
using platform::DbDone;
using platform::DbFail;

namespace {

class LocalSaves : public platform::SavedGames {
public:
    LocalSaves(std::shared_ptr<LocalWorld> world, SharedWorld::Asker asker)
        : world_(std::move(world)), asker_(std::move(asker)) {}

    void Exists(const std::string& mail, DbDone<bool> done) override {
        Ask(
            mail, [](SaveVault& vault) { return vault.Exists(); }, std::move(done));
    }
    void SendCode(const std::string& mail, DbDone<std::string> done) override {
        // Read here, when the request is made, so that the task needs no access to the game's
        // settings.
        const auto language = LanguageControl::GetCode(LanguageControl::instance.idLanguage);
        // Mails only a code that was really drawn; a refusal from the vault is passed on
        // unchanged. On success the caller gets what the mailer returned in place of the drawn
        // answer.
        const auto drawn = [mail, language, done](DbAnswer<std::string> answer) {
            if (answer.Ok()) {
                const auto file = Mailer::SendVerificationCode(mail, answer.value, language);
                answer = file ? DbAnswer<std::string>{*file}
                              : DbAnswer<std::string>{{}, DbFail::Io, "the mail can't be written"};
            }
            done(answer);
        };
        // The type is named because it can't be deduced from a lambda, which is no DbDone yet.
        Ask<std::string>(
            mail, [](SaveVault& vault) { return vault.DrawCode(); }, drawn);
    }
    void Redeem(const std::string& mail, const std::string& code,
                DbDone<CodeAnswer> done) override {
        Ask(
            mail, [code](SaveVault& vault) { return vault.Redeem(code); }, std::move(done));
    }
    void Read(const std::string& mail, DbDone<Json> done) override {
        Ask(
            mail, [](SaveVault& vault) { return vault.Read(); }, std::move(done));
    }
    void TakeOver(const std::string& mail, DbDone<Json> done) override {
        Ask(
            mail, [](SaveVault& vault) { return vault.TakeOver(); }, std::move(done));
    }
    void Write(const std::string& mail, Json save, DbDone<bool> done) override {
        Ask(
            mail, [save = std::move(save)](SaveVault& vault) { return vault.Write(save); },
            std::move(done));
    }
    void Leave(const std::string& mail) override {
        // The answer is there only because Ask needs one to pass on.
        const auto leave = [](SaveVault& vault) {
            vault.Leave();
            return DbAnswer<bool>{true};
        };
        Ask<bool>(mail, leave, [](const auto&) {});
    }

private:
    template <class T, class Step>
    void Ask(const std::string& mail, Step step, DbDone<T> done) {
        // Even this answer is posted, not given at once, so `done` doesn't run inside the caller's
        // own call.
        if (Http::offline)
            return Worker::Post([done] { done({{}, DbFail::Offline, "no network"}); });
        // Everything is captured by value, since the task may run after this object is gone. The
        // time is that of the request, not that of its turn in the queue.
        world_->Ask(
            [asker = asker_, now = Clock::UtcNow(), mail, step](SharedWorld& world) {
                SaveVault vault(world, asker, now, mail);
                return step(vault);
            },
            std::move(done));
    }

    const std::shared_ptr<LocalWorld> world_;
    const SharedWorld::Asker asker_;
};

}   // namespace

// The connection shares ownership of the world, so the world must itself be held by a shared_ptr,
// as Open makes it.
std::unique_ptr<platform::SavedGames> LocalWorld::ConnectSaves(SharedWorld::Asker asker) {
    return std::make_unique<LocalSaves>(shared_from_this(), std::move(asker));
}
