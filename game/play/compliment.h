#pragma once

#include <string>

#include "engine/core/component.h"

class Plate;

// Now and then one word of praise for a found answer, in place of the bubble.
class Compliment : public Component {
public:
    static inline Ref<Compliment> instance;

    Ref<Plate> contentText;

    void OnCreate() override;
    void OnStart() override;
    void ShowCompliment();
    // For modes that praise every answer: a little later, and not after a wrong word.
    void ShowRandom();
    bool IsShown() const;

protected:
    virtual std::string Word();

private:
    std::string textShowInLevel_;    // English praises all words of a level alike.
    bool stateCompliment_ = false;   // The last word was no mistake.
    bool hasPraised_ = false;        // The first answer is praised whatever came before.
};
