#pragma once

#include <memory>
#include <utility>

// Gives `IfAlive` to who is no `Object`. It is a member of the one who asks:
//     db.Get(path, lifetime_.IfAlive([this](const DbAnswer<Json>& answer) { ... }));
class Lifetime {
public:
    Lifetime() = default;
    Lifetime(const Lifetime&) = delete;

    // Wraps the answer to a request, so that it is dropped when the owner has gone by then.
    template <class Answer>
    auto IfAlive(Answer answer) const {
        return [alive = Watch(), answer = std::move(answer)](auto&&... args) mutable {
            if (!alive.expired()) answer(std::forward<decltype(args)>(args)...);
        };
    }
    std::weak_ptr<const void> Watch() const { return token_; }   // Expires with the owner.

private:
    std::shared_ptr<const void> token_ = std::make_shared<char>();
};
