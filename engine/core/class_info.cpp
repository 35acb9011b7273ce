/*
 * Keeps a map from names to classes and answers questions by following base pointers. Register
 * fills the map, which Named and AllNames read; Find and Is climb from a class through its bases
 * until there is none left.
 */
#include "engine/core/class_info.h"

#include "engine/core/member.h"

namespace {

// Built on the first call, so even a static initialiser may register a class.
std::map<std::string_view, const ClassInfo*>& Registry() {
    static std::map<std::string_view, const ClassInfo*> registry;
    return registry;
}

}   // namespace

std::span<const Member> ClassInfo::Members() const {
    return {members, static_cast<size_t>(memberCount)};
}

const Member* ClassInfo::Find(std::string_view member) const {
    for (const ClassInfo* info = this; info; info = info->base) {
        for (const Member& own : info->Members()) {
            if (own.name == member) return &own;
        }
    }
    return nullptr;
}

const Member* ClassInfo::FindProperty(std::string_view key) const {
    // The setter first: a class may also have a reference of that name, to the part that shows it.
    std::string setter = "Set" + std::string(key);
    // `text` becomes `SetText`. With an empty key, index 3 is the string's terminator, and writing
    // zero there is allowed.
    setter[3] = static_cast<char>(std::toupper(static_cast<unsigned char>(setter[3])));
    const Member* member = Find(setter);
    return member ? member : Find(key);
}

bool ClassInfo::Is(const ClassInfo& other) const {
    for (const ClassInfo* info = this; info; info = info->base) {
        if (info == &other) return true;
    }
    return false;
}

const ClassInfo* ClassInfo::Named(std::string_view name) {
    auto found = Registry().find(name);
    return found == Registry().end() ? nullptr : found->second;
}

void ClassInfo::Register(const ClassInfo& info) {
    // A later class of the same name replaces the earlier one. The map holds a view and a pointer,
    // so the name and the info must outlive it.
    Registry()[info.name] = &info;
}

std::vector<std::string_view> ClassInfo::AllNames() {
    std::vector<std::string_view> names;
    for (const auto& [name, info] : Registry())
        names.push_back(name);
    return names;
}
