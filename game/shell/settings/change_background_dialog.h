#pragma once

#include <filesystem>
#include <optional>

#include "engine/draw/image.h"
#include "game/shell/dialog.h"

class ScreenPreview;
class Texture;
class ToggleGroup;

// Home's picture: the game's own, or a photo of the player's, cropped to the screen's shape.
class ChangeBackgroundDialog : public Dialog {
public:
    Ref<Component> choices;   // A `ToggleGroup`: the default, the player's own.
    Ref<Component> defaultBGPanel;
    Ref<Component> newBGPanel;
    Ref<ScreenPreview> newBackgroundImage;
    Ref<Component> pick;       // On the player's own.
    Ref<Component> dropHint;   // Where no file dialog can be opened.
    Ref<Picture> confirmPanel;
    Ref<Component> confirmBody;
    Vec2 maxSizePreview{252, 419};

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;

    void OnChosen(int index);
    void PickImage();
    void ShowConfirm();
    void HideConfirm();
    void ReSelectBackground();
    void SaveCustomBackground();
    bool HasNewBackground() const { return newBackground_ != nullptr; }   // Cropped, not saved.

private:
    enum Choice { Default, Custom };

    void FitPreviews();
    void OpenSelectImage();
    void LoadImage(std::optional<std::filesystem::path> path);
    void OpenCropper(std::shared_ptr<const Image> photo, std::shared_ptr<Texture> preview);
    void Crop(std::shared_ptr<const Image> photo, const Rect& part);
    void OnSelectBackground(Choice choice);
    void Write();
    Choice Selected() const;

    std::shared_ptr<Image> newBackground_;
    float aroundPreviews_ = 0;   // What the panel is higher than they are.
};
