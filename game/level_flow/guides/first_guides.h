#pragma once

#include "engine/core/component.h"

// What the play scene explains when it first matters, once for each player. All are attached to the
// place of the guides.

// That short words don't count here, on the first level without any. They have the jar.
class ShortWordsGuide : public Behaviour {
public:
    void OnStart() override;
};

// What the jar is good for, once the first extra word lies in it.
class ExtraWordGuide : public Behaviour {
public:
    void OnStart() override;
};

// That found words can be looked up.
class DictionaryGuide : public Behaviour {
public:
    void OnStart() override;

private:
    void Explain(int answer);
};
