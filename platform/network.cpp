/*
 * Judges from the machine's own network interfaces whether a way out is up, without sending a
 * packet. The offline switch is asked first, then where the players' server lies, and the
 * interfaces only if both leave the question open.
 */
#include "platform/network.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

#include "engine/net/http.h"
#include "platform/settings.h"

namespace platform {

namespace {

class SystemNetwork : public Network {
public:
    bool Reachable() const override {
        if (Http::offline) return false;
        // The players' world may be on this machine.
        const std::string server = OnlineServer();
        if (server.empty() || Http::WayTo(server) == Http::Way::Here) return true;
        ifaddrs* interfaces = nullptr;
        if (getifaddrs(&interfaces) != 0) return false;
        bool found = false;
        for (ifaddrs* i = interfaces; i && !found; i = i->ifa_next) {
            constexpr unsigned kUp = IFF_UP | IFF_RUNNING;
            // Both bits of kUp must be set and the loopback bit clear, hence the comparison with
            // kUp instead of a test for non-zero. An interface may have no address, so that is
            // checked before its family is read.
            found = i->ifa_addr && (i->ifa_flags & (kUp | IFF_LOOPBACK)) == kUp &&
                    (i->ifa_addr->sa_family == AF_INET || i->ifa_addr->sa_family == AF_INET6);
        }
        freeifaddrs(interfaces);
        return found;
    }
};

}   // namespace

Network& LocalNetwork() {
    static SystemNetwork network;
    return network;
}

}   // namespace platform
