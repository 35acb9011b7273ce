/*
 * Runs one square from hidden to filled, keeping what counts apart from what is seen. `Promise`
 * marks the letter as shown in the board's model, collects the badge and tells the listeners at
 * once; `AnimateLetter` fills the square later and then has the board celebrate the answers
 * completed by it. Letter and state are read from the model through `number`, so `Begin` has to
 * come before anything that asks for them. Taps lead to the offer of a letter or to the
 * dictionary.
 */
#include "game/play/cell.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/draw/picture.h"
#include "game/play/board_base.h"
#include "game/play/item_provider.h"
#include "game/play/letter_look.h"
#include "game/play/play_host.h"
#include "game/play/shake.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_play.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(Cell, Component, filled, face, edge, letterText)

namespace {

constexpr float kFillSeconds = 0.4f;
constexpr float kPeak = 1.07f;         // The filled square grows to this,
constexpr float kLetterPeak = 1.08f;   // and its letter in it.
constexpr float kFlySeconds = 0.22f;
constexpr float kFlyingSize = 0.6f;   // As it leaves the bubble.
constexpr float kFlash = 0.55f;       // Its letter can still be read.
constexpr float kBadgeSeconds = 0.25f;
constexpr float kTilts[] = {-8, 10, -5, 7, 3};
constexpr float kShineSeconds = 0.25f;
constexpr float kCheerSeconds = 0.13f;   // To its peak, and as long back.
constexpr float kCheerPeak = 1.08f;
constexpr float kCheerLight = 0.3f;

// How a badge is drawn and what it brings. An empty picture suits badges that are drawn by an
// `ItemProvider` or get their picture passed to `AddBadge`.
struct BadgeLook {
    TypeCell badge;
    std::string_view picture;
    float size = 0;
    bool popsIn = true;
    bool tilted = false;    // As if dropped there.
    bool praised = false;   // An answer that brings one earns a word of praise.
    VirtualCurrencyFrom source = VirtualCurrencyFrom::NONE;   // Of the coin that it is.
};
constexpr BadgeLook kBadges[] = {
    {.badge = TypeCell::STAR,
     .picture = "icons/coin",
     .size = 50,
     .source = VirtualCurrencyFrom::COIN_IN_CELL},
    {.badge = TypeCell::BEE,
     .picture = "icons/coin",
     .size = 50,
     .source = VirtualCurrencyFrom::COIN_BEE},
    {.badge = TypeCell::GOLD_SQUIRREL,
     .picture = "icons/coin",
     .size = 50,
     .popsIn = false,
     .source = VirtualCurrencyFrom::SQUIRREL},
    {.badge = TypeCell::SQUIRREL, .praised = true},   // A creature of its own.
    {.badge = TypeCell::GIFT, .praised = true},
    {.badge = TypeCell::BUTTER_GARDEN, .picture = "icons/cocoon", .size = 62, .praised = true},
    {.badge = TypeCell::BTF},   // So is the butterfly with the key.
    {.badge = TypeCell::BUTTERFLY_TOURNAMENT,
     .picture = "icons/butterfly_1",
     .size = 58,
     .praised = true},
};
// Whatever else lies there brings its own picture.
constexpr BadgeLook kOthers{.size = 62, .tilted = true};

const BadgeLook& LookOf(TypeCell badge) {
    const auto* look = std::ranges::find(kBadges, badge, &BadgeLook::badge);
    // A kind without an entry isn't an error: it gets the tilted look of size 62.
    return look == std::end(kBadges) ? kOthers : *look;
}

}   // namespace

BoardBase& Cell::Board() const {
    // The cast is unchecked, so a cell must be a direct child of a board.
    return static_cast<BoardBase&>(*Parent());
}

const BoardCell& Cell::Data() const {
    return Board().Model().cells[number];
}

void Cell::OnCreate() {
    const PlayHost& host = PlayHost::Current();
    color_ = host.FilledCell();
    face->color = color_;
    edge->SetActive(!host.WhiteCells());
    emptyFace_ = Texture::Get(host.Themed("ui/square_empty"));
}

void Cell::Begin(int number) {
    this->number = number;
    LetterLook::ShowOnSquare(*letterText, Data().letter, size.x, color_);
}

void Cell::Place(Vec2 home, float scale) {
    // `home_` is kept apart from `position` because a shake moves the square and needs the place
    // it belongs to.
    position = home_ = home;
    this->scale = {scale, scale};
}

void Cell::ChangeSpriteCell() {
    filled->Show();
    // Without this texture `Draw` returns at once, so neither the empty face nor a guide's shine
    // is painted any more.
    emptyFace_ = nullptr;
}

void Cell::Draw(Canvas& canvas) {
    if (!emptyFace_) return;
    const Rect box = Area();
    canvas.Picture(*emptyFace_, box, Color{});
    if (shine_ <= 0) return;
    // The shine grows from the middle: at 0.5 it covers half the width and half the height.
    const Rect shining = Rect::Around(box.Middle(), box.Size() * shine_);
    canvas.Picture(*Texture::Get("ui/glow_square"), shining, Color{});
    canvas.Picture(*Texture::Get("ui/square_paper"), shining, Color{});
}

void Cell::InitState(TypeCell badge) {
    // The model is written first, so a provider's `Show` already finds the new badge there.
    // Drawing is replaced, not added: the old item goes even when the new badge is NONE.
    Board().model_.cells[number].badge = badge;
    if (itemEvent) itemEvent->Destroy();
    itemEvent = nullptr;
    if (badge == TypeCell::NONE || IsShown()) return;
    ItemProvider* items = ItemProvider::Of(badge);
    itemEvent = items ? items->Show(*this) : &AddBadge(badge);
}

Component& Cell::AddBadge(TypeCell badge, PicturePath picture) {
    const BadgeLook& look = LookOf(badge);
    Picture& item = Add<Picture>("badge");
    item.SetPicture(picture.path.empty() ? PicturePath(look.picture) : picture);
    item.fit = Picture::Fit::Inside;
    item.size = {look.size, look.size};
    // Taken from the number, not from chance, so a square has the same tilt whenever it is drawn
    // anew. Square 7 gets place 7 % 5 = 2, which is -5.
    if (look.tilted) item.rotation = kTilts[number % std::size(kTilts)];
    // Runs from 0 up to the item's own scale.
    if (look.popsIn) ScaleTo(item, 0, kBadgeSeconds).From().With(Ease::OutBack);
    return item;
}

// Everything that counts happens at once; what is seen follows when its turn comes.
bool Cell::Promise() {
    // Keeps badge, events and completed answers from being counted twice.
    if (IsShown()) return false;
    // Must come before the calls below, so that the board and the listeners find this letter among
    // the shown ones.
    Board().model_.cells[number].shown = true;
    completed_ = Board().TakeCompleted(Data());
    ToggleAdsInCell(true);
    PlayEvents::onLetterShown(*this);
    // Comes before the completed answers are told, so `hasItem_` is already set when their
    // listeners run.
    Collect();
    for (int answer : completed_)
        PlayEvents::onAnswerCompleted(Board().Found(answer));
    return true;
}

// Hands the badge to its provider, or pays it out as a coin if it has none.
void Cell::Collect() {
    const TypeCell badge = Data().badge;
    if (badge == TypeCell::NONE) return;
    const BadgeLook& look = LookOf(badge);
    // Added with "or", since a later square of the same answer without a praised badge must not
    // undo it.
    Board().hasItem_ |= look.praised;
    // Told while the badge is still in the model, because listeners get just the cell and have to
    // read the kind from it.
    PlayEvents::onBadgeRevealed(*this);
    // The provider takes over from here: no coin is owed, and the badge isn't cleared by this
    // method.
    if (ItemProvider* items = ItemProvider::Of(badge)) return items->Collect(*this);

    // The amount is booked before the coin flies, so it doesn't hang on the animation reaching its
    // end.
    const int coin = CurrencyController::Owe({.amount = Const::GOLD_ONE_STAR, .from = look.source});
    MonoUtils::MoveOneGold(coin, {.from = WorldPosition()});
    InitState(TypeCell::NONE);
}

void Cell::ShowAnswer(float delay, std::optional<Vec2> from) {
    // The result is ignored on purpose: a letter that was known before is still animated, as a
    // guide needs. The delay below holds back the picture, not the state.
    Promise();
    // `from` is captured by value, since the delayed call runs after this method has returned.
    const auto show = [this, from] {
        // Has to precede `AnimateLetter`, which makes `filled` active; after that `FlyIn` would
        // return without moving anything.
        if (from) FlyIn(*from);
        AnimateLetter(from ? kFlyingSize : 0);
    };
    if (delay > 0)
        After(delay, show);
    else
        show();
}

void Cell::ShowHint() {
    if (!Promise()) return;
    // With a listener nothing is drawn here. The square counts as shown but looks empty until an
    // animation is started for it.
    if (PlayEvents::onHintFlight.HasListeners())
        PlayEvents::onHintFlight(*this);
    else
        EffectHintShowDone();
}

void Cell::EffectHintShowDone(float size) {
    AnimateLetter(size);
    CreateEffectStar();
}

void Cell::CreateEffectStar() {
    Spawn<Particles>("letter_sparkle");
}

void Cell::FlyIn(Vec2 from) {
    if (filled->ActiveSelf()) return;
    // The place is given in the world, but `filled` is positioned within this square, so it flies
    // home to zero.
    filled->position = FromWorld(from);
    filled->Raise(DrawnAt().layer, DrawnAt().order + 1);   // Over the squares on its way.
    MoveTo(*filled, {}, kFlySeconds).Then([this] { filled->PutBack(); });
}

void Cell::AnimateLetter(float size) {
    // Half of the 0.4 seconds goes to the peak and half back to 1, in step with the filled square
    // below.
    ScaleTo(*letterText, kLetterPeak, kFillSeconds / 2).Then([this] {
        ScaleTo(*letterText, 1, kFillSeconds / 2).With(Ease::InOutQuad);
    });
    if (filled->ActiveSelf()) return;   // For a guide: only the letter moves.
    filled->Show();
    filled->scale = {size, size};
    ScaleTo(*filled, kPeak, kFillSeconds / 2).Then([this] {
        ScaleTo(*filled, 1, kFillSeconds / 2).With(Ease::InOutQuad).Then([this] {
            // The empty face stays beneath until the filled square has settled; dropped earlier,
            // it would leave a hole around a square that is still small.
            ChangeSpriteCell();
            // The list is emptied as it is taken, so a later animation doesn't celebrate the same
            // answers again.
            for (int answer : std::exchange(completed_, {}))
                Board().ShowAnimFinishAnswer(answer);
        });
    });
}

void Cell::VibrateCell(Vec2 by) {
    Shake(*this, home_, {.by = by});
    Flash(kFlash, 0.25f);
}

void Cell::Cheer(float delay) {
    // The peak is relative to the present scale because boards of different sizes scale their
    // squares differently. At 0.5 it is 0.54.
    ScaleTo(*this, scale.x * kCheerPeak, kCheerSeconds).After(delay).Repeat(2, true);
    Flash(kCheerLight, kCheerSeconds).After(delay);
}

Tween Cell::Flash(float white, float seconds) {
    return ValueTo(*this, 0, white, seconds,
                   [this](float value) { face->color = Lerp(color_, Color{}, value); })
        .Repeat(2, true);
}

void Cell::ToggleAdsInCell(bool isOffAll) {
    // The old button goes in either case, so offering twice leaves one button.
    if (letterOffer_) letterOffer_->Destroy();
    letterOffer_ = isOffAll ? nullptr : &Spawn("letter_offer");
}

void Cell::HighLightCell(float delay) {
    // Two running tweens would both write `shine_`.
    KillTween(shining_);
    shining_ = ValueTo(*this, 0, 1, kShineSeconds, [this](float value) { shine_ = value; })
                   .With(Ease::OutBack)
                   .After(delay);
}

void Cell::OffHighLight() {
    // Stopped before the reset, or the tween would raise `shine_` again.
    KillTween(shining_);
    shine_ = 0;
}

Component::Touches Cell::TakenTouches() const {
    // An offer takes clicks in any mode; without one the square must be shown and the mode must
    // note words.
    return letterOffer_ || (IsShown() && Board().Rules().notesWords) ? Touches::Clicks
                                                                     : Touches::None;
}

void Cell::OnClick(const Pointer&) {
    letterOffer_ ? PlayEvents::onLetterWanted(*this) : ShowDictionary();
}

void Cell::ShowDictionary() {
    if (CUtils::GetIDLanguage() != 0) return;   // Only English words have meanings.
    std::vector<std::string> words;
    for (int answer : Data().answers) {
        // Where two answers cross and one still has a hidden letter, just the complete one is
        // looked up.
        if (Board().Model().CheckLineWordIsShow(answer))
            words.push_back(Letters::Lower(Board().Answer(answer)));
    }
    if (words.empty()) return;
    // Filled in before the dialog is opened, so the words are there for it to read.
    ConfigController::instance.listWordPass = std::move(words);
    ConfigController::instance.isShowDicByClickCell = true;
    DialogController::instance->ShowDialog(DialogType::dictionary, DialogShow::REPLACE_CURRENT);
    PlayEvents::onWordsLookedUp();
}
