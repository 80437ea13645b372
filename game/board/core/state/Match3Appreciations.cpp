/*
 * Shows a word of praise over the board, with a voice to match. ShowAppreciationText starts a
 * routine that waits, draws one of the words, fits it between the edges of the active area and
 * hands it to the item, which animates and hides itself. One item is used again for each praise,
 * so callers should ask CanShowAppreciationText first.
 */
#include "game/board/core/state/Match3Appreciations.h"

#include "engine/draw/SpriteView.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "engine/ui/Group.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/localisation/TermStore.h"

REGISTER(Match3AppreciationItem);
REGISTER(Match3Appreciations);

namespace {

using enum GameplayAudioClipEnum;

constexpr float kBeforePraise = 1;
// One drawn number picks the voice, the term, the picture and the AppreciationType, so all four
// must keep the same order and length.
constexpr GameplayAudioClipEnum kVoices[] = {Amazing_AudioClip, Classy_AudioClip,   Fabulous_AudioClip,
                                             Iconic_AudioClip,  Stunning_AudioClip, Stylish_AudioClip};
constexpr const char* kPraiseTerms[] = {"praise.wow",   "praise.bravo",     "praise.fantastic",
                                        "praise.super", "praise.delicious", "praise.yay"};

// Returns the left and the right edge of the active area, in world coordinates.
std::pair<float, float> EdgesOfBoard() {
  const MyBoardManager& board = *MyBoardManager::Instance;
  const MultiBoardBaseModel& area = board.currentLevel->boardBaseAreas[size_t(board.activeBoardAreaIndex)];
  // Square positions are middles, so half a square is added on each side: columns at -4 to 4 give
  // edges at -4.5 and 4.5.
  return {board.SquarePositionToRealGlobalPosition(area.startPosition).x - 0.5f,
          board.SquarePositionToRealGlobalPosition(area.endPosition).x + 0.5f};
}

}  // namespace

void Match3AppreciationItem::Describe(Description<Match3AppreciationItem>& type) {
  type.Field("appreciationImage", &Match3AppreciationItem::appreciationImage)
      .Field("lettering", &Match3AppreciationItem::lettering)
      .Field("animationDuration", &Match3AppreciationItem::animationDuration)
      .Field("moveDistance", &Match3AppreciationItem::moveDistance)
      .Field("holdDuration", &Match3AppreciationItem::holdDuration)
      .Field("MoveDuration", &Match3AppreciationItem::MoveDuration);
}

void Match3AppreciationItem::Initialize(AppreciationType praise, SpritePtr AppreciationText, Vec3 Position) {
  shownType = praise;
  appreciationImage->SetSprite(std::move(AppreciationText));
  lettering->SetTerm(kPraiseTerms[int(praise)]);
  // The picture is used for English and the translated text for other languages. A longer language
  // code that begins with kEnglish counts as English too.
  const bool isEnglish = Terms::Language().starts_with(TermStore::kEnglish);
  appreciationImage->Object().SetActive(isEnglish);
  lettering->Object().SetActive(!isEnglish);
  Object().SetLocalPosition(Position);
}

float Match3AppreciationItem::Width() const {
  // Works only after Initialize and while the item is active. In an inactive item the picture
  // counts as hidden, and the text would be measured instead. The item's own scale is left out,
  // because Show sets it later.
  const bool isPicture = appreciationImage->Object().IsActiveInTree();
  const float width = isPicture ? appreciationImage->Size().x : lettering->TextBounds().Width();
  return width * (isPicture ? appreciationImage->Object() : lettering->Object()).LocalScale().x;
}

void Match3AppreciationItem::Show(float scale) {
  GameObject& word = Object();
  word.SetLocalScale(0);
  Group& whole = *word.Get<Group>();
  whole.SetAlpha(0);
  // Hides the word at the end, and also if a new level cuts the animation short.
  const auto hide = [this] { Object().SetActive(false); };
  // The word grows and is fully opaque halfway through, then rests, then rises while it fades. The
  // end height is taken from the position at this moment, so the item must be placed before Show.
  Tween::Sequence(this)
      .Append(Tween::Scale(word, scale, animationDuration).SetEase(Ease::Linear))
      .Join(Tween::Fade(&whole, 1, animationDuration / 2))
      .Interval(holdDuration)
      .Append(Tween::MoveY(word, word.LocalPosition().y + moveDistance, MoveDuration).SetEase(Ease::Linear))
      .Join(Tween::Fade(&whole, 0, MoveDuration))
      .OnKill(this, hide);
}

void Match3Appreciations::Describe(Description<Match3Appreciations>& type) {
  type.Field("DisplayItem", &Match3Appreciations::DisplayItem).Field("pictures", &Match3Appreciations::pictures);
}

bool Match3Appreciations::CanShowAppreciationText() const {
  // The routine covers the wait before the word appears, and the active item covers the animation
  // after the routine has ended.
  return !DisplayItem->Object().IsActiveInTree() && !_Appreciation;
}

void Match3Appreciations::ShowAppreciationText(AppreciationType /*asked*/, SquarePos position) {
  // The kind asked for is ignored, since the routine draws one itself. The place is worked out
  // before the wait, so a board that slides meanwhile doesn't change it.
  _Appreciation = Run(Praise(MyBoardManager::Instance->SquarePositionToRealGlobalPosition(position)));
}

Routine Match3Appreciations::Praise(Vec2 place) {
  co_await Seconds(kBeforePraise);
  const int drawn = Random::Range(0, int(std::size(kVoices)));
  DisplayItem->Object().SetActive(true);
  DisplayItem->Initialize(AppreciationType(drawn), pictures.at(size_t(drawn)), place);
  // Keep the word on the board, so that it doesn't cover the panels beside it.
  const auto [left, right] = EdgesOfBoard();
  // Shrinks only words wider than the board. On a board 9 wide, a word of 12 gets scale 0.75 and
  // no play, so it sits in the middle. A word of 5 keeps its size and may move 2 to either side.
  const float scale = std::min(1.0f, (right - left) / DisplayItem->Width());
  // Rounding could make this slightly negative, and std::clamp needs its lower bound not to exceed
  // the upper one.
  const float play = std::max((right - left - DisplayItem->Width() * scale) / 2, 0.0f);
  const float middle = (left + right) / 2;
  place.x = std::clamp(place.x, middle - play, middle + play);
  DisplayItem->Object().SetLocalPosition(place);
  AudioManager::Play(kVoices[drawn]);
  DisplayItem->Show(scale);
}
