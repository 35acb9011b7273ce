#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/core/ref.h"

// An event that others listen to, in the order in which they came. A listener may add or drop
// listeners, itself included, while it is called; one added during a call hears the next one.
// Components listen with `Listen(signal, handler)`, which ends when they are removed.
template <class... Args>
class Signal {
public:
    using Handler = std::function<void(Args...)>;

    int Connect(Handler handler) { return Add(std::move(handler), nullptr); }
    int Connect(Object& owner, Handler handler) { return Add(std::move(handler), &owner); }

    void Disconnect(int id) {
        for (auto& entry : entries_)
            entry->dropped |= entry->id == id;
        Sweep();
    }
    void DisconnectAll() {
        for (auto& entry : entries_)
            entry->dropped = true;
        Sweep();
    }

    void operator()(Args... args) {
        ++calls_;
        for (size_t i = 0, count = entries_.size(); i < count && i < entries_.size(); ++i) {
            auto entry = entries_[i];   // Kept alive while it runs.
            if (entry->Listens()) entry->handler(args...);
        }
        --calls_;
        Sweep();
    }

    bool HasListeners() const {
        return std::ranges::any_of(entries_, [](const auto& e) { return e->Listens(); });
    }

private:
    struct Entry {
        int id;
        Handler handler;
        bool owned;
        Ref<Object> owner;
        bool dropped = false;   // Its handler stays until the call is over: it may be running.

        bool Listens() const { return !dropped && handler && (!owned || owner); }
    };

    int Add(Handler handler, Object* owner) {
        entries_.push_back(
            std::make_shared<Entry>(Entry{++lastId_, std::move(handler), owner != nullptr, owner}));
        return lastId_;
    }

    // Not while handlers run.
    void Sweep() {
        if (calls_ == 0) std::erase_if(entries_, [](const auto& e) { return !e->Listens(); });
    }

    std::vector<std::shared_ptr<Entry>> entries_;
    int lastId_ = 0;
    int calls_ = 0;
};
