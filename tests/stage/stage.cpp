/*
 * Runs script lines against the game. Do() splits a line into words and looks the first up in a
 * shared map, in which commands from any source file enter themselves. The command then pushes
 * input, moves the clock or checks what is shown, and lets frames run where the game has to react.
 * Frames advance by 1/60 s of game time, whatever they really take. A check that fails throws
 * StageFailure, which passes through Do() to its caller.
 */
#include "tests/stage/stage.h"

#include <charconv>
#include <iostream>
#include <sstream>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/draw/label.h"
#include "engine/input/input.h"
#include "engine/store/preference_store.h"

namespace {

constexpr double kFrame = 1.0 / 60;

// Commands in other source files register while statics are set up, in no fixed order between
// files. A static inside the function exists from the first call on, whichever file makes it.
std::map<std::string, Stage::Command*>& Commands() {
    static std::map<std::string, Stage::Command*> commands;
    return commands;
}

float Number(const std::string& word) {
    float number = 0;
    // from_chars stops at the first character that doesn't fit, so the end is checked as well:
    // `12px` is refused rather than read as 12.
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    if (error != std::errc() || end != word.data() + word.size()) {
        throw StageFailure("expected a number, not '" + word + "'");
    }
    return number;
}

// Empty without a comma, which lets `tap` take the word as a node. `120,45` gives {120, 45}; a
// comma between anything but numbers throws.
std::optional<Vec2> Point(const std::string& word) {
    size_t comma = word.find(',');
    if (comma == std::string::npos) return std::nullopt;
    return Vec2{Number(word.substr(0, comma)), Number(word.substr(comma + 1))};
}

// A name at any depth or a path; of several the one that is shown.
Component* Search(Component& from, std::string_view path) {
    // Looks for the first part of the path, then for the rest below the match, at any depth again:
    // `panel/title` also finds a title several levels below panel.
    std::string_view name = path.substr(0, path.find('/'));
    Component* hidden = nullptr;
    for (Component* child : from.Children()) {
        Component* found = nullptr;
        if (child->name == name) {
            found =
                name.size() == path.size() ? child : Search(*child, path.substr(name.size() + 1));
        }
        if (!found) found = Search(*child, path);
        // A shown match ends the search. A hidden one is kept while others are tried, so that
        // Shown() can tell hidden from missing.
        if (found && found->Active()) return found;
        if (found) hidden = found;
    }
    return hidden;
}

Component* Search(std::string_view path) {
    return Search(World::Current()->Root(), path);
}

// Do() has split the line at white space, so the words come back with single spaces, however many
// the script had.
std::string Rest(const Stage::Words& words, size_t from) {
    std::string text;
    for (size_t i = from; i < words.size(); ++i)
        text += (i > from ? " " : "") + words[i];
    return text;
}

// The position is the middle in pixels, as `tap` takes it, while the size is the component's own,
// not converted. `(hidden)` marks a component that is switched off itself; those below it aren't
// marked for that.
void PrintTree(Component& component, int depth) {
    Vec2 at = Screen::ToPixels(component.WorldArea().Middle());
    Vec2 size = component.Size();
    std::cout << std::string(depth * 2, ' ') << component.Class().name << ' ' << component.name
              << (component.ActiveSelf() ? "" : " (hidden)") << "  " << static_cast<int>(at.x)
              << ',' << static_cast<int>(at.y) << "  " << size.x << " x " << size.y;
    if (auto* label = dynamic_cast<Label*>(&component))
        std::cout << "  '" << label->ShownText() << "'";
    std::cout << '\n';
    for (Component* child : component.Children())
        PrintTree(*child, depth + 1);
}

Component& Shown(const std::string& node) {
    Component* found = Search(node);
    if (!found) throw StageFailure("there is no '" + node + "'");
    if (!found->Active()) throw StageFailure("'" + node + "' is hidden");
    return *found;
}

// Compares three bytes of a pixel: 100 and 108 are alike, 100 and 109 aren't. The bytes are taken
// as ints, so a difference can go below zero.
bool AreAlike(const uint8_t* one, const uint8_t* other) {
    constexpr int kMost = 8;   // Of 255.
    return std::equal(one, one + 3, other, [](int a, int b) { return std::abs(a - b) <= kMost; });
}

// An edge right between two pixels may be drawn on either.
bool Shows(const Image& image, int x, int y, const uint8_t* pixel) {
    if (AreAlike(image.At(x, y), pixel)) return true;
    for (int row = std::max(0, y - 1); row <= std::min(image.height - 1, y + 1); ++row) {
        for (int column = std::max(0, x - 1); column <= std::min(image.width - 1, x + 1); ++column)
            if (AreAlike(image.At(column, row), pixel)) return true;
    }
    return false;
}

void Compare(const Image& shown, const Image& whole) {
    constexpr int kMost = 50;   // Pixels: where thin lines end.
    int missing = 0;
    // Counts pixels of the whole picture that the window has neither there nor right beside it.
    // The same coordinates are used in both, so the pictures must be of one size.
    for (int y = 0; y < whole.height; ++y) {
        for (int x = 0; x < whole.width; ++x)
            missing += !Shows(shown, x, y, whole.At(x, y));
    }
    if (missing <= kMost) return;
    // The process id keeps stages that run at once from writing over each other's pictures.
    const std::string pictures =
        (std::filesystem::temp_directory_path() / Join("trelvan-stage-", getpid())).string();
    shown.Save(pictures + "-window.png");
    whole.Save(pictures + "-whole.png");
    throw StageFailure(Join("the window lacks ", missing, " pixels: compare ", pictures,
                            "-window.png and -whole.png"));
}

const StageCommand kCommands[] = {
    {"wait", "SECONDS", [](Stage& stage, const auto& words) { stage.Wait(Number(words.at(1))); }},
    {"frames", "N",
     [](Stage& stage, const auto& words) { stage.Frames(static_cast<int>(Number(words.at(1)))); }},
    {"clock", "HOURS: the device's clock is set, forward or back",
     [](Stage& stage, const auto& words) {
         Clock::SetNow(Clock::Now().AddHours(Number(words.at(1))));
         stage.Frames(1);
     }},
    {"travel", "HOURS: to another time zone, eastwards or back",
     [](Stage& stage, const auto& words) {
         Clock::Travel(Number(words.at(1)));
         stage.Frames(1);
     }},
    {"tap", "NODE, or X,Y",
     [](Stage& stage, const auto& words) {
         // The comma decides. A pixel is touched whatever lies there, while a node goes through
         // Tap(), which first checks that it can be reached. A node's name may contain spaces.
         if (auto point = Point(words.at(1))) {
             stage.Touch({*point});
         } else {
             stage.Tap(Rest(words, 1));
         }
     }},
    {"drag", "X,Y X,Y ...",
     [](Stage& stage, const auto& words) {
         // All points are read before the first touch, so a bad one fails with no finger left
         // down.
         std::vector<Vec2> path;
         for (size_t i = 1; i < words.size(); ++i) {
             auto point = Point(words[i]);
             if (!point) throw StageFailure("expected X,Y, not '" + words[i] + "'");
             path.push_back(*point);
         }
         stage.Touch(path);
     }},
    {"size", "WxH [LEFT,TOP,RIGHT,BOTTOM]: the window changes, with these edges",
     [](Stage& stage, const auto& words) {
         const size_t cross = words.at(1).find('x');
         if (cross == std::string::npos) throw StageFailure("expected WxH, not '" + words[1] + "'");
         Sides edges;
         if (words.size() > 2 && std::sscanf(words[2].c_str(), "%f,%f,%f,%f", &edges.left,
                                             &edges.top, &edges.right, &edges.bottom) != 4)
             throw StageFailure("expected LEFT,TOP,RIGHT,BOTTOM, not '" + words[2] + "'");
         Screen::Set({Number(words[1].substr(0, cross)), Number(words[1].substr(cross + 1))}, 0,
                     edges);
         stage.Frames(1);
     }},
    {"type", "TEXT",
     [](Stage& stage, const auto& words) {
         InputEvent event{.kind = InputEvent::Kind::Text};
         event.text = Rest(words, 1);
         Input::Push(event);
         stage.Frames(1);
     }},
    {"drop", "FILE: onto the window",
     [](Stage& stage, const auto& words) {
         Program::onDrop(Rest(words, 1));
         stage.Frames(2);
     }},
    {"back", "",
     [](Stage& stage, const auto&) {
         Input::Push({.kind = InputEvent::Kind::Back});
         stage.Frames(2);
     }},
    {"expect", "NODE TEXT: the whole text; `...` at its end stands for any rest",
     [](Stage&, const auto& words) {
         Component& node = Shown(words.at(1));
         // The first label found is the one compared; further ones are passed over.
         auto labels = node.template GetInChildren<Label>();
         if (labels.empty()) throw StageFailure("'" + words[1] + "' has no text");
         std::string text = labels.front()->ShownText(), expected = Rest(words, 2);
         const bool isWhole = !expected.ends_with("...");
         // `Level...` loses its last three characters and so matches `Level 12`; a lone `...`
         // matches any text.
         if (isWhole ? text != expected
                     : !text.starts_with(expected.substr(0, expected.size() - 3))) {
             throw StageFailure("expected '" + expected + "' in '" + words[1] + "', found '" +
                                text + "'");
         }
     }},
    {"shown", "NODE", [](Stage&, const auto& words) { Shown(words.at(1)); }},
    {"until", "NODE SECONDS: no longer until it can be touched",
     [](Stage& stage, const auto& words) {
         const float most = Number(words.at(2));
         int frames = 0;
         // Looks before it runs a frame, so a node that is open already takes 0 s. `reason` keeps
         // its first text while no node is found; after that IsOpenToTouch() is given it to fill.
         for (std::string reason = "there is none";; ++frames) {
             const Component* node = Search(words.at(1));
             if (node && Input::IsOpenToTouch(*node, &reason)) break;
             if (static_cast<float>(frames * kFrame) > most)
                 throw StageFailure("'" + words[1] + "' can't be touched yet: " + reason);
             stage.Frames(1);
         }
         std::cout << words[1] << " after " << static_cast<float>(frames * kFrame) << " s\n";
     }},
    {"hidden", "NODE",
     [](Stage&, const auto& words) {
         Component* found = Search(words.at(1));
         // A node that doesn't exist passes as well. As Search() prefers a shown match, passing
         // means that none of that name is shown.
         if (found && found->Active()) throw StageFailure("'" + words[1] + "' is shown");
     }},
    {"scene", "N",
     [](Stage&, const auto& words) {
         int expected = static_cast<int>(Number(words.at(1)));
         if (Scenes::Current() != expected) {
             throw StageFailure(Join("expected scene ", expected, ", found ", Scenes::Current()));
         }
     }},
    {"load", "N, or NAME",
     [](Stage& stage, const auto& words) {
         const std::string& scene = words.at(1);
         // A digit in front makes it a number, so a scene whose name starts with one can't be
         // loaded by name.
         if (std::isdigit(static_cast<unsigned char>(scene[0]))) {
             Scenes::Load(static_cast<int>(Number(scene)));
         } else {
             Scenes::Load(scene);
         }
         if (!Scenes::Loading()) throw StageFailure("there is no scene '" + scene + "'");
         stage.Frames(2);
     }},
    {"get", "KEY",
     [](Stage&, const auto& words) {
         std::cout << words.at(1) << " = " << CPlayerPrefs::GetString(words[1], "(none)") << '\n';
     }},
    {"seed", "N", [](Stage&, const auto& words) { Random::Seed(std::stoi(words.at(1))); }},
    {"set", "KEY VALUE",
     [](Stage&, const auto& words) { CPlayerPrefs::SetString(words.at(1), Rest(words, 2)); }},
    {"draws", "N: only each Nth frame, in a window",
     [](Stage& stage, const auto& words) { stage.drawsEach = std::stoi(words.at(1)); }},
    {"shot", "FILE.png",
     [](Stage& stage, const auto& words) {
         if (!stage.Look().Save(words.at(1)))
             throw StageFailure("'" + words[1] + "' could not be written");
     }},
    {"tree", "[NODE]",
     [](Stage&, const auto& words) {
         PrintTree(words.size() > 1 ? Shown(words[1]) : World::Current()->Root(), 0);
     }},
    {"crash", "",
     [](Stage&, const auto&) {
         CPlayerPrefs::SaveAndWait();   // Made-up time outruns the disk.
         // Ends the process without destructors or exit handlers, so nothing after the save above
         // gets a chance to tidy up.
         std::_Exit(0);
     }},
};

}   // namespace

Stage::Command::Command(std::string name, std::string usage,
                        std::function<void(Stage&, const Words&)> run)
    : name(std::move(name)), usage(std::move(usage)), run(std::move(run)) {
    // The parameter has been moved from, hence `this->name`. The map keeps the address, so a
    // command must stay where it is, as statics do. A second one of the same name takes the first
    // one's place.
    Commands()[this->name] = this;
}

bool Stage::Do(const std::string& line) {
    std::istringstream stream(line);
    Words words;
    for (std::string word; stream >> word;)
        words.push_back(word);
    if (words.empty() || words[0][0] == '#') return true;
    if (words[0] == "quit") return false;
    if (words[0] == "pause") {
        Input::Push({.kind = InputEvent::Kind::Cancel});   // As the window does.
        // The time away passes between Pause() and Resume(), without frames, and the game meets it
        // in the single frame after.
        program_.Pause();
        Clock::Away(Number(words.at(1)));
        program_.Resume();
        Frames(1);
        return true;
    }
    auto command = Commands().find(words[0]);
    if (command == Commands().end()) {
        // These two are handled above and aren't in the map, so they are listed by hand.
        std::string known = "\n    quit\n    pause SECONDS";
        for (const auto& [name, other] : Commands())
            known += "\n    " + name + ' ' + other->usage;
        throw StageFailure("there is no command '" + words[0] + "'; there are" + known);
    }
    // A missing word makes at() throw out_of_range and a bad number makes stoi throw
    // invalid_argument: both are logic errors and turn into the usage text. StageFailure is a
    // runtime_error and passes through with its own message.
    try {
        command->second->run(*this, words);
    } catch (const std::logic_error&) {   // A word is missing, or is no number.
        throw StageFailure("usage: " + words[0] + " " + command->second->usage);
    }
    return true;
}

void Stage::Frames(int count) {
    for (int i = 0; i < count; ++i) {
        program_.Frame(kFrame);
        // Spares the drawing, not the frame: with drawsEach at 3, frames 3, 6 and 9 are drawn and
        // those between still run.
        if (Program::Options().window && Clock::Frame() % drawsEach == 0) program_.Draw();
        program_.EndFrame();
    }
}

void Stage::Wait(float seconds) {
    // Rounded, since 0.7f is a little less than 0.7: cutting off would give 41 frames instead of
    // 42.
    Frames(static_cast<int>(std::lround(seconds / kFrame)));
}

Component& Stage::Find(const std::string& node) {
    return Shown(node);
}

void Stage::Tap(const std::string& node) {
    Component& target = Shown(node);
    std::string reason;
    // Checked first, because a touch goes to a point on the screen and whatever lies on top there
    // would get it.
    if (!Input::IsOpenToTouch(target, &reason)) {
        throw StageFailure("'" + node + "' can't be tapped: " + reason);
    }
    Touch({Screen::ToPixels(target.WorldArea().Middle())});
}

void Stage::Touch(const std::vector<Vec2>& path) {
    using Kind = InputEvent::Kind;
    // Each point gets a frame of its own, so the game sees the finger travel. It goes up where it
    // was last: a path of two points takes 2 frames and 2 more after the release.
    for (size_t i = 0; i < path.size(); ++i) {
        Input::Push(
            {.kind = i == 0 ? Kind::Down : Kind::Move, .position = Screen::FromPixels(path[i])});
        Frames(1);
    }
    Input::Push({.kind = Kind::Up, .position = Screen::FromPixels(path.back())});
    Frames(2);
}

Image Stage::Look() {
    // Done step by step instead of by Frames(1), because the pictures are taken before EndFrame()
    // and the window is drawn whatever drawsEach says.
    program_.Frame(kFrame);
    if (Program::Options().window) program_.Draw();
    const Image shown = program_.WindowPicture(), whole = program_.Picture();
    program_.EndFrame();
    // Without a picture of the window there is nothing to compare, and the whole drawing is the
    // answer.
    if (shown.Empty()) return whole;
    Compare(shown, whole);
    return shown;
}
