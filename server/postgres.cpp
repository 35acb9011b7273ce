/*
 * Runs statements over one libpq connection in pipeline mode. Send connects if needed and queues a
 * statement; Defer leaves it at that, while Run and RunPrepared go on to Finish, which reads the
 * answers to everything queued so far. Take sorts failures into Lost, Again and Refused. A lost
 * connection is dropped, and the next statement opens a new one.
 */
#include "server/postgres.h"

#include <algorithm>

#include "engine/core/log.h"

namespace {

constexpr Log kLog{"Postgres"};

// A text ends at its first null byte: what lies behind it would be cut off in silence.
bool HoldsNull(const Postgres::Values& values) {
    return std::ranges::any_of(
        values, [](const std::string& value) { return value.find('\0') != std::string::npos; });
}

// The pointers lead into `values`, which has to outlive them.
std::vector<const char*> Pointers(const Postgres::Values& values) {
    std::vector<const char*> pointers;
    for (const std::string& value : values)
        pointers.push_back(value.c_str());
    return pointers;
}

std::string_view FirstLine(std::string_view text) {
    return text.substr(0, text.find('\n'));
}

}   // namespace

std::string Postgres::Answer::Text(int row, int column) const {
    return {PQgetvalue(result.get(), row, column),
            static_cast<size_t>(PQgetlength(result.get(), row, column))};
}

bool Postgres::Connect() {
    if (IsConnected()) return true;
    // What stands before the database's own string may be said otherwise there.
    const std::pair<const char*, const char*> settings[] = {
        {"connect_timeout", "5"},      {"tcp_user_timeout", "10000"}, {"keepalives_idle", "10"},
        {"dbname", database_.c_str()}, {"client_encoding", "UTF8"},   {nullptr, nullptr}};
    std::vector<const char*> names, values;
    for (const auto& [name, value] : settings) {
        names.push_back(name);
        values.push_back(value);
    }
    // The 1 lets `dbname` be a whole connection string. Later settings win, so the string may
    // change the timeouts before it but not the encoding behind it.
    connection_.reset(PQconnectdbParams(names.data(), values.data(), 1));
    // Prepared statements belong to a session: a new connection knows none of them.
    prepared_.clear();
    sent_.clear();
    if (IsConnected()) return true;
    kLog.Error("no connection: ", FirstLine(PQerrorMessage(connection_.get())));
    connection_.reset();
    return false;
}

Postgres::Answer Postgres::Run(const std::string& statement, const Values& values) {
    const Fail fail = Send(statement, values, false);
    return fail == Fail::None ? Finish() : Answer{.fail = fail};
}

Postgres::Answer Postgres::RunPrepared(const std::string& statement, const Values& values) {
    const Fail fail = Send(statement, values, true);
    return fail == Fail::None ? Finish() : Answer{.fail = fail};
}

// A failure in the database doesn't show here but in the answer of the next Run or RunPrepared,
// which then stands for the deferred statement too.
Postgres::Fail Postgres::Defer(const std::string& statement, const Values& values) {
    return Send(statement, values, true);
}

Postgres::Fail Postgres::Send(const std::string& statement, const Values& values, bool isPrepared) {
    if (HoldsNull(values)) return Fail::Refused;
    if (!Connect()) return Fail::Lost;
    PGconn* connection = connection_.get();
    // Does nothing if the connection is in this mode already, as after a Defer.
    PQenterPipelineMode(connection);
    const auto count = static_cast<int>(values.size());
    const auto pointers = Pointers(values);
    bool isSent = true;
    if (isPrepared) {
        std::string& name = prepared_[statement];
        // The first use queues the preparation ahead of the statement, without waiting for its
        // answer. It gets its own entry in `sent_`, since it brings a result of its own: a first
        // use adds two entries, a later one adds one.
        if (name.empty()) {
            name = Join("s", names_++);
            isSent = PQsendPrepare(connection, name.c_str(), statement.c_str(), 0, nullptr);
            sent_.push_back(statement);
        }
        isSent = isSent && PQsendQueryPrepared(connection, name.c_str(), count, pointers.data(),
                                               nullptr, nullptr, 0);
    } else {
        isSent = PQsendQueryParams(connection, statement.c_str(), count, nullptr, pointers.data(),
                                   nullptr, nullptr, 0);
    }
    // Empty, as a failure here leaves no preparation to forget.
    sent_.emplace_back();
    return isSent ? Fail::None : Fail::Lost;
}

// The last statement's answer, or the first failure.
Postgres::Answer Postgres::Finish() {
    PGconn* connection = connection_.get();
    // Sends what is queued and marks its end. After a failure the server skips everything up to
    // this mark.
    PQpipelineSync(connection);
    Answer answer;
    for (const std::string& prepared : std::exchange(sent_, {})) {
        // Once a statement has failed, the results behind it just say that they were skipped. They
        // are read and thrown away, so the first failure remains.
        if (answer.Ok()) {
            answer = Take(PQgetResult(connection));
        } else {
            PQclear(PQgetResult(connection));
        }
        PQgetResult(connection);   // The null behind it.
        // A preparation that failed or was skipped doesn't exist in the session, so its name is
        // forgotten and the next use prepares it anew.
        if (!answer.Ok()) prepared_.erase(prepared);
    }
    PQclear(PQgetResult(connection));   // The end of what was sent together.
    // Leaving the mode succeeds only when every result has been read, hence the exact count of
    // reads above.
    PQexitPipelineMode(connection);
    // Connect sees that nothing is there and begins a new session.
    if (answer.fail == Fail::Lost) connection_.reset();
    return answer;
}

Postgres::Answer Postgres::Take(PGresult* result) {
    Answer answer;
    answer.result.reset(result);
    const ExecStatusType status = PQresultStatus(result);
    if (status == PGRES_TUPLES_OK || status == PGRES_COMMAND_OK) return answer;
    // Null when the failure didn't come from the server, such as a broken connection.
    const char* code = PQresultErrorField(result, PG_DIAG_SQLSTATE);
    const std::string_view state = code ? code : "";
    // 57P: the server ends, or somebody ended this connection. 25P03: it was silent for too long
    // inside a step. 40: deadlocks and serialisation.
    const bool isEnded = state.starts_with("57P") || state == "25P03";
    // A broken connection comes first, whatever the code says. Otherwise "57P01" is Lost, "40001"
    // is Again, and "23505", a duplicate key, is Refused.
    answer.fail = !IsConnected() || isEnded ? Fail::Lost
                  : state.starts_with("40") ? Fail::Again
                                            : Fail::Refused;
    // The rest of the message may quote what players wrote.
    const char* message = PQresultErrorField(result, PG_DIAG_MESSAGE_PRIMARY);
    // Again isn't logged: deadlocks and serialisation failures are ordinary when transactions
    // meet, and the caller hears of them by the value.
    if (answer.fail != Fail::Again)
        kLog.Error(state, ' ', FirstLine(message ? message : PQerrorMessage(connection_.get())));
    return answer;
}
