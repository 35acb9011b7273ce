/*
 * Takes the processor time and memory of processes from /proc. Read parses the stat and status
 * files of one process; Usage::Of reports that process alone, while Usage::OfDatabase climbs from
 * one process to its parent and sums up the parent and its direct children.
 */
#include "server/load/usage.h"

#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <string>

#include "engine/core/to_text.h"

namespace {

struct Process {
    pid_t parent = 0;
    double cpu = 0, cpuOfEnded = 0;   // Seconds; of itself, and of its children that have ended.
    int64_t own = 0, shared = 0;      // Bytes.
};

Process Read(const std::string& process) {
    Process read;
    std::ifstream stat("/proc/" + process + "/stat");
    std::string text((std::istreambuf_iterator<char>(stat)), {});
    // The program's name stands in parentheses and may hold spaces and ')' itself, so the fields
    // are counted from the last one. Without any, npos + 1 is 0 and the whole text stays.
    std::istringstream fields(text.substr(std::min(text.size(), text.rfind(')') + 1)));
    std::string skipped;
    fields >> skipped >> read.parent;
    for (int i = 0; i < 9; ++i)
        fields >> skipped;
    double user = 0, system = 0, userOfEnded = 0, systemOfEnded = 0;
    fields >> user >> system >> userOfEnded >> systemOfEnded;
    const auto ticks = static_cast<double>(sysconf(_SC_CLK_TCK));
    read.cpu = (user + system) / ticks;
    read.cpuOfEnded = (userOfEnded + systemOfEnded) / ticks;

    std::ifstream status("/proc/" + process + "/status");
    for (std::string line; std::getline(status, line);) {
        std::istringstream entry(line);
        std::string name;
        int64_t kilobytes = 0;
        entry >> name >> kilobytes;
        if (name == "RssAnon:") read.own = kilobytes * 1024;
        if (name == "RssShmem:") read.shared = kilobytes * 1024;
    }
    return read;
}

}   // namespace

Usage Usage::Of(pid_t process) {
    const Process read = Read(Join(process));
    return {read.cpu, read.own + read.shared};
}

Usage Usage::OfDatabase(pid_t one) {
    const pid_t first = Read(Join(one)).parent;
    const Process parent = Read(Join(first));
    Usage usage{parent.cpu + parent.cpuOfEnded, parent.own};
    // Each process counts the shared pages that it has touched, so a sum would count them many
    // times. The largest stands for all: of 30, 80 and 50 MB, 80 are added.
    int64_t shared = parent.shared;
    for (const auto& entry : std::filesystem::directory_iterator("/proc")) {
        const std::string name = entry.path().filename();
        if (name[0] < '0' || name[0] > '9') continue;
        const Process child = Read(name);
        // A process that has ended since the folder was listed reads as zeros and is passed over
        // here.
        if (child.parent != first) continue;
        usage.cpu += child.cpu;
        usage.memory += child.own;
        shared = std::max(shared, child.shared);
    }
    usage.memory += shared;
    return usage;
}
