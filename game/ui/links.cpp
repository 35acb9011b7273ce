/*
 * Passes the address to the device service, whose callback brings the toast on failure.
 */
#include "game/ui/links.h"

#include "game/ui/toast.h"
#include "platform/services.h"

void OpenLink(const std::string& address) {
    platform::services.device->OpenUrl(address, [](bool opened) {
        if (!opened) Toast::ShowMessage(Text::Key("toast_link_failed"));
    });
}
