/*
 * Draws a bed as pictures and turns taps into block numbers. Show builds everything from the bed,
 * with the pictures kept in the bed's own order, so a number from a find leads straight to its
 * picture. Opening a block changes the picture alone; the bed has to be dug by the caller. Sizes
 * and places follow from the width of the field and the blocks to a side.
 */
#include "game/events/monday/dig_field.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"

SCENE_CLASS(DigField, Component)

namespace {

constexpr float kOpens = 0.18f;   // Seconds.
constexpr float kAllOpen = 0.5f;
constexpr float kBeeShare = 0.7f;   // Of a block.
constexpr float kNoSeam = 0.6f;     // So much larger than its cell is a block.

}   // namespace

void DigField::Show(const CarrotBed& bed) {
    for (Component* part : Children())
        part->Destroy();
    side_ = bed.Side();
    carrots_.clear();
    bees_.clear();
    blocks_.clear();
    for (const MondayItemCustom& carrot : bed.Carrots()) {
        // Starts inside out, so that the first block sets all four.
        int left = side_, right = 0, top = side_, bottom = 0;
        for (int block : carrot.id) {
            left = std::min(left, block % side_);
            right = std::max(right, block % side_);
            top = std::min(top, block / side_);
            bottom = std::max(bottom, block / side_);
        }
        Vec2 extent =
            Vec2{static_cast<float>(right - left + 1), static_cast<float>(bottom - top + 1)};
        // The pictures lie flat. Blocks 1 and 4 of a side of 3 span 1 by 2, which becomes 2 by 1
        // turned by -90.
        const bool isUpright = extent.y > extent.x;
        if (isUpright) std::swap(extent.x, extent.y);
        Picture& picture =
            AddPicture(Join("dig/carrot_", carrot.id.size()), carrot.id, extent * BlockSize());
        picture.rotation = isUpright ? -90 : 0;
        picture.SetActive(!bed.IsFree(carrot));
        carrots_.push_back(picture);
    }
    for (int block : bed.Bees()) {
        Picture& picture =
            AddPicture("icons/bee", {block}, Vec2{BlockSize(), BlockSize()} * kBeeShare);
        picture.SetActive(!bed.IsDug(block));
        bees_.push_back(picture);
    }
    for (int block = 0; block < side_ * side_; ++block) {
        if (bed.IsDug(block)) {
            // An empty entry keeps the later blocks at their own numbers.
            blocks_.emplace_back();
            continue;
        }
        const int look = (block / side_ + block % side_) % 2 + 1;
        const float cell = BlockSize() + kNoSeam;
        blocks_.push_back(AddPicture(Join("dig/block_", look), {block}, {cell, cell}));
    }
}

Vec2 DigField::Middle(const std::vector<int>& blocks) const {
    // Needs at least one block. With side 3, block 0 gives {0, 0} + {-1, 1}: one block left of and
    // above the middle.
    Vec2 sum;
    for (int block : blocks)
        sum += Vec2{static_cast<float>(block % side_), -static_cast<float>(block / side_)};
    const float half = static_cast<float>(side_ - 1) / 2;
    return (sum * (1 / static_cast<float>(blocks.size())) + Vec2{-half, half}) * BlockSize();
}

Picture& DigField::AddPicture(std::string_view path, const std::vector<int>& blocks, Vec2 extent) {
    Picture& picture = Add<Picture>("part");
    picture.SetPicture({path});
    picture.size = extent;
    picture.position = Middle(blocks);
    return picture;
}

Component* DigField::Carrot(int number) const {
    return carrots_[number].Get();
}

Component* DigField::Bee(int number) const {
    return bees_[number].Get();
}

Vec2 DigField::PlaceOf(int block) const {
    return ToWorld().Apply(Middle({block}));
}

void DigField::Open(int block) {
    if (!blocks_[block]) return;
    Component& earth = Spawn("dig_earth");
    earth.position = blocks_[block]->position;
    earth.scale = {BlockSize() / 100, BlockSize() / 100};
    // The slot is emptied first, so a block still fading can't be opened again.
    Component& gone = *std::exchange(blocks_[block], {});
    ScaleTo(gone, 0.6f, kOpens);
    FadeTo(gone, 0, kOpens).Then([&gone] { gone.Destroy(); });
}

float DigField::OpenAll() {
    const float step = kAllOpen / static_cast<float>(blocks_.size());
    // The delay follows the block's number, gaps included: with 9 blocks the last opens after 8 *
    // 0.5 / 9, about 0.44 seconds.
    for (int block = 0; block < static_cast<int>(blocks_.size()); ++block)
        if (blocks_[block]) After(step * static_cast<float>(block), [this, block] { Open(block); });
    return kAllOpen + kOpens;
}

void DigField::OnClick(const Pointer& pointer) {
    const Vec2 place = FromWorld(pointer.position);
    // Rounded down before the cast: a tap just left of the bed gives -0.2, which must become -1
    // and be refused, while a plain cast would make it 0.
    const int column = static_cast<int>(std::floor(place.x / BlockSize() + side_ / 2.0f));
    const int row = static_cast<int>(std::floor(-place.y / BlockSize() + side_ / 2.0f));
    if (column >= 0 && row >= 0 && column < side_ && row < side_) tapped(row * side_ + column);
}
