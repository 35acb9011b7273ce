/*
 * Starts a database program for this process and hands out the text with which to connect to it.
 * Start() spawns the program, reads one line from its output, which is that text, and prepares the
 * tables. Emptied() keeps the text until the process ends and deletes the records at each call, so
 * one test must be done with them before the next one calls.
 */
#include "tests/server/test_database.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <spawn.h>
#include <unistd.h>

#include <filesystem>

#include "engine/core/resources.h"
#include "engine/core/to_text.h"
#include "server/postgres.h"
#include "server/postgres_store.h"

namespace {

std::string Start() {
    // The program ends the database once nobody holds the other end of its input.
    int input[2], output[2];
    // Both close on exec, so the child keeps just the ends copied below. If it also inherited
    // input[1], it would hold its own input open and never see it end.
    if (pipe2(input, O_CLOEXEC) != 0 || pipe2(output, O_CLOEXEC) != 0) return "host=/nowhere";
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, input[0], STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&files, output[1], STDOUT_FILENO);
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);   // Who ends the tests spares it.
    std::string program = Resources::Root() / "server/database";
    std::string folder =
        std::filesystem::temp_directory_path() / Join("trelvan-database-", getpid());
    std::string mode = "while";
    char* arguments[] = {program.data(), folder.data(), mode.data(), nullptr};
    pid_t child;
    const bool isStarted =
        posix_spawn(&child, program.c_str(), &files, &attributes, arguments, environ) == 0;
    posix_spawn_file_actions_destroy(&files);
    posix_spawnattr_destroy(&attributes);
    // With output[1] still open here, the loop below would wait forever for a child that died
    // without a line. input[1] stays open, as its end is the sign to stop.
    close(input[0]);
    close(output[1]);

    std::string text;
    for (char letter; isStarted && read(output[0], &letter, 1) == 1 && letter != '\n';)
        text += letter;
    close(output[0]);
    // An empty text would lead to the machine's own database.
    return !text.empty() && PreparePostgres(text) ? text : "host=/nowhere";
}

}   // namespace

std::string TestDatabase::Emptied() {
    static const std::string database = Start();
    EXPECT_TRUE(Postgres(database).Run("DELETE FROM records").Ok())
        << "no PostgreSQL for the tests";
    return database;
}
