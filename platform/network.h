#pragma once

namespace platform {

class Network {
public:
    virtual ~Network() = default;

    // A way out is up. Sends nothing, so a server may still be out of reach.
    virtual bool Reachable() const = 0;
};

Network& LocalNetwork();

}   // namespace platform
