#pragma once

namespace Venmora {

// Shares the game through the system's share sheet. There is none yet.
class QZSocial {
public:
    static bool CanShare() { return false; }
    static void ShareOneLink() {}   // An invitation with the link to the store.
};

}   // namespace Venmora
