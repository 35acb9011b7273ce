/*
 * Turns the layout tree of an `.anim` file into clips: a node becomes a clip, its properties the
 * settings and events, and its children the tracks with their keys. Mistakes are reported with
 * file and line, and reading goes on without the part that didn't fit. The files are read together
 * at the first request and kept until the program ends, which is why animators can hold plain
 * pointers to clips. The animator relies on what is ensured here: tracks have at least one key,
 * and their times never fall.
 */
#include "engine/anim/clips.h"

#include "engine/core/enum_names.h"
#include "engine/core/layout_file.h"
#include "engine/core/member.h"

namespace {

struct Property {
    std::string_view name;
    Tweened kind;
    int numbers;
};
// These names blend as built-in properties of a component. Another name is taken for a member of
// its class and set through text.
constexpr Property kProperties[] = {
    {"offset", Tweened::Position, 2},   {"scale", Tweened::Scale, 2},
    {"rotation", Tweened::Rotation, 1}, {"size", Tweened::Size, 2},
    {"color", Tweened::Color, 4},       {"alpha", Tweened::Alpha, 1},
};

bool ReadValues(const LayoutValue& value, Tweened kind, Values& out) {
    Vec2 pair;
    Color color;
    switch (kind) {
        case Tweened::Color:
            if (!ReadValue(value, color)) return false;
            out = {color.r, color.g, color.b, color.a};
            return true;
        case Tweened::Rotation:
        case Tweened::Alpha:
            // Single numbers go into the first place; the others keep what the caller had there,
            // which is zero for a new key.
            return ReadValue(value, out[0]);
        default:
            if (!ReadValue(value, pair)) return false;
            out = {pair.x, pair.y};
            return true;
    }
}

// How many numbers a text consists of; 0 when it holds anything else.
int ReadNumbers(const LayoutValue& value, Values& out) {
    auto words = value.Words();
    // More words than there is room for make it plain text, just as a word that isn't a number
    // does.
    if (words.size() > out.size()) return 0;
    for (size_t i = 0; i < words.size(); ++i) {
        if (!ReadValue({words[i]}, out[i])) return 0;
    }
    return static_cast<int>(words.size());
}

std::vector<std::string_view> Split(std::string_view text, char mark) {
    std::vector<std::string_view> parts;
    while (true) {
        // Gives at least one part, even for an empty text. A comma at the end adds an empty part,
        // which ReadTrack then refuses for its lack of words. The parts point into the text and
        // mustn't outlive it.
        size_t end = text.find(mark);
        parts.push_back(text.substr(0, end));
        if (end == std::string_view::npos) return parts;
        text.remove_prefix(end + 1);
    }
}

// Keeps a reference to the file's name, so that string has to outlive the reader.
class Reader {
public:
    explicit Reader(const std::string& file) : file_(file) {}

    Clip ReadClip(const LayoutNode& node) {
        // The node's type serves as name and trigger alike, until a `trigger` property replaces
        // the latter.
        Clip clip{.name = node.type, .trigger = node.type};
        float last = 0;
        // Below 0 means that no usable length was given, which keeps it apart from a length of 0.
        // A refused negative length ends up the same way.
        float length = -1;
        for (const auto& property : node.properties) {
            LayoutValue value{property.value};
            bool fits = true;
            if (property.key == "length") {
                fits = ReadValue(value, length) && length >= 0;
            } else if (property.key == "loops") {
                fits = ReadValue(value, clip.loops);
            } else if (property.key == "stays") {
                fits = ReadValue(value, clip.stays);
            } else if (property.key == "trigger") {
                clip.trigger = property.value;
            } else if (property.key == "next") {
                clip.next = property.value;
            } else if (property.key == "event") {
                fits = ReadEvent(property, clip);
            } else {
                Complain(property.line,
                         Join("a clip has no '", property.key, "'",
                              DidYouMean(property.key, {"length", "loops", "stays", "trigger",
                                                        "next", "event"})));
            }
            if (!fits) Refuse(property);
        }
        for (const LayoutNode& target : node.children) {
            for (const auto& property : target.properties) {
                // `optional` describes the target itself and moves nothing; ReadTrack looks it up
                // for each track.
                if (property.key != "optional") ReadTrack(target, property, clip);
            }
        }
        for (const ClipTrack& track : clip.tracks)
            last = std::max(last, track.keys.back().time);
        for (const ClipEvent& event : clip.events)
            last = std::max(last, event.time);
        // Without a length the clip lasts until its last key or event: keys up to 0.3 and an event
        // at 0.5 give 0.5. A given length wins even when it is shorter, but is reported.
        clip.length = length < 0 ? last : length;
        if (last > clip.length)
            Complain(node.line, Join("'", clip.name, "' ends before its last key"));
        return clip;
    }

private:
    bool ReadEvent(const LayoutNode::Property& property, Clip& clip) {
        auto words = LayoutValue{property.value}.Words();
        ClipEvent event{.line = property.line};
        if (words.size() < 2 || !ReadValue({words[0]}, event.time)) return false;
        // `0.5 Door.Open fast` calls Open on Door with `fast` at half a second. Without a dot the
        // target stays empty, and the animator searches outwards for the function.
        size_t dot = words[1].find('.');
        if (dot != std::string_view::npos) event.target = words[1].substr(0, dot);
        event.function = words[1].substr(dot == std::string_view::npos ? 0 : dot + 1);
        // Cut from the raw value, so blanks within the argument survive. The distance is counted
        // from the first word, so the value has to begin with it: in `0.5 Say hello` the argument
        // starts at 8.
        if (words.size() > 2)
            event.argument = property.value.substr(words[2].data() - words[0].data());
        clip.events.push_back(std::move(event));
        return true;
    }

    // `scale: 0 0.8, 0.3 1 OutBack`: times with values, and how each is reached.
    void ReadTrack(const LayoutNode& target, const LayoutNode::Property& property, Clip& clip) {
        ClipTrack track{.target = target.type,
                        .property = property.key,
                        .optional = target.Find("optional") != nullptr,
                        .line = property.line};
        auto known = std::ranges::find(kProperties, property.key, &Property::name);
        if (known != std::end(kProperties)) {
            track.kind = known->kind;
            track.numbers = known->numbers;
        }
        for (std::string_view part : Split(property.value, ',')) {
            auto words = LayoutValue{part}.Words();
            ClipKey key;
            // Equal times are allowed and make a jump; a time that goes back is refused, since
            // playing stops its search at the first later key.
            bool fits = words.size() >= 2 && ReadValue({words[0]}, key.time) && key.time >= 0 &&
                        (track.keys.empty() || key.time >= track.keys.back().time);
            if (fits) {
                // Only a third or later word can be the ease, so a lone value that happens to be
                // called like one stays a value. `0.3 1 OutBack` leaves `1`.
                if (words.size() > 2 && ReadValue({words.back()}, key.ease)) words.pop_back();
                const char* begin = words[1].data();
                key.text.assign(begin, words.back().data() + words.back().size());
                if (track.kind) {
                    fits = ReadValues({key.text}, *track.kind, key.values);
                } else {
                    int numbers = ReadNumbers({key.text}, key.values);
                    // One value that isn't numeric brings this to 0, and the entire track then
                    // steps from text to text.
                    track.numbers = track.keys.empty() ? numbers : std::min(numbers, track.numbers);
                }
            }
            // One bad key drops the whole track, as it is added to the clip only at the end.
            if (!fits) return Refuse(property);
            track.keys.push_back(std::move(key));
        }
        // A built-in property can begin from its present value, but a member's is not read, so its
        // first key has to supply it.
        if (!track.kind && track.keys.front().time > 0) {
            Complain(property.line, Join("'", property.key, "' needs a value at 0"));
            return;
        }
        clip.tracks.push_back(std::move(track));
    }

    void Refuse(const LayoutNode::Property& property) {
        Complain(property.line, Join("'", property.value, "' doesn't fit ", property.key));
    }
    void Complain(int line, const std::string& what) { ReportMistake(file_, line, what); }

    const std::string& file_;
};

const std::map<std::string, Clips, std::less<>>& AllFiles() {
    static const auto all = [] {
        std::map<std::string, Clips, std::less<>> clips;
        for (auto& [name, file] : ReadLayoutFiles(".anim")) {
            // Compared with the count afterwards, this shows whether this very file had mistakes,
            // whatever earlier ones had. If so, and there is something built to turn to, the clips
            // are read again from that.
            const size_t known = CountMistakes();
            Clips read = Clips::From(file.root, file.path);
            if (CountMistakes() > known && file.built) {
                file.UseBuilt();
                read = Clips::From(file.root, file.path);
            }
            clips.emplace(name, std::move(read));
        }
        return clips;
    }();
    return all;
}

}   // namespace

const Clip* Clips::Find(std::string_view name) const {
    // Of several clips with the same name the first is found. The pointer holds as long as `all`
    // isn't changed.
    auto found = std::ranges::find(all, name, &Clip::name);
    return found == all.end() ? nullptr : &*found;
}

const Clips* Clips::Named(std::string_view name) {
    auto found = AllFiles().find(name);
    if (found != AllFiles().end()) return &found->second;
    ReportMistake(Join(name, ".anim"), 0, "there is no such file" + DidYouMean(name, AllNames()));
    return nullptr;
}

std::vector<std::string> Clips::AllNames() {
    std::vector<std::string> names;
    for (const auto& [name, clips] : AllFiles())
        names.push_back(name);
    return names;
}

Clips Clips::From(const LayoutNode& root, const std::string& file) {
    Clips clips{.file = file};
    for (const auto& property : root.properties) {
        if (property.key == "idle") {
            clips.idle = property.value;
        } else {
            ReportMistake(file, property.line, Join("clips have no '", property.key, "'"));
        }
    }
    for (const LayoutNode& node : root.children)
        clips.all.push_back(Reader(file).ReadClip(node));
    // Waits until the clips are all read, because `next` may name one further down. The idle state
    // needs no clip of its own, so naming it is no mistake.
    for (const Clip& clip : clips.all) {
        if (!clip.next.empty() && clip.next != clips.idle && !clips.Find(clip.next)) {
            ReportMistake(file, root.line, Join("there is no clip '", clip.next, "'"));
        }
    }
    return clips;
}
