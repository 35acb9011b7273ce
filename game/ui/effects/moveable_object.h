#pragma once

// Something that flies, a component or a behaviour of one, and knows what to do when it lands.
class IMoveableObject {
public:
    virtual ~IMoveableObject() = default;
    virtual void OnMoveComplete() = 0;
};
