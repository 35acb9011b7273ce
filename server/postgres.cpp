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
    connection_.reset(PQconnectdbParams(names.data(), values.data(), 1));
    prepared_.clear();
    if (IsConnected()) return true;
    kLog.Error("no connection: ", FirstLine(PQerrorMessage(connection_.get())));
    connection_.reset();
    return false;
}

Postgres::Answer Postgres::Run(const std::string& statement, const Values& values) {
    if (HoldsNull(values)) return {.fail = Fail::Refused};
    if (!Connect()) return {.fail = Fail::Lost};
    return Take(PQexecParams(connection_.get(), statement.c_str(), static_cast<int>(values.size()),
                             nullptr, Pointers(values).data(), nullptr, nullptr, 0));
}

Postgres::Answer Postgres::RunPrepared(const std::string& statement, const Values& values) {
    if (HoldsNull(values)) return {.fail = Fail::Refused};
    if (!Connect()) return {.fail = Fail::Lost};
    auto known = prepared_.find(statement);
    if (known == prepared_.end()) {
        const std::string name = Join("s", prepared_.size());
        Answer answer =
            Take(PQprepare(connection_.get(), name.c_str(), statement.c_str(), 0, nullptr));
        if (!answer.Ok()) return answer;
        known = prepared_.emplace(statement, name).first;
    }
    return Take(PQexecPrepared(connection_.get(), known->second.c_str(),
                               static_cast<int>(values.size()), Pointers(values).data(), nullptr,
                               nullptr, 0));
}

Postgres::Answer Postgres::Take(PGresult* result) {
    Answer answer;
    answer.result.reset(result);
    const ExecStatusType status = PQresultStatus(result);
    if (status == PGRES_TUPLES_OK || status == PGRES_COMMAND_OK) return answer;
    const char* code = PQresultErrorField(result, PG_DIAG_SQLSTATE);
    const std::string_view state = code ? code : "";
    // Deadlocks and serialisation.
    answer.fail = !IsConnected()            ? Fail::Lost
                  : state.starts_with("40") ? Fail::Again
                                            : Fail::Refused;
    // The rest of the message may quote what players wrote.
    const char* message = PQresultErrorField(result, PG_DIAG_MESSAGE_PRIMARY);
    if (answer.fail != Fail::Again)
        kLog.Error(state, ' ', FirstLine(message ? message : PQerrorMessage(connection_.get())));
    return answer;
}
