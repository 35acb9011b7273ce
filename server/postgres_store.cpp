/*
 * Keeps the world's records in the table `records`, over one connection for each store. Outside a
 * step each read is a statement of its own, which Ask sends a second time when the connection
 * breaks. Inside Atomically all calls share one transaction: the first failure stays in `fail_`,
 * silences the calls after it, and decides at the end whether the step is repeated or given up.
 * PreparePostgres makes its indexes from the same text helpers as the queries, so that the two
 * fit. PostgresNews listens on a connection and thread of its own.
 */
#include "server/postgres_store.h"

#include <fcntl.h>
#include <poll.h>
#include <unistd.h>

#include <chrono>
#include <map>

#include "engine/core/letters.h"
#include "engine/core/log.h"
#include "game/online/world/nodes.h"
#include "server/postgres.h"

using Fail = Postgres::Fail;

namespace {

constexpr Log kLog{"Postgres"};
constexpr int kMostTries = 20;           // Of one step that others were in the way of.
constexpr int kMostRows = 300;           // Of one list,
constexpr size_t kMostBytes = 600'000;   // and of their texts. The first ones count.
constexpr int kFewRows = 100;
constexpr int kNear = 300;              // Rows that a search looks at before it asks the index.
constexpr int kGroup = 3;               // Letters that the index knows together.
constexpr size_t kLongestPath = 1000;   // An index holds no more than 2,700 bytes, news 8,000.

// Statements name nodes and fields, as indexes do. These texts come from the game's list of nodes
// only, never from who asks.
std::string OfNode(const Node& node) {
    // A folder has the root in front, so the node's first part is the second one there:
    // "release/teamLogwork/1f9Kx2" gives 'teamLogwork'. Indexes carry this as their WHERE, and
    // PostgreSQL uses such a partial index only for a query that implies the same condition.
    return Join("split_part(folder, '/', 2) = '", node.path.substr(0, node.path.find('/')), "'");
}
std::string Field(std::string_view name) {
    // With -> the field stays jsonb, so that numbers sort as numbers; ->> would compare them as
    // text. The outer parentheses are needed in an index's list of columns.
    return Join("(value::jsonb->'", name, "')");
}
std::string PartsOf(std::string_view name) {
    return Join("letter_groups(value->>'", name, "')");
}

std::string_view BehindRoot(std::string_view folder) {
    // "release/teamLogwork/1f9Kx2" becomes "teamLogwork/1f9Kx2". Without a slash the minimum is
    // size - 1 and the rest is empty. For an empty folder size - 1 wraps to the largest number and
    // + 1 brings it back to 0.
    return folder.substr(std::min(folder.find('/'), folder.size() - 1) + 1);
}

class PostgresStore : public WorldStore {
public:
    explicit PostgresStore(const std::string& database) : database_(database) {}

    std::string Read(const std::string& folder, const std::string& key) override {
        // Write refuses such paths too, so there is nothing to ask for. The caller sees "" here,
        // for an absent record and after a failure alike.
        if (folder.size() + key.size() > kLongestPath) return "";
        const auto found =
            isInStep_
                ? AskInStep("read_alone($1, $2)", {folder, key})
                : Ask(&Postgres::RunPrepared,
                      "SELECT value FROM records WHERE folder = $1 AND key = $2", {folder, key});
        return found.Ok() && found.Rows() ? found.Text(0, 0) : "";
    }

    std::vector<std::string> ReadSome(const std::string& folder,
                                      const std::vector<std::string>& keys) override {
        // The keys travel as one JSON array: the statement's text stays the same for any number of
        // them, and one prepared plan serves all. Rows come in no promised order and absent keys
        // give none, so values can't be matched to keys by position.
        const auto found = Ask(&Postgres::RunPrepared,
                               "SELECT value FROM records WHERE folder = $1 AND key = "
                               "ANY (ARRAY(SELECT json_array_elements_text($2::json)))",
                               {folder, Json(keys).Text()});
        std::vector<std::string> values;
        for (int row = 0; found.Ok() && row < found.Rows(); ++row)
            values.push_back(found.Text(row, 0));
        return values;
    }

    std::optional<std::vector<Row>> List(const std::string& folder, const platform::DbQuery& query,
                                         const std::vector<std::string>& without) override {
        // The pattern stands for the folder's children. None as the answer means that the query
        // isn't allowed here or that the database failed; an empty list means that nothing was
        // found.
        const Node* node = FindNode(Join(BehindRoot(folder), "/*"));
        if (!(node ? *node : Node()).CanFind(query)) return std::nullopt;
        if (isInStep_ && !AskInStep("lock_folder($1)", {folder}).Ok()) return std::nullopt;

        const auto found = query.contains && !query.contains->text.empty()
                               ? Search(*node, folder, query)
                               : Select(node, folder, query, without);
        if (!found.Ok()) return std::nullopt;
        std::vector<Row> rows;
        // Search rounds its limit up, so more rows may come than were asked for. They are sorted
        // by then, and the cut keeps the right ones.
        for (int row = 0; row < std::min(found.Rows(), Most(query)); ++row)
            rows.push_back({found.Text(row, 0), found.Text(row, 1)});
        // For the last ones the database sorts downwards, so that its LIMIT keeps the end of the
        // list. Callers get them ascending all the same.
        if (query.last) std::ranges::reverse(rows);
        return rows;
    }

    bool Write(const std::string& folder, const std::string& key,
               const std::string& value) override {
        if (folder.size() + key.size() > kLongestPath) return false;
        // A lone write becomes a step of its own and comes back here with `isInStep_` set. Thus it
        // too is repeated when others are in the way.
        if (!isInStep_) return Atomically([&] { return Write(folder, key, value); });
        const Node* node = FindNode(Join(BehindRoot(folder), '/', key));
        // The fourth value tells the database whether the node is one whose changes are heard of.
        const Postgres::Values values{folder, key, value, node && node->isHeard ? "true" : "false"};
        const std::string call = "write_record($1, $2, $3, $4)";
        // Without the transaction's number nobody could ask later whether a lost COMMIT counted.
        // So a write that comes before any numbered answer waits for its own; later ones are
        // deferred, and their failure shows at the next statement.
        if (transaction_.empty()) return AskInStep(call, values).Ok();
        // Most steps end here: then it is sent together with the end.
        if (fail_ == Fail::None) fail_ = database_.Defer("SELECT " + call, values);
        return fail_ == Fail::None;
    }

    bool Atomically(const std::function<bool()>& step) override {
        // The step may run up to 20 times, so it must do nothing outside the store that can't be
        // done twice.
        for (int tries = 0; tries < kMostTries && database_.Connect(); ++tries) {
            transaction_.clear();
            // BEGIN is deferred as well and travels with the step's first question, which saves a
            // round trip.
            fail_ = database_.Defer("BEGIN ISOLATION LEVEL READ COMMITTED");
            isInStep_ = true;
            const bool isWanted = step();
            isInStep_ = false;
            // A step that says no after a failed question didn't decide by what is stored. Only a
            // no without any failure counts as its own.
            const bool isRefused = fail_ == Fail::None && !isWanted;
            if (fail_ == Fail::None && isWanted) {
                fail_ = database_.RunPrepared("COMMIT").fail;
                if (fail_ == Fail::None) return true;
                if (fail_ == Fail::Lost) {
                    // Three ways on: nobody can tell, then repeating might do the step twice and
                    // it ends as failed; it was stored, then all is well; it wasn't, then the next
                    // try begins.
                    const auto isCommitted = HasCommitted();
                    if (!isCommitted) break;
                    if (*isCommitted) return true;
                }
            }
            // A failed statement leaves its transaction open, and the next BEGIN needs an idle
            // connection. When the connection is gone the server ends the transaction by itself.
            if (database_.IsConnected() &&
                PQtransactionStatus(database_.Connection()) != PQTRANS_IDLE)
                database_.RunPrepared("ROLLBACK");
            // The step's own no is a regular answer, so `hasFailed_` stays as it is.
            if (isRefused) return false;
            if (fail_ == Fail::Refused) break;
        }
        // Comes here when there is no connection, after a refusal by the database, when the
        // commit's fate is unknown, or after the last try.
        hasFailed_ = true;
        return false;
    }

private:
    using Way = Postgres::Answer (Postgres::*)(const std::string&, const Postgres::Values&);

    Postgres::Answer Ask(Way way, const std::string& statement, const Postgres::Values& values) {
        if (isInStep_) {   // After a failure nothing more is asked.
            if (fail_ != Fail::None) return {.fail = fail_};
            auto answer = (database_.*way)(statement, values);
            fail_ = answer.fail;
            return answer;
        }
        // A connection may have died unnoticed since the last call, so one more try is worth it.
        // Without one before, the first try has just failed to connect. Repeating does no harm,
        // because outside a step only reads come this way.
        const bool wasConnected = database_.IsConnected();
        auto answer = (database_.*way)(statement, values);
        if (answer.fail == Fail::Lost && wasConnected) answer = (database_.*way)(statement, values);
        hasFailed_ |= !answer.Ok();
        return answer;
    }

    // One of the functions in `world.sql`.
    Postgres::Answer AskInStep(const std::string& call, const Postgres::Values& values) {
        // The function's result is column 0 and the transaction's number column 1. Asking for the
        // number also makes PostgreSQL assign one if the transaction has none yet.
        auto answer =
            Ask(&Postgres::RunPrepared, Join("SELECT ", call, ", pg_current_xact_id()"), values);
        if (answer.Ok()) transaction_ = answer.Text(0, 1);
        return answer;
    }

    static int Most(const platform::DbQuery& query) {
        // 20 asked for gives 20, 500 gives 300, and neither `first` nor `last` gives 300.
        const int asked = std::max(query.first, query.last);
        return asked > 0 ? std::min(asked, kMostRows) : kMostRows;
    }
    static std::string ByKey(const platform::DbQuery& query, int most) {
        // The key ends each order, so that rows with equal fields still have a fixed place and the
        // limit cuts at the same one each time.
        return Join(query.last ? "key DESC" : "key", " LIMIT ", most);
    }
    // Large ones only as far as they have room: the database needn't send what nobody gets.
    static std::string Bounded(const Node* node, const std::string& sql, int most) {
        // With 2,000 bytes a row, 300 rows are just 600,000 and the statement stays plain; with
        // 4,000 it is wrapped. The wrapper adds up the sizes in the order in which `sql` delivers
        // its rows, so `sql` must be sorted. Of three texts of 250,000 bytes the sums are 250,000,
        // 500,000 and 750,000: two rows come.
        if ((node ? node->mostBytes : 0) * static_cast<size_t>(most) <= kMostBytes) return sql;
        return Join(
            "SELECT key, value FROM (SELECT key, value, sum(octet_length(value::text)) "
            "OVER (ROWS UNBOUNDED PRECEDING) AS bytes FROM (",
            sql, ") AS found) AS counted WHERE bytes <= ", kMostBytes);
    }

    Postgres::Answer Select(const Node* node, const std::string& folder,
                            const platform::DbQuery& query,
                            const std::vector<std::string>& without) {
        Postgres::Values values{folder};
        std::string sql = "SELECT key, value FROM records WHERE folder = $1";
        // Adds nothing to what is found, as the folder already decides it, but without it the
        // node's partial indexes couldn't be used.
        if (node) sql += " AND " + OfNode(*node);
        const auto demand = [&](std::string_view field, std::string value) {
            // Must come before the text: the folder is $1, so after the first push the size is 2,
            // which is this value's number. The value has to be JSON, for it is compared as jsonb.
            values.push_back(std::move(value));
            sql += Join(" AND ", Field(field), " = $", values.size(), "::jsonb");
        };
        if (query.equals) demand(query.orderBy, Join(*query.equals));
        if (query.where) demand(query.where->field, query.where->equals.Text());
        if (!without.empty()) {
            values.push_back(Json(without).Text());
            sql += Join(" AND key <> ALL (ARRAY(SELECT json_array_elements_text($", values.size(),
                        "::json)))");
        }
        sql += " ORDER BY ";
        // Ascending matches the indexes as they are made, with nulls first and then the key.
        // Descending with nulls last is exactly the reverse, so the same index can be read
        // backwards.
        if (!query.orderBy.empty())
            sql += Field(query.orderBy) + (query.last ? " DESC NULLS LAST, " : " NULLS FIRST, ");
        const int most = Most(query);
        return Ask(&Postgres::Run, Bounded(node, sql + ByKey(query, most), most), values);
    }

    // Of very many it leaves open which ones are found: only a few are looked at in their order.
    Postgres::Answer Search(const Node& node, const std::string& folder,
                            const platform::DbQuery& query) {
        const Postgres::Values values{folder, Letters::Lower(query.contains->text)};
        const std::string isFound =
            Join("position($2 in lower_letters(value->>'", node.searched, "')) > 0");
        // Few kinds of statements, for they are kept.
        const int most = Most(query) <= kFewRows ? kFewRows : kMostRows;
        // The order outside is needed for the search by index, which collects its rows unsorted.
        const auto find = [&](const std::string& sql) {
            const std::string ordered =
                Join("SELECT * FROM (", sql, ") AS chosen ORDER BY ", ByKey(query, most));
            return Ask(&Postgres::RunPrepared, Bounded(&node, ordered, most), values);
        };
        // Two letters are in many names, which the index would all collect.
        if (Letters::Units16(values[1]) < kGroup) {
            auto near =
                find(Join("SELECT key, value FROM (SELECT key, value FROM records "
                          "WHERE folder = $1 ORDER BY ",
                          ByKey(query, kNear), ") AS near WHERE ", isFound));
            if (!near.Ok() || near.Rows() >= Most(query)) return near;
        }
        // Having all the letter groups doesn't mean that they stand in one run, so each
        // candidate's text is compared as well. The inner limit keeps a common text from
        // collecting them all.
        return find(Join("SELECT key, value FROM records WHERE folder = $1 AND ", OfNode(node),
                         " AND ", PartsOf(node.searched), " @> searched_groups($2) AND ", isFound,
                         " LIMIT ", most));
    }

    // Whether the step was stored although the connection was lost. None: nobody can tell.
    std::optional<bool> HasCommitted() {
        // Write doesn't defer before there is a number, so a step without one has stored nothing
        // that could be lost.
        if (transaction_.empty()) return true;
        // The server may still be at work on the COMMIT when the new connection asks. This waits
        // about five seconds at most.
        for (int tries = 0; tries < 50; ++tries) {
            const auto found = database_.Run("SELECT pg_xact_status($1::xid8)", {transaction_});
            if (!found.Ok()) return std::nullopt;
            const std::string state = found.Text(0, 0);
            if (state != "in progress") return state == "committed";
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
        }
        return std::nullopt;
    }

    // Nothing in this class locks it or the step's state below, so one store serves one thread at
    // a time.
    Postgres database_;
    bool isInStep_ = false;
    Fail fail_ = Fail::None;    // Of the step.
    std::string transaction_;   // Which it is, so that its fate can be asked for.
};

// A node's indexes by name. Two rows of one node may share them.
std::map<std::string, std::string> Indexes() {
    // PreparePostgres looks for these by name alone. Who changes a definition must change the name
    // too, or databases that have the old index keep it.
    std::map<std::string, std::string> indexes;
    for (const Node& node : kNodes) {
        const std::string name(node.path.substr(0, node.path.find('/')));
        for (std::string_view field : node.indexes)
            indexes[Join(name, "_by_", field)] =
                Join("(folder, ", Field(field), " NULLS FIRST, key) WHERE ", OfNode(node));
        // Fits a Select that demands the first field and orders by the second. The first is
        // compared for equality, so the place of its nulls doesn't matter.
        if (!node.together.first.empty())
            indexes[Join(name, "_by_", node.together.first, "_and_", node.together.second)] =
                Join("(folder, ", Field(node.together.first), ", ", Field(node.together.second),
                     " NULLS FIRST, key) WHERE ", OfNode(node));
        if (!node.searched.empty())
            indexes[Join(name, "_parts_of_", node.searched)] =
                Join("USING gin (", PartsOf(node.searched), ") WHERE ", OfNode(node));
    }
    return indexes;
}

}   // namespace

bool PreparePostgres(const std::string& text) {
    Postgres database(text);
    // One server at a time. Who waited inside a statement would stop the work on the index.
    for (;;) {
        // The lock belongs to the connection, so it goes with `database` on each way out, also
        // after a failure.
        const auto lock = database.Run("SELECT pg_try_advisory_lock(hashtext('indexes'))");
        if (!lock.Ok()) return false;
        if (lock.Text(0, 0) == "t") break;
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    bool isNew = false;
    for (const auto& [name, definition] : Indexes()) {
        // No row means that there is no such index, "t" that it is complete, anything else that
        // its making was broken off. The name is quoted because PostgreSQL would else turn its
        // capitals into small letters.
        const auto found = database.Run(
            "SELECT indisvalid FROM pg_index WHERE indexrelid = to_regclass(quote_ident($1))",
            {name});
        if (!found.Ok()) return false;
        if (found.Rows() && found.Text(0, 0) == "t") continue;
        kLog.Info("makes the index ", name);
        // What another server didn't finish is of no use.
        if ((found.Rows() && !database.Run(Join("DROP INDEX \"", name, '"')).Ok()) ||
            !database.Run(Join("CREATE INDEX CONCURRENTLY \"", name, "\" ON records ", definition))
                 .Ok())
            return false;
        isNew = true;
    }
    // How often a value occurs decides whether an index is used for it.
    return !isNew || database.Run("ANALYZE records").Ok();
}

bool TidyPostgres(const std::string& database) {
    return Postgres(database).Run("SELECT tidy_saves()").Ok();
}

// Doesn't connect yet: a store comes back even when the database can't be reached, and its first
// call finds out.
std::unique_ptr<WorldStore> OpenPostgresStore(const std::string& database) {
    return std::make_unique<PostgresStore>(database);
}

PostgresNews::PostgresNews(std::string database, Told told)
    : database_(std::move(database)), told_(std::move(told)) {
    if (pipe2(ending_, O_CLOEXEC) != 0) kLog.Error("no pipe: the news can't be ended");
    // Comes last, since the thread uses the pipe and both other members at once.
    thread_ = std::thread([this] { Listen(); });
}

PostgresNews::~PostgresNews() {
    // Nothing is ever written to the pipe: closing this end makes poll report the other one. The
    // thread still watches that one, so it may be closed only after the join.
    close(ending_[1]);
    thread_.join();
    close(ending_[0]);
}

void PostgresNews::Listen() {
    Postgres database(database_);
    do {
        // In this loop `continue` goes on to the condition at the end, so a failed try is followed
        // by a pause of a second.
        if (!database.Run("LISTEN world").Ok()) continue;
        told_("");   // What came before is lost.
        do {
            // Takes all that is there before it waits. News may have been read along with an
            // earlier answer, and the socket wouldn't wake anybody for those.
            while (std::unique_ptr<PGnotify, decltype(&PQfreemem)> news{
                PQnotifies(database.Connection()), PQfreemem})
                told_(news->extra);
            if (!Waits(PQsocket(database.Connection()), -1)) return;
        } while (PQconsumeInput(database.Connection()));
    } while (Waits(-1, 1000));
}

bool PostgresNews::Waits(int socket, int milliseconds) const {
    // poll skips a negative socket, so Waits(-1, 1000) is a pause that the pipe can cut short. As
    // `revents` begin at 0, a timeout or an interrupted poll means to go on.
    pollfd watched[] = {{ending_[0], POLLIN, 0}, {socket, POLLIN, 0}};
    poll(watched, 2, milliseconds);
    return watched[0].revents == 0;
}
