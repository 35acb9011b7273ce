#pragma once

#include "engine/ui/box.h"
#include "engine/ui/button.h"

// A way into a feature, with its name below:
//   feature_button btnTeam { icon: icons/shield  text: @home_team  click: OnClickTeamDialog }
// Closed or out of reach it can still be pressed: then the screen says why.
class FeatureButton : public Button {
public:
    enum class State { Open, Closed, Offline };

    Ref<Component> tag;   // Holds the name.
    Ref<Component> lock;
    Ref<Component> offline;
    Ref<Plate> badge;
    bool glows = false;      // Something is ready here.
    float tagRoom = 200;     // The tag's words are written smaller where they are wider.
    bool givesWay = false;   // The one to go from a row that is full.

    void SetState(State state);
    bool IsClosed() const { return state_ == State::Closed; }
    void ShowNews(bool any, Text count = {});   // A red badge; without a count only a dot.

    // What stands below it: its name or a time, what was gained, or that it can be claimed.
    enum class Tag { Name, Gain, Claim };
    void SetTag(Text text, Tag look);

    void OnCreate() override;
    void Arrange() override;
    void Draw(Canvas& canvas) override;

private:
    friend class FeatureColumn;

    State state_ = State::Open;
    bool inColumn_ = false;   // Which draws the glow.
};

// Stands feature buttons below one another. Their glow lies behind all of them, or it would wash
// out the name above.
class FeatureColumn : public Column {
public:
    void OnStart() override;
    void Draw(Canvas& canvas) override;
};

// Stands feature buttons side by side round its middle, further apart where their names want it.
// Hidden ones leave no gap.
class FeatureRow : public Component {
public:
    float pitch = 91;        // From middle to middle.
    float closePitch = 91;   // With more than four of them.
    int most = 99;           // That it has room for.

    void OnFrame() override;
    void Arrange() override;
};
