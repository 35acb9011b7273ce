/*
 * Keeps the tree of live components and takes its objects through creation, enabling, start,
 * frames and destruction, and swaps scenes. Adopt puts a component into the tree and wakes it;
 * what that enables waits in starts_ until RunStarts, which also enters it for frames and
 * arranging. Removal has two steps: Remove detaches at once, and Bury later makes the last calls
 * and deletes. Scenes::Load only notes a request, which EndFrame carries out after the logic of
 * the frame. The static functions work through `current`, so a World must exist before they are
 * used.
 */
#include "engine/core/world.h"

#include "engine/core/clock.h"
#include "engine/core/layout.h"
#include "engine/core/scenes.h"
#include "engine/core/scheduler.h"
#include "engine/core/screen.h"
#include "engine/core/worker.h"

namespace {

constexpr Log kLog{"Scenes"};

World* current = nullptr;

struct SceneRequest {
    int index = -1;
    std::string layout;
};
std::optional<SceneRequest> pending;
int liveIndex = -1;
Ref<Component> liveScene;
Ref<Component> persistent;

// Calls `step` for each child that is still there when its turn comes.
template <class Step>
void ForChildren(Component& parent, Step step) {
    for (Component* child : parent.Children()) {
        // An earlier step may have removed or moved this child. A removed one can still be asked,
        // since it lies in buried_ until Bury.
        if (child->Parent() == &parent && !child->Removed()) step(*child);
    }
}

// The whole subtree, parents first, also what is removed already or hidden.
template <class Step>
void ForAll(Component& subtree, Step step) {
    step(subtree);
    for (size_t i = 0; i < subtree.Behaviours().size(); ++i)
        step(*subtree.Behaviours()[i]);
    for (size_t i = 0; i < subtree.OwnedChildren().size(); ++i) {
        ForAll(*subtree.OwnedChildren()[i], step);
    }
}

std::optional<std::string> LayoutOfScene(int index) {
    // Compared as text, so a layout marked "03" is not found for 3.
    const std::string number = Join(index);
    for (const auto& [value, layout] : Layouts::With("scene")) {
        if (value == number) return layout;
    }
    return std::nullopt;
}

}   // namespace

World::World() {
    current = this;
    liveIndex = -1;
    pending.reset();
    root_.reset(static_cast<Component*>(Make(ClassOf<Component>()).release()));
    root_->name = "root";
    root_->size = Screen::Size();
    // The root never goes through Adopt, so its state is set by hand.
    root_->created_ = root_->enabled_ = root_->started_ = true;
    persistent = root_->Add<Component>("persistent");
    persistent->fill = Component::Fill::Both;
}

// The children are buried while root_ and current still stand, because an OnDestroy may remove
// more, and Remove puts that into current->buried_.
World::~World() {
    for (Component* child : root_->Children())
        Remove(*child);
    Bury();
    Scheduler::Clear();
    root_.reset();
    current = nullptr;
}

World* World::Current() {
    return current;
}
bool World::IsRoot(const Component& component) {
    return current && current->root_.get() == &component;
}

void World::Frame(double realSeconds) {
    if (Clock::IsVirtual()) Worker::WaitForAll();
    Clock::Step(realSeconds, !onlyLive_);
    root_->size = Screen::Size();
    Worker::RunPosted();
    onInput();
    // Starts what woke since the last run, so that OnStart comes before the first OnFrame. The
    // second run below takes in what frames and timers woke, before it is animated and arranged.
    RunStarts();
    RunFrames();
    if (!onlyLive_) {
        onBeforeWaits();
        Scheduler::RunFrame();
        RunStarts();
        onAnimate();
    }
    ArrangeAll();
}

void World::EndFrame() {
    Scheduler::RunEndOfFrame();
    Bury();
    LoadPendingScene();
    onFrameEnd();
}

void World::Pause() {
    TellActive(&Object::OnPause);
}
void World::Resume() {
    TellActive(&Object::OnResume);
}

void World::TellActive(void (Object::*function)()) {
    // Collected first, since a handler may change the tree. Whatever a handler removes leaves an
    // empty Ref and is passed over.
    std::vector<Ref<Object>> active;
    ForAll(*root_, [&](Object& object) {
        if (object.enabled_) active.push_back(object);
    });
    for (auto& object : active) {
        if (object) (object.Get()->*function)();
    }
}

std::unique_ptr<Object> World::Make(const ClassInfo& info) {
    std::unique_ptr<Object> object(info.make());
    object->class_ = &info;
    return object;
}

Component& World::Adopt(Component& parent, std::unique_ptr<Component> child) {
    Component& added = *child;
    added.parent_ = &parent;
    parent.children_.push_back(std::move(child));
    if (added.Active()) Wake(added);
    return added;
}

void World::Wake(Component& subtree) {
    // All of the subtree is created before any of it is enabled. An OnCreate may remove the
    // subtree itself; then the Ref is empty and enabling is left out.
    Ref<Component> top = subtree;
    current->Create(subtree);
    if (top) current->Enable(subtree);
}

// OnCreate and OnEnable may hide what they belong to: then its rest waits until it is shown.
void World::Create(Component& subtree) {
    if (!subtree.Active()) return;
    subtree.ForSelfAndBehaviours([](Object& object) {
        if (object.created_ || !object.Active()) return;
        // Set before the call, so that a Wake from within OnCreate doesn't create the object
        // twice.
        object.created_ = true;
        object.OnCreate();
    });
    ForChildren(subtree, [this](Component& child) { Create(child); });
}

void World::Enable(Component& subtree) {
    if (!subtree.Active()) return;
    subtree.ForSelfAndBehaviours([this](Object& object) {
        if (object.enabled_ || !object.created_ || !object.Active()) return;
        object.enabled_ = true;
        // An object hidden and shown again before its start is listed twice; RunStarts passes over
        // the second entry because started_ is set by then.
        if (!object.started_) starts_.push_back(object);
        object.OnEnable();
    });
    ForChildren(subtree, [this](Component& child) { Enable(child); });
}

void World::Sleep(Component& subtree) {
    subtree.ForSelfAndBehaviours([](Object& object) {
        if (!object.enabled_) return;
        object.enabled_ = false;
        Scheduler::StopWaits(object);
        object.OnDisable();
    });
    ForChildren(subtree, Sleep);
}

void World::Remove(Component& component) {
    if (component.Removed() || !component.parent_) return;
    // The whole subtree counts as removed at once, while OnDisable and OnDestroy wait for Bury.
    // Only its top moves to buried_; the rest stays owned by it.
    ForAll(component, [](Object& object) {
        object.removed_ = true;
        slots::Free(object.id_);
    });
    auto& siblings = component.parent_->children_;
    auto own = std::ranges::find(siblings, &component, &std::unique_ptr<Component>::get);
    current->buried_.push_back(std::move(*own));
    siblings.erase(own);
}

void World::Remove(Behaviour& behaviour) {
    if (behaviour.Removed()) return;
    behaviour.removed_ = true;
    slots::Free(behaviour.id_);
    auto& siblings = behaviour.owner_->behaviours_;
    auto own = std::ranges::find(siblings, &behaviour, &std::unique_ptr<Behaviour>::get);
    current->buried_.push_back(std::move(*own));
    siblings.erase(own);
}

void World::RunStarts() {
    // What a start activates is started right after it, in the same step.
    for (size_t i = 0; i < starts_.size(); ++i) {
        // A copy, because OnStart may wake others, and starts_ may then move its storage.
        Ref<Object> object = starts_[i];
        if (!object || object->started_ || !object->enabled_) continue;
        object->started_ = true;
        // Entered once for life, as started_ is never reset. While disabled, the object stays
        // listed and is skipped.
        if (object->Class().hasFrame) frames_.push_back(object);
        if (object->Class().hasArrange) arranged_.push_back(static_cast<Component*>(object.Get()));
        object->OnStart();
    }
    starts_.clear();
}

bool World::StandsStill(Object& object) const {
    if (!onlyLive_) return false;
    // Goes up from the owner, so everything at or below onlyLive_ keeps running.
    for (Component* component = &object.Owner(); component; component = component->Parent())
        if (onlyLive_ == component) return false;
    return true;
}

void World::RunFrames() {
    for (size_t i = 0, count = frames_.size(); i < count; ++i) {
        Object* object = frames_[i].Get();
        if (object && object->enabled_ && !StandsStill(*object)) object->OnFrame();
    }
    std::erase_if(frames_, [](const Ref<Object>& object) { return !object; });
}

void World::ArrangeAll() {
    std::erase_if(arranged_, [](const Ref<Component>& component) { return !component; });
    for (size_t i = 0; i < arranged_.size(); ++i) {
        Component* component = arranged_[i].Get();
        if (component && component->enabled_) component->Arrange();
    }
}

void World::Bury() {
    // OnDestroy may remove more.
    while (!buried_.empty()) {
        std::vector<std::unique_ptr<Object>> now;
        // What OnDestroy removes lands in the emptied buried_ and gets the next round; this
        // round's objects live until its end.
        now.swap(buried_);
        Scheduler::DropDead();
        auto end = [](Object& object) {
            if (object.enabled_) {
                object.enabled_ = false;
                object.OnDisable();
            }
            if (object.created_) object.OnDestroy();
        };
        for (auto& object : now) {
            if (auto* component = dynamic_cast<Component*>(object.get())) {
                ForAll(*component, end);
            } else {
                end(*object);
            }
        }
    }
}

void World::LoadPendingScene() {
    if (!pending) return;
    // Cleared first, so a Load called during the change is kept for the next EndFrame.
    SceneRequest request = *std::exchange(pending, std::nullopt);
    Scenes::onUnloading();
    if (liveScene) Remove(*liveScene);
    // The old scene gets its OnDestroy before the new one is built. The persistent component is a
    // sibling under the root and stays.
    Bury();
    liveIndex = request.index;
    Component* scene = Layouts::Build(request.layout, *root_);
    liveScene = scene;
    Scenes::onLoaded(liveIndex);
}

void Scenes::Load(int index) {
    if (auto layout = LayoutOfScene(index)) {
        // Replaces a request still waiting: the last Load before EndFrame wins. An unknown index
        // leaves that request as it was.
        pending = SceneRequest{index, std::move(*layout)};
    } else {
        kLog.Error("there is no scene ", index);
    }
}

void Scenes::Load(std::string_view layout) {
    if (!Layouts::Exists(layout)) {
        kLog.Error("there is no layout ", layout);
        return;
    }
    // Stays -1 for a layout without a scene number; with several numbers the last one counts.
    int index = -1;
    for (const auto& [value, name] : Layouts::With("scene")) {
        if (name == layout) index = std::atoi(value.c_str());
    }
    pending = SceneRequest{index, std::string(layout)};
}

int Scenes::Current() {
    return liveIndex;
}
bool Scenes::Loading() {
    return pending.has_value();
}
Component* Scenes::Root() {
    return liveScene.Get();
}
Component& Scenes::Persistent() {
    return *persistent;
}
