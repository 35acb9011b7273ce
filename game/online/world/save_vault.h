#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "game/online/world/day_counts.h"
#include "game/online/world/shared_world.h"
#include "platform/saved_games.h"

// Who may read or replace a saved game. One request of one game; the time is the world's own.
class SaveVault {
public:
    SaveVault(SharedWorld& world, const SharedWorld::Asker& asker, DateTime utcNow,
              std::string mail);

    platform::DbAnswer<bool> Exists();
    platform::DbAnswer<std::string> DrawCode();   // For the mail, and nobody else's eyes.
    void TakeBackCode();                          // It couldn't be mailed.
    platform::DbAnswer<platform::CodeAnswer> Redeem(const std::string& code);
    platform::DbAnswer<Json> Read();
    platform::DbAnswer<Json> TakeOver();
    platform::DbAnswer<bool> Write(const Json& save);
    void Leave();

    static std::string ConvertMailToId(std::string mail);

private:
    std::string KeyOf() const;
    Json Save();   // Null: none.
    std::string Marked(std::string_view access) const;
    std::string_view Access();   // "proved", "registered" or "".
    std::string HashOf(const std::string& code) const;
    bool MayAsk();
    bool HasAsked(int seconds) const;        // In the last ones.
    std::vector<std::string> Registered();   // Games that began a save there, by their proofs.
    bool HasGuessedTooOften();
    bool CountCode();
    platform::DbFail Atomically(const std::function<platform::DbFail()>& step);

    SharedWorld& world_;
    const Asker asker_;
    const std::string root_;
    const std::string proof_;
    const int64_t now_;   // Seconds.
    const DayCounts counts_;
    const std::string mail_;
    const std::string mark_;   // Of the address.
    std::string key_;          // Where its save stands, or will; known in each step.
};
