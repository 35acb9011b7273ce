#pragma once

namespace Venmora {

// Tells others of the game.
class QZSocial {
public:
    static void ShareOneLink();   // An invitation with the link to the store.
};

}   // namespace Venmora
