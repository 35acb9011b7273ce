/*
 * Turns parsed layout files into trees of components and answers look-ups about them. Everything
 * reads one map of files, filled on first use and replaced as a whole by a rescan. A builder works
 * on one file: it makes the root, furnishes it from the layout it extends and then from its own
 * nodes, going through behaviours, properties and children in that order. Names and handlers are
 * looked up from the innermost component out to the root. A mistake in a file whose earlier
 * content is at hand drops the tree and builds again from that content.
 */
#include "engine/core/layout.h"

#include <filesystem>

#include "engine/core/layout_file.h"
#include "engine/core/member.h"
#include "engine/core/place.h"
#include "engine/core/world.h"

namespace {

using File = LayoutFile;

LayoutFiles& Files() {
    // Read at the first call, so the resources' root and the copies from `KeepLayoutCopies` must
    // be in place before anything asks for a layout. Pointers into the map hold until `Rescan`
    // assigns a new one.
    static auto files = ReadLayoutFiles(".ui");
    return files;
}

File* FindFile(std::string_view name) {
    // "game/level_flow/win_dialog.ui" is the same as "win_dialog".
    if (size_t slash = name.rfind('/'); slash != std::string_view::npos)
        name.remove_prefix(slash + 1);
    if (name.ends_with(".ui")) name.remove_suffix(3);
    auto found = Files().find(name);
    return found == Files().end() ? nullptr : &found->second;
}

// `SetText` is the property `text`.
std::string PropertyOf(std::string_view member) {
    // A bare `Set` stays as it is, because no letter would be left to put in lower case.
    if (!member.starts_with("Set") || member.size() < 4) return std::string(member);
    std::string property(member.substr(3));
    property[0] = static_cast<char>(std::tolower(static_cast<unsigned char>(property[0])));
    return property;
}

// The point of a box that a word such as `topLeft` means.
std::optional<Vec2> FractionNamed(std::string_view word) {
    Place place{};
    if (!ReadValue({word}, place)) return std::nullopt;
    return FractionOf(place);
}

bool ReadAt(std::string_view text, Component& component) {
    // The first word may name a place, and the rest is the distance from it. With a place alone
    // the distance is `0 0`. Without one the whole text is the distance from the middle: `30 -10`
    // gives anchor 0.5, 0.5 and position 30, -10.
    size_t blank = text.find(' ');
    const auto named = FractionNamed(text.substr(0, blank));
    if (named) text = blank == std::string_view::npos ? "0 0" : text.substr(blank + 1);
    Vec2 distance;
    if (!ReadValue({text}, distance)) return false;
    // Reached only when the distance fits, so a bad text changes nothing. A fraction of 1 is the
    // right or upper edge, where inwards is negative: at anchor 1, 1 a distance of `10 20` is
    // stored as -10, -20.
    component.anchor = named.value_or(Vec2{0.5f, 0.5f});
    // Distances count inwards from an edge, and to the right and up from a middle.
    component.position = {component.anchor.x == 1 ? -distance.x : distance.x,
                          component.anchor.y == 1 ? -distance.y : distance.y};
    return true;
}

bool ReadFill(std::string_view key, std::string_view text, Component& component) {
    if (key == "fill") {
        component.fill = Component::Fill::Both;
        return ReadValue({text}, component.margins);
    }
    // The pair belongs to one axis: `fillX: 10 20` sets left to 10 and right to 20, while top and
    // bottom keep what they had.
    Vec2 pair;
    if (!ReadValue({text}, pair)) return false;
    bool wide = key == "fillX";
    component.fill = wide ? Component::Fill::X : Component::Fill::Y;
    if (wide) {
        component.margins.left = pair.x;
        component.margins.right = pair.y;
    } else {
        component.margins.top = pair.x;
        component.margins.bottom = pair.y;
    }
    return true;
}

bool ReadLayer(const LayoutValue& value, Component& component) {
    auto words = value.Words();
    // Gathered aside and stored only when all words fit, so a bad second word leaves no
    // half-changed sorting. Without a second word the order keeps its default.
    Sorting sorting;
    if (words.empty() || words.size() > 2 || !ReadValue({words[0]}, sorting.layer)) return false;
    if (words.size() == 2 && !ReadValue({words[1]}, sorting.order)) return false;
    component.sorting = sorting;
    return true;
}

// Properties of every component that are no members of their own. None: another property.
std::optional<bool> SetCommon(std::string_view key, const std::string& value, Component& component,
                              bool& shown) {
    // True means stored, false means that the key is known but its value doesn't fit. A key added
    // here also belongs in the list in `Properties`, or misspellings of it get no suggestion.
    if (key == "at") return ReadAt(value, component);
    if (key == "size") return ReadValue({value}, component.size);
    if (key == "fill" || key == "fillX" || key == "fillY") return ReadFill(key, value, component);
    if (key == "layer") return ReadLayer({value}, component);
    if (key == "shown") return ReadValue({value}, shown);
    if (key == "pivot") {
        const auto named = FractionNamed(value);
        if (named) component.pivot = *named;
        return named || ReadValue({value}, component.pivot);
    }
    return std::nullopt;
}

void AddWords(const LayoutNode& node, std::set<std::string>& words) {
    // A hidden part is left out with all that is below it. For the others, a type that names a
    // class rather than a layout finds no file and is passed over.
    const auto* shown = node.Find("shown");
    if (shown && shown->value == "false") return;
    const auto* extends = node.Find("extends");
    for (const std::string& other : {node.type, extends ? extends->value : std::string()})
        if (const File* file = FindFile(other)) AddWords(file->root, words);
    for (const auto& property : node.properties)
        for (std::string_view word : LayoutValue{property.value}.Words())
            words.emplace(word);
    for (const LayoutNode& child : node.children)
        AddWords(child, words);
}

}   // namespace

// Makes the components of one file. Names and handlers of a file belong to what it holds itself;
// a layout copied into it is bound within its own file first.
class LayoutBuilder {
public:
    // A file that asks for what doesn't exist counts as it was when the program was built.
    static std::unique_ptr<Component> Build(File& file) {
        // Each retry uses up one copy, since `UseBuilt` empties `built` and `Complain` marks only
        // files that still have one. So the recursion ends, at the latest when this file and the
        // one it extends have both gone back. `UseBuilt` also replaces the nodes that this builder
        // points to, so the builder must not be used after it.
        LayoutBuilder builder(file);
        auto root = builder.BuildRoot();
        if (!builder.mistaken_) return root;
        builder.mistaken_->UseBuilt();
        return Build(file);
    }

private:
    explicit LayoutBuilder(File& file) : file_(file), base_(Extended(file)) {}

    std::unique_ptr<Component> BuildRoot() {
        auto root = Make(file_.root);
        if (!root) return nullptr;
        if (file_.root.Find("scene")) root->fill = Component::Fill::Both;
        // The base comes first, so that this file's properties, set later, win. Meanwhile `from_`
        // makes messages name the base's file and lets `Replacing` find substitutes.
        if (base_) {
            from_ = base_;
            Furnish(base_->root, *root);
            from_ = &file_;
        }
        Furnish(file_.root, *root);
        CheckNames();
        return root;
    }

    // The layout that this one begins with, less the class of its root.
    static File* Extended(const File& file) {
        // Runs while the members are still being initialised, before `from_` and `mistaken_` have
        // values, so it has to report directly and not through `Complain`. Without a base the
        // layout is built from its own nodes alone.
        const auto* extends = file.root.Find("extends");
        if (!extends) return nullptr;
        File* base = FindFile(extends->value);
        if (!base)
            ReportMistake(file.path, extends->line,
                          Join("there is no layout '", extends->value, "'"));
        return base;
    }

    // What takes the place of a part of the extended layout: a child of the same name.
    const LayoutNode* Replacing(const LayoutNode& part) const {
        // Only parts of the base can be replaced, however deep they lie in it, and only by direct
        // children of this file's root.
        if (from_ == &file_ || part.name.empty()) return nullptr;
        auto found = std::ranges::find(file_.root.children, part.name, &LayoutNode::name);
        return found == file_.root.children.end() ? nullptr : &*found;
    }

    std::unique_ptr<Component> Make(const LayoutNode& node) {
        // Shared by all builders, because each nested layout gets its own. It stops a layout that
        // holds itself: 21 may be nested below the outermost, and the next is refused.
        static int depth = 0;
        if (!node.type.empty() && std::islower(static_cast<unsigned char>(node.type[0]))) {
            File* other = FindFile(node.type);
            if (!other || depth > 20) {
                Complain(node.line, Join("there is no layout '", node.type, "'",
                                         DidYouMean(node.type, Layouts::All())));
                return nullptr;
            }
            ++depth;
            auto made = Build(*other);
            --depth;
            if (made && !node.name.empty()) made->name = node.name;
            return made;
        }
        const ClassInfo* info = ClassInfo::Named(node.type);
        if (!info || !info->make || !info->isComponent) {
            std::vector<std::string> known;
            for (std::string_view name : ClassInfo::AllNames())
                known.emplace_back(name);
            Complain(node.line,
                     Join("there is no component '", node.type, "'", DidYouMean(node.type, known)));
            return nullptr;
        }
        // The check of `isComponent` above is what makes this cast valid; `release` passes the
        // ownership on.
        std::unique_ptr<Component> made(static_cast<Component*>(World::Make(*info).release()));
        made->name = node.name;
        return made;
    }

    // Behaviours, properties and children; parents come before their children.
    void Furnish(const LayoutNode& node, Component& component) {
        // Behaviours have to exist before the properties are set, because `Set`, `Connect` and
        // `Bind` look for members in them too.
        for (const std::string& name : node.behaviours) {
            const ClassInfo* info = ClassInfo::Named(name);
            if (!info || !info->make || info->isComponent) {
                Complain(node.line, Join("there is no behaviour '", name, "'"));
                continue;
            }
            std::unique_ptr<Behaviour> made(static_cast<Behaviour*>(World::Make(*info).release()));
            made->owner_ = &component;
            component.behaviours_.push_back(std::move(made));
        }
        scope_.push_back(&component);
        for (const auto& property : node.properties)
            Set(property, component);
        for (const LayoutNode& child : node.children) {
            // A substitute takes the place of the part it replaces. If `title` is the base's
            // second child and this file has a `title` too, this file's node is built second and
            // remembered. When this file's own children follow, it is found in `replacing_` and
            // not built again.
            if (const LayoutNode* own = Replacing(child)) {
                File* base = std::exchange(from_, &file_);
                AddChild(*own, component);
                from_ = base;
                replacing_.push_back(own);
            } else if (std::ranges::find(replacing_, &child) == replacing_.end()) {
                AddChild(child, component);
            }
        }
        scope_.pop_back();
    }

    void AddChild(const LayoutNode& child, Component& component) {
        auto made = Make(child);
        if (!made) return;
        // Taken before the move, which leaves `made` empty. The child joins the tree before it is
        // furnished, so its own children are added to something that already has its parent.
        Component& added = *made;
        added.parent_ = &component;
        component.children_.push_back(std::move(made));
        Furnish(child, added);
        // By now `scope_` ends at the parent again, so the search doesn't begin with the component
        // itself.
        if (!child.name.empty()) Bind(child, added);
    }

    void Set(const LayoutNode::Property& property, Component& component) {
        const auto& [key, value, line] = property;
        if (scope_.size() == 1 && (key == "scene" || key == "service" || key == "extends"))
            return;   // Others look these up.
        bool shown = component.shown_;
        std::optional<bool> common = SetCommon(key, value, component, shown);
        component.shown_ = shown;
        bool fits = common.value_or(false);
        if (!common) {
            Object* target = &component;
            // The component is asked first, then its behaviours in order. The first that knows the
            // property ends the loop, which leaves `target` at the member's owner.
            const Member* member = component.Class().FindProperty(key);
            for (size_t i = 0; !member && i < component.behaviours_.size(); ++i) {
                target = component.behaviours_[i].get();
                member = target->Class().FindProperty(key);
            }
            if (!member || !(member->set || member->connect || member->bind)) {
                Complain(line, Join(component.Class().name, " has no '", key, "'",
                                    DidYouMean(key, Properties(component))));
                return;
            }
            if (member->set) {
                fits = member->set(*target, {value});
            } else if (member->connect) {
                fits = Connect(*member, *target, value, line);
            } else {
                // Searches from the root in the tree as built so far; a part that comes later in
                // the file isn't there yet.
                Component* other = scope_.front()->Find(value);
                fits = other && BindTo(*member, *target, *other);
            }
        }
        if (!fits) Complain(line, Join("'", value, "' doesn't fit ", key));
    }

    bool Connect(const Member& signal, Object& source, std::string_view handler, int line) {
        // `Buy 3` asks for the handler `Buy` with the constant `3`; without a blank the constant
        // is empty.
        size_t blank = handler.find(' ');
        std::string constant;
        if (blank != std::string_view::npos) constant = handler.substr(blank + 1);
        handler = handler.substr(0, blank);
        // Innermost first, and at each level the component before its behaviours. The first member
        // that can be called or set decides: if the connection fails there, outer ones aren't
        // tried and `Set` reports the misfit.
        for (size_t i = scope_.size(); i-- > 0;) {
            auto tryWith = [&](Object& listener) -> std::optional<bool> {
                const Member* member = listener.Class().Find(handler);
                if (!member || !(member->call || member->set)) return std::nullopt;
                return signal.connect(source, listener, *member, constant);
            };
            if (auto done = tryWith(*scope_[i])) return *done;
            for (const auto& behaviour : scope_[i]->behaviours_) {
                if (auto done = tryWith(*behaviour)) return *done;
            }
        }
        Complain(line, Join(scope_.front()->Class().name, " has no '", handler, "'",
                            DidYouMean(handler, Members(scope_.front()->Class(), false))));
        return true;   // Said already.
    }

    // Fills the member of that name of the nearest component around it that has one.
    void Bind(const LayoutNode& node, Component& component) {
        for (size_t i = scope_.size(); i-- > 0;) {
            std::vector<Object*> holders{scope_[i]};
            for (const auto& behaviour : scope_[i]->behaviours_)
                holders.push_back(behaviour.get());
            for (Object* holder : holders) {
                const Member* member = holder->Class().Find(node.name);
                if (!member || !(member->bind || member->bindMany)) continue;
                // Noted even if binding fails below, so that `CheckNames` counts the member as
                // taken and doesn't suggest it again.
                bound_.push_back(member);
                if (!BindTo(*member, *holder, component)) {
                    Complain(node.line, Join(holder->Class().name, " wants another class for '",
                                             node.name, "' than ", component.Class().name));
                }
                return;
            }
        }
        if (from_ == &file_) unbound_.push_back(&node);
    }

    static bool BindTo(const Member& member, Object& holder, Component& component) {
        // The component is offered first, then its behaviours, so a member can refer to a
        // behaviour through the name of the component that carries it.
        auto bind = member.bind ? member.bind : member.bindMany;
        if (bind(holder, component)) return true;
        for (const auto& behaviour : component.behaviours_) {
            if (bind(holder, *behaviour)) return true;
        }
        return false;
    }

    // A name that nobody asks for is fine, unless it looks like one that somebody does.
    void CheckNames() {
        const ClassInfo* root = ClassInfo::Named(file_.root.type);
        if (!root) return;
        for (const LayoutNode* node : unbound_) {
            for (const std::string& wanted : Members(*root, true)) {
                const Member* member = root->Find(wanted);
                bool taken = std::ranges::find(bound_, member) != bound_.end();
                // `slot1` and `slot2` count as different names, not as a slip.
                bool onlyNumber = Letters(wanted) == Letters(node->name);
                if (taken || onlyNumber || wanted.size() < 4) continue;
                // Wanted names of up to six letters allow one change, longer ones two: `titl` is
                // taken for `title`, and `priceLable` for `priceLabel`.
                if (Difference(wanted, node->name) > (wanted.size() > 6 ? 2 : 1)) continue;
                Complain(node->line, Join(root->name, " has no '", node->name, "' (did you mean '",
                                          wanted, "'?)"));
            }
        }
    }

    static std::string Letters(std::string_view name) {
        std::string letters(name);
        std::erase_if(letters, [](unsigned char c) { return std::isdigit(c); });
        return letters;
    }

    static std::vector<std::string> Members(const ClassInfo& info, bool references) {
        std::vector<std::string> names;
        // Walks up the base classes, so that inherited members are listed as well.
        for (const ClassInfo* at = &info; at; at = at->base) {
            for (const Member& member : at->Members()) {
                bool isReference = member.bind || member.bindMany;
                if (isReference == references) names.emplace_back(member.name);
            }
        }
        return names;
    }

    static std::vector<std::string> Properties(const Component& component) {
        std::vector<std::string> names{"at",    "size",  "fill",  "fillX",
                                       "fillY", "layer", "shown", "pivot"};
        auto add = [&names](const ClassInfo& info) {
            for (const std::string& name : Members(info, false))
                names.push_back(PropertyOf(name));
        };
        add(component.Class());
        for (const auto& behaviour : component.behaviours_)
            add(behaviour->Class());
        return names;
    }

    void Complain(int line, const std::string& what) {
        // Names the file being read, which may be the base. Only one that still has its earlier
        // content makes `Build` start again; otherwise what could be made is kept.
        ReportMistake(from_->path, line, what);
        if (from_->built) mistaken_ = from_;
    }

    File& file_;
    File* base_;
    File* from_ = &file_;                        // That is being read.
    File* mistaken_ = nullptr;                   // One that said something else before.
    std::vector<const LayoutNode*> replacing_;   // Children that already stand in the base's tree.
    std::vector<Component*> scope_;              // From the root to what is being furnished.
    std::vector<const Member*> bound_;
    std::vector<const LayoutNode*> unbound_;
};

Component* Layouts::Build(std::string_view name, Component& parent) {
    File* file = FindFile(name);
    if (!file) {
        ReportMistake(std::string(name), 0, "there is no such layout");
        return nullptr;
    }
    // The tree is complete before the parent gets it, so a failed build leaves the parent as it
    // was.
    auto root = LayoutBuilder::Build(*file);
    if (!root) return nullptr;
    if (root->name.empty()) root->name = std::filesystem::path(file->path).stem().string();
    return &World::Adopt(parent, std::move(root));
}

bool Layouts::Exists(std::string_view name) {
    return FindFile(name) != nullptr;
}

std::vector<std::pair<std::string, std::string>> Layouts::With(std::string_view property) {
    std::vector<std::pair<std::string, std::string>> found;
    // The map is ordered by name, so the result is sorted by layout and not by the property's
    // value.
    for (const auto& [name, file] : Files()) {
        if (const auto* own = file.root.Find(property)) found.emplace_back(own->value, name);
    }
    return found;
}

std::set<std::string> Layouts::Words(std::string_view name) {
    std::set<std::string> words;
    if (const File* file = FindFile(name)) AddWords(file->root, words);
    return words;
}

std::vector<std::string> Layouts::TakeMessages() {
    return TakeMistakes();
}

std::vector<std::string> Layouts::All() {
    std::vector<std::string> names;
    for (const auto& [name, file] : Files())
        names.push_back(name);
    return names;
}

void Layouts::Rescan() {
    // Files that had gone back to their built content are read and judged afresh.
    Files() = ReadLayoutFiles(".ui");
}
