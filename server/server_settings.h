#pragma once

#include <string>
#include <string_view>

#include "engine/store/json.h"
#include "server/allowance.h"

// What the one who runs the server decides, in a JSON file: `settings.example.json`.
struct ServerSettings {
    // Without a certificate it can only be reached from this machine.
    std::string address = "127.0.0.1";   // "::" listens at all of them.
    int port = 8800;
    std::string certificate;   // PEM files. With those who signed it, if browsers need them.
    std::string key;
    // Random letters that hide the players' network addresses in the database: the same for all its
    // servers, and in no backup of it. Without them each start forgets what networks did that day.
    std::string addressKey;

    std::string
        database;   // How to connect to PostgreSQL. Without a password here, PGPASSFILE counts.
    int databaseConnections = 16;

    // The account that mails the codes for saved games.
    struct Mail {
        std::string server;   // "smtp://mail.example.com:587" with STARTTLS, "smtps://..." without.
        std::string account;
        std::string password;
        std::string sender;   // "games@example.com"
        std::string
            authorities;   // A PEM file of those who sign its certificate, if few know them.
        // For developers: mails become files in this folder instead, and the game says where.
        std::string outbox;
        JSON_FIELDS(server, account, password, sender, authorities, outbox)
    };
    Mail mail;

    struct Limits {
        int connections = 20'000;
        // Of one network, while all are free: a school or a mobile network may have one address.
        int connectionsOfNetwork = 5'000;
        Allowance::Limit installation = {.eachSecond = 30, .burst = 600};
        Allowance::Limit network = {.eachSecond = 3'000, .burst = 30'000};
        JSON_FIELDS(connections, connectionsOfNetwork, installation, network)
    };
    Limits limits;
    JSON_FIELDS(address, port, certificate, key, addressKey, database, databaseConnections, mail,
                limits)

    // The first thing that is wrong with the file's text goes to `error`; "" when nothing is.
    static ServerSettings Read(std::string_view text, std::string& error);
};
