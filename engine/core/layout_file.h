#pragma once

#include <string>
#include <string_view>
#include <vector>

// What a layout file says, before anything is made of it.
struct LayoutNode {
    struct Property {
        std::string key;
        std::string value;
        int line = 0;
    };

    std::string type;
    std::string name;
    std::vector<std::string> behaviours;
    std::vector<Property> properties;
    std::vector<LayoutNode> children;
    int line = 0;

    const Property* Find(std::string_view key) const;
};

// Reads a whole file. Mistakes are added to `messages` as "<file>:<line>: ...", and what can be
// understood is kept.
LayoutNode ParseLayout(std::string_view text, const std::string& file,
                       std::vector<std::string>& messages);
