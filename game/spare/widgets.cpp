/*
 * Small components for single jobs in a layout: copying another label's text each frame, choosing
 * a picture by language, setting clock hands, and outliving a scene. The picture and the move to
 * the persistent root are settled once at the start, while the clock repeats its work.
 */
#include "game/spare/widgets.h"

#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/locale/language_control.h"

SCENE_CLASS(RotationSpin, Spin)
SCENE_CLASS(TextFollow, Behaviour, textToFollow)
SCENE_CLASS(SpriteMultilanguage, Behaviour, nameAsset, setNativeSize)
SCENE_CLASS(RenderClockRealTimeNow, Behaviour, kim_gio, kim_phut)
SCENE_CLASS(DontDestroyOnLoadComponent, Behaviour)

void TextFollow::OnFrame() {
    if (textToFollow) Owner().Get<Label>()->SetText(textToFollow->GetText());
}

void SpriteMultilanguage::OnStart() {
    auto* picture = Owner().Get<Picture>();
    const std::string path =
        Join("Sprite/", EnumName(LanguageControl::instance.Current()), "/", nameAsset);
    // Without a picture for this language, the one from the layout stays.
    if (!picture || !Texture::Exists(path)) return;
    picture->SetPicture(path);
    if (setNativeSize) picture->SetNativeSize();
}

void RenderClockRealTimeNow::OnStart() {
    // Twice a minute is enough for a hand that moves in whole minutes.
    CallEvery("Show", 0, 30, [this] { Show(); });
    Show();
}

void RenderClockRealTimeNow::Show() {
    const DateTime now = Clock::Now();
    // Rotation grows against the clock, hence the subtraction. Three o'clock gives 270 degrees; 15
    // gives -90, which is the same direction.
    if (kim_gio) kim_gio->rotation = 360 - static_cast<float>(now.Hour()) * 30;
    if (kim_phut) kim_phut->rotation = 360 - static_cast<float>(now.Minute()) * 6;
}

void DontDestroyOnLoadComponent::OnStart() {
    Owner().SetParent(Scenes::Persistent());
}
