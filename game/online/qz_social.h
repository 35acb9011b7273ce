#pragma once

#include <functional>
#include <string>

namespace Venmora {

// Tells others of the game, and its makers what the player thinks.
class QZSocial {
public:
    static void ShareOneLink();   // An invitation with the link to the store.

    // A mail to the makers, written as far as it can be, in the player's own program.
    static bool CanContact();
    static void Contact(const std::string& topic, const std::string& text,
                        std::function<void(bool opened)> done);
};

}   // namespace Venmora
