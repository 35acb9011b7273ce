#pragma once

#include <functional>
#include <string_view>

#include "engine/core/component.h"
#include "engine/draw/texture.h"
#include "game/state/currency_controller.h"

class Label;
class Slider;
struct Image;

// What flies to the coin counter.
enum class TypeMaterial { GOLD, HINT, PICK_UP, ROCKET, SPIN, BEE };

// Where icons come from and what follows. `done` comes last, before the counter goes down;
// wrap both calls in `IfAlive` of who waits.
struct Flight {
    Vec2 from;   // World position.
    std::function<void()> done;
    std::function<void()> credited;   // In the step that pays.

    // Of icons. Coins that pay are always six, and scatter.
    int icons = 3;
    float speed = 30;        // One after the other, five at most.
    bool scatters = false;   // Or all at once, as large as chance has it.
    float minScale = 0.4f;
    float maxScale = 1;
};

// Flights to the coin counter, and the small motions that all screens share. Everything here runs
// on the live scene and ends silently with it; coins that are still in the air are paid then.
//
//     MonoUtils::MoveReward(
//         {.kind = gift.kind, .amount = gift.amount, .from = VirtualCurrencyFrom::QUEST},
//         {.from = box->WorldPosition(), .done = IfAlive([this] { Close(); })});
//
// Positions are canvas units of the world, times are seconds of game time, speeds and bends are
// world units (`ResolutionFixed3D::WorldUnit`).
class MonoUtils {
public:
    using Task = std::function<void()>;

    // Ends with the live scene: the place for all that has no component of its own.
    static Component& Scene();

    // Pays any reward and lets it fly. Coins are paid when they land (below), all else in this
    // call. A ticket that was paid elsewhere flies nothing, and both calls follow at once.
    static void MoveReward(const Grant& grant, Flight flight);
    static void MoveReward(int ticket, Flight flight);

    // Coins. The grant is owed from this call on and paid when the last coin lands; the number of
    // coins doesn't follow the amount. What uses up the source of a reward in an earlier frame owes
    // it there, and gives its ticket here.
    static void MoveGolds(const Grant& grant, Flight flight);
    static void MoveGolds(int ticket, Flight flight);

    // One coin, without and with the counter being lifted. Without a ticket it only looks nice.
    static void MoveOneGold(int ticket, Flight flight);
    static void MoveGold(int ticket, Flight flight);

    // Icons alone. These pay nothing.
    static void MoveGolds(TypeMaterial kind, Flight flight);   // One after the other.
    static void MoveItems(TypeMaterial kind, Flight flight);   // Scattered.
    static void MoveGolds(PicturePath picture, Flight flight, float scale = 1);   // Four.
    static void MoveOneGold(PicturePath picture, Flight flight, float scale = 1);

    // The icon's picture.
    static std::string_view ChooseMaterial(TypeMaterial kind);
    static std::string_view ChooseMaterial(VirtualCurrencyNameType kind);

    static void MoveButterfly(Vec2 from, Task landed = nullptr);   // To `posTargetButterFly`.

    // The coin counter stands above the dialogs while its owner is seen. Mostly it only counts then.
    static void SetIndicatorGold_PlayerUp(Component& owner, bool leadsToShop = false);
    static bool HasFlights();   // That the counter waits for.

    static inline Ref<Component> rightButtonGold;   // The coin counter. It makes itself known.
    static inline Ref<Component> posTargetButterFly;
    static inline bool IgnoreInteractable = false;   // The lifted counter still leads to the shop.
    static inline bool OpenShopFromDialog = false;

    // Values over time. The first one is a frame on the way; `done` comes a frame after the last.
    static void ValueToByTime(std::function<void(float)> valueOut, float start, float end,
                              float time, Task done = nullptr);
    static Routine ValueTo(std::function<void(float)> valueOut, float start, float end, float time,
                           Task done = nullptr);   // The same, for `co_await`.
    static void HideCanvasByTime(Component& group, float time, float start, float end,
                                 Task done = nullptr);   // Its alpha.
    static void FadeCanvasGroup(Component& group, float start, float end, float time,
                                Task done = nullptr) {
        HideCanvasByTime(group, time, start, end, std::move(done));
    }
    static void ChangingSlider(Slider& slider, float start, float end, float time,
                               Task done = nullptr);
    static void ScaleByTime(Component& target, Vec2 scale, float time, Task done = nullptr);
    static void MoveByTime(Component& target, Vec2 world, float time, Task done = nullptr);
    static void MoveByPathAndTime(Component& target, Vec2 world, float time, Task done = nullptr);
    // Counts a label up or down.
    static void ChangeText(Label& label, int start, int end, float time, float delay = 0,
                           Task done = nullptr);
    static void WaitEndFame(Task done);   // When this frame has been drawn.

    // Along a curve, `deta` to the left of the straight way; `dir` -1 bends it to the right.
    // `done` comes after that time, also when the target has gone.
    static void MoveCurve(Component& target, Vec2 world, float time, Task done = nullptr,
                          float deta = 0.4f, int dir = 1, int smoothPoints = 8);
    static void MoveArcheryByPaths(Component& target, Vec2 world, float time, Task done = nullptr);
    static Routine MoveArcheryByPath(Ref<Component> archery, Vec2 world, float time,
                                     Task done = nullptr);   // The same, for `co_await`.
    static void MoveArcheryByPathsWithDirection(Component& target, Vec2 world, float time,
                                                int dir = 1, Task done = nullptr);
    static void MoveBTF(Component& target, Vec2 world, float time, Task done = nullptr);

    // A copy of a layout that flies and does what its class says when it lands
    // (`IMoveableObject`). Returns it, so that the caller can tell it what it carries.
    struct Curve {
        Vec2 from;
        Vec2 to;
        float startScale = 1;
        float endScale = 1;
        float speed = 20;
        float curve = -0.4f;
        int smooth = 4;
        bool hasOffset = false;   // Bends twice.
    };
    static Component& MoveCurve(std::string_view layout, Component* parent, const Curve& way);

    // The player's own background. The old one stays until the new one is whole.
    static void WriteCustomBackground(
        std::shared_ptr<const Image> picture,
        std::function<void(bool success, std::string message)> done = nullptr);
};
