/*
 * Swings a component about its home with one linear tween, working out position and rotation from
 * the time alone, so repeated shakes don't add up.
 */
#include "game/play/shake.h"

#include <algorithm>

Tween Shake(Component& target, Vec2 home, const ShakeWay& way) {
    // With the defaults this is 0.3 seconds: part reaches 1 at 0.05, -1 at 0.15, 0.5 at 0.25 and 0
    // at 0.3.
    const float total = 2 * (way.edge + way.middle);
    return ValueTo(target, 0, total, total,
                   [&target, home, way](float time) {
                       // How far it has swung, in parts of the first swing.
                       const float part =
                           time < way.edge ? time / way.edge
                           : time < way.edge + way.middle
                               ? Lerp(1, -1, (time - way.edge) / way.middle)
                           : time < way.edge + 2 * way.middle
                               ? Lerp(-1, 0.5f, (time - way.edge - way.middle) / way.middle)
                               : 0.5f * (1 - (time - way.edge - 2 * way.middle) / way.edge);
                       target.position = home - way.by * part;
                       target.rotation = way.tilt * part;
                   })
        .With(Ease::Linear);
}
