/*
 * Lets the player switch between the default background and a photo of their own. A photo comes
 * from the gallery or a dropped file, goes through LoadImage, the cropper and Crop, and waits in
 * newBackground_; it is stored and applied only by SaveCustomBackground. Image work is handed to
 * Texture::Make, and its results return through IfAlive, so a dialog that is gone isn't touched.
 * Loading screens are shown before such work and hidden in its callback.
 */
#include "game/shell/settings/change_background_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "engine/core/worker.h"
#include "engine/input/input.h"
#include "engine/program.h"
#include "engine/store/files.h"
#include "engine/ui/toggle.h"
#include "game/analytics/analytics_settings.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/settings/image_cropper_dialog.h"
#include "game/state/prefs_guides.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "game/ui/backgrounds/screen_preview.h"
#include "game/ui/mono_utils.h"
#include "game/ui/resolution_fixed3d.h"
#include "game/ui/screen_fader.h"
#include "game/ui/toast.h"
#include "platform/services.h"

SCENE_CLASS(ChangeBackgroundDialog, Dialog, choices, defaultBGPanel, newBGPanel, newBackgroundImage,
            pick, dropHint, confirmPanel, confirmBody, maxSizePreview, OnChosen, PickImage,
            ShowConfirm, HideConfirm, ReSelectBackground, SaveCustomBackground)

namespace {

constexpr Log kLog{"Background"};

constexpr Vec2 kMostPixels{1280, 2272};   // Of the stored picture, as of landscapes.
// Of what the dialogs show of it: larger ones would be made smaller as they are drawn.
constexpr Vec2 kCropperPixels{900, 1600};
constexpr Vec2 kPreviewPixels{360, 640};
constexpr uintmax_t kLargestPhoto = 200'000'000;   // Bytes.
constexpr float kConfirmVeil = 180.0f / 255;
constexpr float kConfirmSeconds = 0.3f;
constexpr float kHintHeight = 44;

AssetBundleController& Pictures() {
    return *BackGroundController::instance->assetBundleController;
}

// None for what is no picture, or too large.
Image ReadPhoto(const std::filesystem::path& path) {
    // Failed reading and failed decoding both end as an empty image, so callers have one case to
    // handle.
    const auto bytes = Files::Read(path, kLargestPhoto);
    return bytes ? Image::Decode(*bytes, Image::kPhoto).value_or(Image()) : Image();
}

Image Reduced(const Image& image, Vec2 most) {
    // The 1 keeps small pictures from being enlarged. A photo of 4000 x 3000 under 1280 x 2272
    // gets min(1, 0.32, 0.757) = 0.32 and becomes 1280 x 960.
    const float scale = std::min({1.0f, most.x / static_cast<float>(image.width),
                                  most.y / static_cast<float>(image.height)});
    if (image.Empty() || scale == 1) return image;
    return image.Scaled(static_cast<int>(std::lround(image.width * scale)),
                        static_cast<int>(std::lround(image.height * scale)));
}

// `part` in fractions of the photo, from its upper left corner.
Image Cropped(const Image& photo, const Rect& part) {
    const auto pixels = [](float fraction, int all) {
        return static_cast<int>(std::lround(fraction * static_cast<float>(all)));
    };
    // Cuts first and reduces afterwards: half of a photo 4000 wide is 2000, which becomes 1280,
    // where reducing first would leave 640. The least size of 1 keeps a tiny part from rounding to
    // nothing.
    return Reduced(photo.Cropped(pixels(part.x, photo.width), pixels(part.y, photo.height),
                                 std::max(1, pixels(part.width, photo.width)),
                                 std::max(1, pixels(part.height, photo.height))),
                   kMostPixels);
}

void ShowError() {
    Toast::ShowMessage(Text::Key("change_bg_error"));
}

void UseDefault() {
    // With the default already in use nothing changes, so nothing is counted or reported.
    if (!Prefs::HasCustomBackground) return;
    Prefs::HasCustomBackground = false;
    ++Prefs::ChangeBGCount;
    Pictures().SetDefaultBackground();
    Analytics::SendEventChangeBGSuccess("default");
}

void UseCustom() {
    Prefs::HasCustomBackground = true;
    ++Prefs::ChangeBGCount;
    Pictures().SetCustomBackground();
    Analytics::SendEventChangeBGSuccess("customize");
}

void Written(bool success, const std::string& message) {
    if (success) return UseCustom();
    // Falls back to the default, so the setting doesn't point to a picture that wasn't written.
    Prefs::HasCustomBackground = false;
    Pictures().SetDefaultBackground();
    Analytics::SendEventChangeBGFail(message);
    ShowError();
}

}   // namespace

void ChangeBackgroundDialog::OnCreate() {
    Dialog::OnCreate();
    const bool canPick = platform::services.gallery->Available();
    pick->SetActive(canPick);
    dropHint->SetActive(!canPick);
    // The panel's height without its previews, taken before FitPreviews first changes that height.
    // A panel of 900 with previews of 500 leaves 400, and the drop hint adds 44.
    aroundPreviews_ = panel->size.y - maxSizePreview.y + (canPick ? 0 : kHintHeight);
    FitPreviews();
    Listen(ResolutionFixed3D::OnChangeSize, [this] { FitPreviews(); });
}

// They have the shape of the screen.
void ChangeBackgroundDialog::FitPreviews() {
    const Vec2 screen = Screen::Size();
    // The tighter side decides: a screen of 1080 x 1920 within 300 x 480 gets min(0.278, 0.25) and
    // previews of 270 x 480.
    const float scale = std::min(maxSizePreview.x / screen.x, maxSizePreview.y / screen.y);
    for (auto& preview : {defaultBGPanel, newBGPanel})
        preview->size = screen * scale;
    panel->size.y = aroundPreviews_ + screen.y * scale;
}

void ChangeBackgroundDialog::OnStart() {
    Dialog::OnStart();
    OnSelectBackground(AssetBundleController::HasCustomBackground() ? Custom : Default);
    Pictures().ReadCustomBackground(IfAlive([this](Sprite picture) {
        // The stored picture may arrive after a new one has been cropped, and must not cover it.
        if (!newBackground_) newBackgroundImage->SetTexture(std::move(picture));
    }));
    Listen(Program::onDrop, [this](const std::filesystem::path& file) {
        // Files dropped while another dialog, such as the cropper, is in front are ignored.
        if (DialogController::instance->current == this && interactable) LoadImage(file);
    });
    Analytics::SendEventOpenChangeBackground();
}

void ChangeBackgroundDialog::OnFrame() {
    // Back closes the question first. Returning here keeps the same press from reaching the dialog
    // below it.
    if (Input::BackPressed() && confirmPanel->Active()) return HideConfirm();
    Dialog::OnFrame();
}

void ChangeBackgroundDialog::OnChosen(int index) {
    if (index == Default) return OnSelectBackground(Default);
    if (newBackground_ || AssetBundleController::HasFile("BG_Custom"))
        return OnSelectBackground(Custom);
    // The choice stays on the default until Crop has a picture to show, so giving up halfway
    // leaves a valid one.
    OnSelectBackground(Default);   // There is none yet.
    PickImage();
}

void ChangeBackgroundDialog::PickImage() {
    if (!platform::services.gallery->Available())
        return Toast::ShowMessage(Text::Key("changeBg_drop"));
    // A stored picture would be replaced, so that is asked about first.
    AssetBundleController::HasFile("BG_Custom") ? ShowConfirm() : OpenSelectImage();
}

void ChangeBackgroundDialog::ShowConfirm() {
    confirmPanel->Show();
    ColorAlphaTo(*confirmPanel, kConfirmVeil, kConfirmSeconds);
    ScaleTo(*confirmBody, 0, 0).From();
    ScaleTo(*confirmBody, 1, kConfirmSeconds).With(Ease::OutBack);
}

void ChangeBackgroundDialog::HideConfirm() {
    ColorAlphaTo(*confirmPanel, 0, kConfirmSeconds);
    // Hidden only when the shrinking is over, or the animation would not be seen.
    ScaleTo(*confirmBody, 0, kConfirmSeconds).With(Ease::InBack).Then([this] {
        confirmPanel->Hide();
    });
}

void ChangeBackgroundDialog::ReSelectBackground() {
    HideConfirm();
    // Waits as long as HideConfirm's animation takes before the picker opens.
    After(kConfirmSeconds, [this] { OpenSelectImage(); });
}

void ChangeBackgroundDialog::OpenSelectImage() {
    auto& gallery = *platform::services.gallery;
    // Checked before the loading screen is shown, since without a pick no callback would take it
    // away again.
    if (gallery.Busy()) return kLog.Warn("File picker is busy!");
    ScreenFader::ShowLoading(*this, true, false);
    gallery.Pick(DataMultiLanguage::Get("changeBg_your_background_text"),
                 IfAlive([this](auto path) { LoadImage(std::move(path)); }));
    Analytics::SendEventClickYourBackground("yes");
}

void ChangeBackgroundDialog::LoadImage(std::optional<std::filesystem::path> path) {
    // Ends the loading screen of OpenSelectImage, also after a cancelled pick. A dropped file
    // comes here without one. Reading then shows its own.
    ScreenFader::HideLoading(*this);
    if (!path) return kLog.Info("Operation cancelled");
    kLog.Info("Picked file: ", path->string());
    ScreenFader::ShowLoading(*this, true, false);
    // Shared by the job, which fills it, and the callback, which passes it on. The cropper shows
    // only the reduced copy, while the cut is made from this full photo.
    auto photo = std::make_shared<Image>();
    const auto read = [photo, path = *path] {
        *photo = ReadPhoto(path);
        return Reduced(*photo, kCropperPixels);
    };
    Texture::Make(read, IfAlive([this, photo](Sprite preview) {
                      ScreenFader::HideLoading(*this);
                      if (preview) return OpenCropper(photo, std::move(preview));
                      kLog.Warn("Texture is null");
                      ShowError();
                  }));
}

void ChangeBackgroundDialog::OpenCropper(std::shared_ptr<const Image> photo, Sprite preview) {
    AdsController::HideBanner();
    auto& dialogs = *DialogController::instance;
    // A cast to a reference throws std::bad_cast if the dialog is of another type.
    auto& cropper = dynamic_cast<ImageCropperDialog&>(dialogs.GetDialog("image_cropper_dialog"));
    cropper.photo->SetTexture(std::move(preview));
    // The part comes in fractions, so it fits the full photo although it was chosen on a smaller
    // copy. The listener keeps the photo alive.
    Listen(cropper.onCropped, [this, photo](const Rect& part) { Crop(photo, part); });
    // Tied to the cropper's going rather than to a crop, so that the banner hidden above returns
    // after a cancel too.
    Listen(cropper.onGone, [] { AdsController::ShowBanner(); });
    dialogs.ShowDialog(cropper, DialogShow::OVER_CURRENT);
}

void ChangeBackgroundDialog::Crop(std::shared_ptr<const Image> photo, const Rect& part) {
    ScreenFader::ShowLoading(*this, true, false);
    auto cropped = std::make_shared<Image>();
    const auto crop = [photo, part, cropped] {
        *cropped = Cropped(*photo, part);
        return Reduced(*cropped, kPreviewPixels);
    };
    Texture::Make(crop, IfAlive([this, cropped](Sprite picture) {
                      ScreenFader::HideLoading(*this);
                      // Keeps the larger cut for storing, while the preview gets the one reduced
                      // to kPreviewPixels.
                      newBackground_ = cropped;
                      newBackgroundImage->SetTexture(std::move(picture));
                      OnSelectBackground(Custom);
                  }));
}

void ChangeBackgroundDialog::OnSelectBackground(Choice choice) {
    choices->Get<ToggleGroup>()->Choose(choice);
}

ChangeBackgroundDialog::Choice ChangeBackgroundDialog::Selected() const {
    // Whatever isn't Custom counts as Default.
    return choices->Get<ToggleGroup>()->Chosen() == Custom ? Custom : Default;
}

void ChangeBackgroundDialog::SaveCustomBackground() {
    if (Selected() == Default) {
        UseDefault();
        return Close();
    }
    if (!newBackground_) {
        // No new photo, so the stored one is meant. It only needs switching on if the default was
        // in use.
        if (!Prefs::HasCustomBackground) UseCustom();
        return Close();
    }
    ScreenFader::ShowLoading(*this, false, false);
    // Copies the image, because Write still needs newBackground_ afterwards. The job holds the
    // shared pointer and not the dialog.
    Texture::Make([picture = newBackground_] { return *picture; }, IfAlive([this](Sprite picture) {
                      Pictures().CustomBackground(std::move(picture));
                      Write();
                  }));
}

void ChangeBackgroundDialog::Write() {
    // Takes a Ref instead of IfAlive, which would drop the result along with the dialog. Written
    // has to settle the setting in either case; only the loading screen and Close depend on the
    // dialog.
    MonoUtils::WriteCustomBackground(newBackground_, [dialog = Ref<ChangeBackgroundDialog>(this)](
                                                         bool success, const std::string& message) {
        Written(success, message);   // Also when a link has led elsewhere meanwhile.
        if (!dialog) return;
        ScreenFader::HideLoading(*dialog);
        dialog->Close();
    });
}
