#pragma once

#include <vector>

#include "game/events/monday/carrot_bed.h"
#include "game/shell/dialog.h"

class DigField;
class GiftPreview;
class GuideVeil;
class Label;
class Particles;
class Picture;
class Plate;
class Slider;

// The Monday dig: shovels from the levels free carrots for a bunny, who gives something for them,
// and the player walks on to the next one. What is found and won is stored and owed at the tap
// (`CarrotBed`), so this may close at any time.
class MondayDialog : public Dialog {
public:
    Ref<Plate> timeText;
    Ref<Component> road;   // All that stands beside the way; it passes by.
    Ref<Picture> player;
    Ref<Component> npc;
    Ref<Picture> look;
    Ref<Component> npcTextBox;
    Ref<Label> wish;
    Ref<Component> tick;    // In its place once all is found.
    Ref<Component> earth;   // The field and what lies on its edge.
    Ref<DigField> field;
    Ref<Plate> itemAvailableText;
    Ref<Slider> slider;
    std::vector<Ref<Button>> gifts;
    Ref<Component> glow;   // Behind the next one.
    Ref<Label> bonusTitle;
    Ref<GiftPreview> preview;
    Ref<GuideVeil> firstGuide;
    Ref<Particles> confetti;

    void OnStart() override;
    void OnFrame() override {}   // The back key doesn't close this one.
    void OnDisable() override;
    void OnPress(const Pointer& pointer) override;
    Touches TakenTouches() const override { return Touches::Clicks; }

    void ShowGuide();
    void InitPreview(int gift);

private:
    void UpdateTime();
    void ShowRound();   // As it is stored.
    void ShowGifts();
    void ShowShovels();
    void ShowWish(int missing);
    void Dig(int block);
    Routine ShowDig(int block, CarrotBed::Find find);
    Routine ShowCarrot(CarrotBed::Find find);
    Routine FinishRound(int gift);
    void Fly(int ticket, const Component& from);
    Routine Walk(bool isFirst);
    void GuideFirstDig();
    void ShakeShovels();
    void Sing();   // Now and then a bird.

    CarrotBed bed_;
    int missing_ = 0;            // As the bunny says it.
    int digging_ = 0;            // Finds under way,
    std::vector<int> tickets_;   // and what hasn't left them yet.
    bool rests_ = false;         // Nothing can be dug for a moment.
};
