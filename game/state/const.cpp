/*
 * Looks up web addresses in the platform settings on each call: store links come back as they
 * stand, document pages as server, slash and page name, such as "term-of-use.html" after the
 * slash.
 */
#include "game/state/const.h"

#include "platform/settings.h"

namespace Const {

namespace {

std::string OnContentServer(std::string_view page) {
    std::string server = platform::Setting("contentServer");
    return server.empty() ? "" : Join(server, "/", page);
}

}   // namespace

std::string POLICY_LINK() {
    return OnContentServer("privacy2022.html");
}
std::string TERM_OF_SERVICE_LINK() {
    return OnContentServer("term-of-use.html");
}
std::string LINK_GAME_ANDROID() {
    return platform::Setting("storePageAndroid");
}
std::string LINK_GAME_IOS() {
    return platform::Setting("storePageIos");
}

}   // namespace Const
