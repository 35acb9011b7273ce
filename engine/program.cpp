/*
 * Starts the engine, drives its frames and ends it, with or without an SDL window. Claim comes
 * before the constructor and settles which run has the player's folder; a later start leaves its
 * link there as a small file, which Run looks for between frames. The constructor builds canvas
 * and world, then Run repeats events, logic, drawing and a rest until `quitting` is set.
 * Minimizing pauses the world through Hide, restoring resumes it. `options` and `quitting` belong
 * to the process, not to one Program, so each constructor sets them anew.
 */
#include "engine/program.h"

#include <SDL.h>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <atomic>
#include <csignal>

#include "engine/audio/audio.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/screen.h"
#include "engine/core/worker.h"
#include "engine/draw/canvas.h"
#include "engine/frame_pace.h"
#include "engine/input/input.h"
#include "engine/net/http.h"
#include "engine/store/files.h"
#include "engine/store/own_file.h"
#include "engine/store/preference_store.h"

namespace {

constexpr Log kLog{"Program"};
constexpr unsigned kNameOfCard = 0x1F01;   // To OpenGL, on PCs and phones.
constexpr double kFarewell = 5;            // Seconds that a run may take to end.
constexpr double kLookForLinks = 0.3;      // Seconds.

// In the player's folder: what a later start was asked to open.
constexpr std::string_view kLinkFile = "opened_link";
const OwnFile kLink{kLinkFile};

// Pictures are read into large blocks, which the C library would keep once they are free.
void GiveLargeBlocksBack() {
#ifdef __GLIBC__
    // From 1 MiB up a block gets a mapping of its own, which returns to the system when freed. A
    // picture of 720 by 1280 at four bytes a pixel takes 3,686,400 bytes, well above that. Setting
    // the threshold also stops glibc from raising it by itself.
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
#endif
}

ProgramOptions options;
std::atomic<bool> quitting = false;   // Also set by Ctrl-C.

// There the game fills the screen: no bar of the system above it, and a swipe from an edge has to
// be repeated before it leaves.
bool OnPhone() {
    const std::string_view platform = SDL_GetPlatform();
    return platform == "Android" || platform == "iOS";
}

// Seconds from an arbitrary start: only the difference between two calls means something.
double Now() {
    return static_cast<double>(SDL_GetPerformanceCounter()) /
           static_cast<double>(SDL_GetPerformanceFrequency());
}

}   // namespace

struct Program::Parts {
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    std::unique_ptr<Canvas> canvas;
    std::unique_ptr<World> world;
    FramePace pace;
    bool hidden = false;   // In the background.

    bool OpenWindow(Vec2 pixels) {
        SDL_SetHint(SDL_HINT_ORIENTATIONS, "Portrait PortraitUpsideDown");
        SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");   // Else each back gesture leaves.
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");    // Who falls asleep over it may.
        if (SDL_Init(SDL_INIT_VIDEO) != 0) {
            kLog.Error("there is no screen: ", SDL_GetError());
            return false;
        }
        // SDL's last resort. Who names it gets it.
        const std::string_view driver = SDL_GetCurrentVideoDriver();
        if (driver == "offscreen" && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
            kLog.Error("there is no screen");
            return false;
        }
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        // Where SDL can't tell the usable area, the wanted size stays, and the window gets 0.92 of
        // it.
        SDL_Rect free{0, 0, static_cast<int>(pixels.x), static_cast<int>(pixels.y)};
        SDL_GetDisplayUsableBounds(0, &free);
        // Shrinks but never enlarges. 720 by 1280 on a usable area of 1920 by 1040 gives the least
        // of 1, 0.7475 and 2.45, so a window of 538 by 956. A rehearsal keeps its exact pixels.
        float fits = options.IsForPlayers()
                         ? std::min({1.0f, 0.92f * free.h / pixels.y, 0.92f * free.w / pixels.x})
                         : 1;
        window =
            SDL_CreateWindow("Trelvan", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                             static_cast<int>(pixels.x * fits), static_cast<int>(pixels.y * fits),
                             SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                                 (OnPhone() ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0));
        if (!window || !OpenRenderer()) {
            kLog.Error("the window can't be opened: ", SDL_GetError());
            return false;
        }
        // A rehearsal goes the other way: Screen has its size already, and FollowScreen makes the
        // window match it.
        if (options.IsForPlayers()) MeasureWindow();
        return true;
    }

    // Where the screen is what somebody says, so is the window.
    void FollowScreen() {
        // Compared as whole numbers, since OpenWindow cuts fractions as well. Otherwise a width of
        // 720.5 would never match, and each Draw would build a new window.
        const Vec2 wanted = Screen::Pixels();
        int width = 0, height = 0;
        SDL_GetWindowSize(window, &width, &height);
        if (width == static_cast<int>(wanted.x) && height == static_cast<int>(wanted.y)) return;
        // Canvas and renderer belong to the old window, so they go before it does.
        CloseRenderer();
        SDL_DestroyWindow(std::exchange(window, nullptr));
        if (!OpenWindow(wanted)) std::abort();
    }

    // Also when the system took the graphics context away, as phones do in the background.
    bool OpenRenderer() {
        CloseRenderer();
        renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC);
        // Which card draws is known only once a renderer exists, so one is made, asked and perhaps
        // thrown away. The null left by the exchange leads into the software branch below, as a
        // failed creation does.
        if (renderer && IsImitated()) SDL_DestroyRenderer(std::exchange(renderer, nullptr));
        if (!renderer) {
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");   // Else it draws by a card, too.
            renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE);
        }
        if (!renderer) return false;
        canvas = std::make_unique<Canvas>(renderer);
        return true;
    }

    // Systems without a graphics card draw as one would, which takes three times as long as our own
    // way. Who names a renderer gets it.
    static bool IsImitated() {
        if (SDL_GetHint(SDL_HINT_RENDER_DRIVER)) return false;
        using GetString = const unsigned char* (*)(unsigned);
        const auto ask = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
        const auto* name = ask ? reinterpret_cast<const char*>(ask(kNameOfCard)) : nullptr;
        // No OpenGL, or no answer from it, counts as a real card: the renderer is kept.
        if (!name) return false;
        const std::string_view card = name;
        return std::ranges::any_of(
            std::array{"llvmpipe", "softpipe", "Software Rasterizer", "SwiftShader"},
            [card](const char* imitation) {
                // A part of the name is enough, as drivers add details such as versions to it.
                return card.find(imitation) != std::string_view::npos;
            });
    }

    // The canvas was made with this renderer and must go first. May be called when nothing is
    // open, as OpenRenderer does on its first run.
    void CloseRenderer() {
        canvas.reset();
        if (renderer) SDL_DestroyRenderer(std::exchange(renderer, nullptr));
    }

    void MeasureWindow() {
        int width = 0, height = 0;
        // The renderer's size is in real pixels; on a dense display the window's own size can be
        // smaller.
        SDL_GetRendererOutputSize(renderer, &width, &height);
        float dpi = 0;
        SDL_GetDisplayDPI(std::max(0, SDL_GetWindowDisplayIndex(window)), &dpi, nullptr, nullptr);
        // An empty output leaves Screen at its last size.
        if (width > 0 && height > 0) {
            Screen::Set({static_cast<float>(width), static_cast<float>(height)}, dpi,
                        askInsets ? askInsets() : Sides{});
        }
        SDL_DisplayMode mode{};
        SDL_GetCurrentDisplayMode(std::max(0, SDL_GetWindowDisplayIndex(window)), &mode);
        pace.Begin(mode.refresh_rate);
    }

    // Both Watch and TakeEvents report the same minimizing; the flag lets only the first of them
    // pause.
    void Hide() {
        if (!std::exchange(hidden, true)) current->Pause();
    }

    // An event as it happens: iOS may let nothing run between this one and the game's end.
    static int Watch(void* parts, SDL_Event* event) {
        if (event->type == SDL_WINDOWEVENT && event->window.event == SDL_WINDOWEVENT_MINIMIZED)
            static_cast<Parts*>(parts)->Hide();
        // SDL ignores what a watch returns, so the event still reaches the queue and TakeEvents.
        return 0;
    }

    ~Parts() {
        // The watch holds a bare pointer to these parts and calls into the world, so it ends
        // before either goes. Without a window it was never added, and this does nothing.
        SDL_DelEventWatch(Watch, this);
        world.reset();
        CloseRenderer();
        if (window) SDL_DestroyWindow(window);
    }
};

// Runs before the constructor has filled the file's own `options`, which the parameter hides here.
Program::Claimed Program::Claim(const ProgramOptions& options) {
    if (Files::Claim(options.data, 0)) return Claimed::Yes;
    const std::filesystem::path note = options.data / kLinkFile;
    if (!options.link.empty()) Files::Write(note, options.link);
    // Up to 17 rounds, from 0 to 4.8 seconds, each waiting about 0.3 seconds inside Files::Claim.
    // The running game deletes the note when it takes the link, so a missing note means that it
    // was handed over.
    for (double waited = 0; waited < kFarewell; waited += kLookForLinks) {
        if (Files::Claim(options.data, kLookForLinks)) {   // It was about to end.
            Files::Delete(note);
            return Claimed::Yes;
        }
        if (!options.link.empty() && !Files::Exists(note)) return Claimed::LinkHandedOver;
    }
    Files::Delete(note);
    return Claimed::No;
}

Program::Program(const ProgramOptions& wanted) : parts_(std::make_unique<Parts>()) {
    GiveLargeBlocksBack();
    current = this;
    options = wanted;
    quitting = false;
    if (options.IsForPlayers()) {
        Clock::Reset();
    } else {
        Clock::SetVirtual(options.now);
        // No window is measured for such a run, so the size comes from the options, with a dpi of
        // 0.
        Screen::Set(options.pixels, 0, options.insets);
    }
    if (options.seed) {
        Random::Seed(options.seed);
    } else {
        Random::SeedFromDevice();
    }
    Http::offline = options.offline;
    Files::SetData(options.data);
    OwnFile::DeleteDrafts();
    CPlayerPrefs::Open();
    if (options.IsForPlayers()) Audio::Open();
    if (options.window && !parts_->OpenWindow(options.pixels)) {
        // Run then makes no frame, but the canvas and world below are still built, so the other
        // methods have something to work on.
        quitting = true;
        Screen::Set(options.pixels, 0, options.insets);
    }
    if (!parts_->canvas) parts_->canvas = std::make_unique<Canvas>();
    parts_->world = std::make_unique<World>();
    onStart();
    // Only now, as a minimizing calls Pause, which needs the world.
    if (parts_->window) SDL_AddEventWatch(Parts::Watch, parts_.get());
}

Program::~Program() {
    current = nullptr;
    speed = 1;
    // The world ends while preferences, audio and files are still open; the folder is let go last,
    // so that a waiting start can't claim it before all of them are done.
    parts_.reset();
    onEnd();
    CPlayerPrefs::Close();
    Audio::Close();
    Worker::Finish();
    options = {};
    Files::LetGo();   // Phones start the game again in the same process.
}

void Program::Frame(double realSeconds) {
    parts_->world->Frame(realSeconds * speed);
}

void Program::Draw() {
    if (options.rehearses) parts_->FollowScreen();
    parts_->canvas->DrawTree(parts_->world->Root());
}

void Program::EndFrame() {
    parts_->world->EndFrame();
}

void Program::Pause() {
    parts_->world->Pause();
    Audio::Rest();
    // Last, so that whatever the world changes in the preferences as it pauses is saved too.
    CPlayerPrefs::SaveAndWait();
}

void Program::Resume() {
    Audio::Wake();
    parts_->world->Resume();
}

void Program::TakeEvents() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        if (event.type == SDL_QUIT) quitting = true;
        if (event.type == SDL_APP_LOWMEMORY) onLowMemory();
        if (event.type == SDL_RENDER_DEVICE_RESET && !parts_->OpenRenderer()) {
            kLog.Error("the picture can't be brought back: ", SDL_GetError());
            quitting = true;
        }
        if (event.type == SDL_DROPFILE) {   // Links arrive like this, too.
            // Copied first, because SDL leaves it to the receiver to free the name.
            const std::string dropped = event.drop.file;
            SDL_free(event.drop.file);
            dropped.find("://") != std::string::npos ? onLink(dropped) : onDrop(dropped);
        }
        if (event.type == SDL_WINDOWEVENT) {
            Uint8 what = event.window.event;
            if (what == SDL_WINDOWEVENT_SIZE_CHANGED || what == SDL_WINDOWEVENT_DISPLAY_CHANGED ||
                what == SDL_WINDOWEVENT_EXPOSED) {
                parts_->MeasureWindow();
                parts_->canvas->ShowAgain();
            }
            // If a window is minimized, restored and minimized again before one poll, Watch pauses
            // only once. The restore below then resumes, and the second minimizing has to pause
            // here.
            if (what == SDL_WINDOWEVENT_MINIMIZED) parts_->Hide();   // Else it was restored since.
            if (what == SDL_WINDOWEVENT_RESTORED && std::exchange(parts_->hidden, false)) Resume();
        }
        Input::Push(event);
    }
}

void Program::TakeLink() {
    if (!Files::Exists(kLink)) return;
    const auto link = Files::Read(kLink);
    // Deleting the note is the answer that the later start waits for in Claim. The text is read
    // before that, and the window comes forward even if reading failed.
    Files::Delete(kLink);
    ComeForward();
    if (link) onLink(*link);
}

void Program::ComeForward() {
    if (!parts_->window) return;
    SDL_RestoreWindow(parts_->window);
    SDL_RaiseWindow(parts_->window);
}

void Program::Run() {
    // The handlers only set the flag; the loop finishes its frame and ends as it does for a closed
    // window, with the save in Pause.
    std::signal(SIGINT, [](int) { quitting = true; });
    std::signal(SIGTERM, [](int) { quitting = true; });
    double last = Now(), looked = last;
    while (!quitting) {
        TakeEvents();
        // Ahead of the check for `hidden`, so that a link also brings back a minimized window.
        if (Now() - looked > kLookForLinks) {
            looked = Now();
            TakeLink();
        }
        if (parts_->hidden) {
            SDL_Delay(50);
            // Keeps the time in the background out of the next frame's step.
            last = Now();
            continue;
        }
        double now = Now();
        Frame(now - last);
        last = now;
        Draw();
        EndFrame();
        // Rest is taken in seconds and cut to whole milliseconds: 0.0047 becomes 4.
        SDL_Delay(static_cast<Uint32>(parts_->pace.Rest(Now()) * 1000));
    }
    // A hidden game was paused by Hide already.
    if (!parts_->hidden) Pause();
}

Image Program::Picture() const {
    return Canvas::Shoot(parts_->world->Root());
}

Image Program::WindowPicture() const {
    return parts_->canvas->Presented();
}

// The reference outlives a Program, but its values return to the defaults when that one ends.
const ProgramOptions& Program::Options() {
    return options;
}
void Program::Quit() {
    quitting = true;
}
bool Program::Quitting() {
    return quitting;
}
