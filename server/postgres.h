#pragma once

#include <libpq-fe.h>

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// One connection to a PostgreSQL database, made by the first call, and anew when it was lost. What
// a statement asks for goes beside its text, as $1, $2 and so on.
class Postgres {
public:
    enum class Fail {
        None,
        Again,     // Others were in the way: the same would succeed now.
        Lost,      // The connection; nobody knows whether the statement was run.
        Refused,   // It would fail again.
    };
    struct Answer {
        std::unique_ptr<PGresult, decltype(&PQclear)> result{nullptr, PQclear};
        Fail fail = Fail::None;

        bool Ok() const { return fail == Fail::None; }
        int Rows() const { return PQntuples(result.get()); }
        std::string Text(int row, int column) const;
    };
    using Values = std::vector<std::string>;

    explicit Postgres(std::string database) : database_(std::move(database)) {}

    bool Connect();   // True at once when it is connected.
    bool IsConnected() const { return PQstatus(connection_.get()) == CONNECTION_OK; }
    PGconn* Connection() { return connection_.get(); }

    // Plans the statement for just these values.
    Answer Run(const std::string& statement, const Values& values = {});
    // Plans it once; for what is asked all the time.
    Answer RunPrepared(const std::string& statement, const Values& values = {});
    // The same, sent together with the next one: that one fails when this does.
    Fail Defer(const std::string& statement, const Values& values = {});

private:
    Fail Send(const std::string& statement, const Values& values, bool isPrepared);
    Answer Finish();
    Answer Take(PGresult* result);

    const std::string database_;   // May hold a password.
    std::unique_ptr<PGconn, decltype(&PQfinish)> connection_{nullptr, PQfinish};
    std::map<std::string, std::string> prepared_;   // Their names.
    int names_ = 0;
    std::vector<std::string> sent_;   // Statements that were prepared on the way; else "".
};
