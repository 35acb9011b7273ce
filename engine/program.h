#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>

#include "engine/core/date_time.h"
#include "engine/core/world.h"
#include "engine/draw/image.h"

struct SDL_Renderer;

struct ProgramOptions {
    std::filesystem::path data;   // The player's files.
    Vec2 pixels{720, 1280};
    Sides insets;             // Pixels at its edges that a phone keeps for itself.
    bool window = true;       // Without one it runs silently, on made-up time.
    bool rehearses = false;   // So it does in a window, too, which nobody touches.
    DateTime now = DateTime::Of(2026, 12, 22, 10);   // Made-up time begins then.
    uint64_t seed = 0;                               // 0 takes one from the device.
    bool offline = false;
    std::string language;          // Chosen already: "en", "fr", "de"; empty asks a new player.
    std::string link;              // Opened with the game.
    std::filesystem::path world;   // What all players of this machine share; empty: in memory.
    std::string server;            // Where they meet instead. The settings name it for players.

    bool IsForPlayers() const { return window && !rehearses; }
};

// The whole engine: starts its parts in the order in which they need one another, runs frames, and
// ends so that nothing is lost. The game joins in by `onStart`.
class Program {
public:
    // Before anything else: keeps the player's folder to this run. When another one has it, that
    // one opens our link.
    enum class Claimed { Yes, LinkHandedOver, No };
    static Claimed Claim(const ProgramOptions& options);

    explicit Program(const ProgramOptions& options);
    ~Program();

    // Reads what the player did, and runs one frame of logic.
    void Frame(double realSeconds);
    void Draw();
    void EndFrame();

    void Pause();
    void Resume();

    // In a window: frames until it is closed.
    void Run();

    void TakeLink();   // From a later start, if there is one.

    Image Picture() const;                      // The whole screen as it is now, drawn anew.
    Image WindowPicture() const;                // What the window shows; empty without one.
    static inline Program* current = nullptr;   // While one runs.
    static inline float speed = 1;              // Of game time, for testers.

    static const ProgramOptions& Options();
    static void Quit();       // Ends `Run` after this frame.
    static bool Quitting();   // Told apart from a pause that the player returns from.

    // A link that was opened while the game runs. The first one is in the options.
    static inline Signal<const std::string&> onLink;
    static inline Signal<const std::filesystem::path&> onDrop;   // A file, onto the window.
    // For the phone's own service: see `ProgramOptions::insets`.
    static inline std::function<Sides()> askInsets;
    static inline Signal<> onLowMemory;   // The system asks for some back.
    static inline Signal<> onStart;       // Everything stands; no scene has been loaded yet.
    static inline Signal<> onEnd;         // No scene is left: close your files.

private:
    void TakeEvents();   // What the window reports.
    void ComeForward();

    struct Parts;
    std::unique_ptr<Parts> parts_;
};
