#include "server/answers.h"

using platform::DbFail;
using platform::DbPath;
using world_protocol::Answer;

namespace {

Answer List(SharedWorld& world, const SharedWorld::Asker& asker, const world_protocol::Call& call,
            size_t& rows) {
    const platform::DbQuery query = call.query.value_or(platform::DbQuery());
    if (query.first < 0 || query.last < 0) return {DbFail::Denied, "no such number of records"};
    // No refusal: a game that asks again may have them.
    if (rows >= answers::kMostRows) return {DbFail::Io, "too many records at once"};
    auto list = world.List(asker, DbPath::Of(call.path), query);
    rows += list.value.size();
    return {list.fail, std::move(list.message), {}, std::move(list.value)};
}

}   // namespace

Answer answers::Of(SharedWorld& world, const SharedWorld::Asker& asker,
                   const world_protocol::Call& call, size_t& rows) {
    const DbPath path = DbPath::Of(call.path);
    if (call.ask == "get") return Told(world.Get(asker, path));
    if (call.ask == "list") return List(world, asker, call, rows);
    if (call.ask == "put") return Told(world.Put(asker, path, call.value));
    if (call.ask == "replace") return Told(world.Put(asker, path, call.value, &call.expected));
    int64_t more = 0;
    if (call.ask == "add" && call.value.Read(more)) return Told(world.Add(asker, path, more));
    return {DbFail::BadPath, "no such question"};
}

Answer answers::Of(SaveVault& vault, const world_protocol::SaveCall& call) {
    if (call.ask == "exists") return Told(vault.Exists());
    if (call.ask == "redeem") return Told(vault.Redeem(call.code));
    if (call.ask == "read") return Told(vault.Read());
    if (call.ask == "take") return Told(vault.TakeOver());
    if (call.ask == "write") return Told(vault.Write(call.save));
    if (call.ask != "leave") return {DbFail::BadPath, "no such question"};
    vault.Leave();
    return {};
}
