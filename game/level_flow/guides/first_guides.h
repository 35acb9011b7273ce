#pragma once

#include "engine/core/component.h"

// What the play scene explains when it first matters, once for each player. All are attached to the
// place of the guides.

// That short words don't count here, on the first level without any: so says the sign.
class ShortWordsGuide : public Behaviour {
public:
    void OnStart() override;

private:
    Routine Explain();
};

// What the jar is good for, once the first extra word lies in it.
class ExtraWordGuide : public Behaviour {
public:
    void OnStart() override;

private:
    Routine Explain();
};

// That found words can be looked up.
class DictionaryGuide : public Behaviour {
public:
    void OnStart() override;

private:
    Routine Explain(int answer);
};
