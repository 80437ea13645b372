/*
 * Opens a reusable speech bubble at a target, fits it to its content and closes it again. The
 * OnShowPopUpInformation overloads only prepare their arguments and hand them to Show, which
 * places the bubble, fills and measures it, keeps it inside the limits, and then starts the
 * animation and the listening for touches. Each of these steps builds on sizes or positions set
 * before it. The timer, a touch, the back key and a resize all close the bubble through HidePopUp.
 * Opening and closing share `motion`, so that only one of them drives the scale.
 */
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"

#include <algorithm>
#include <cmath>

#include "engine/files/Assets.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/shell/widgets/ImageTextItem.h"
#include "game/shell/widgets/TouchDetectors.h"

REGISTER(RewardInfoPopUp);

namespace {

constexpr float kTailFromEnd = 90;
constexpr float kOvershoot = 1.1f;
constexpr float kStepSeconds = 0.2f;
constexpr float kStaySeconds = 2;

Vec3 PlaceOf(const GameObject& target) {
  // A widget's position need not be its middle, so use its centre. Other objects have no rectangle
  // and give their position.
  const Rect* const widget = target.Get<Rect>();
  return widget ? widget->WorldCenter() : target.Position();
}

std::string WithSprite(std::string_view text, int spriteIndex) {
  // The inner call builds the tag, and the outer one puts it into the text. With index 4, "Win
  // {0}" becomes "Win <size=40> <sprite=4> </size>".
  return Format(text, Format("<size=40> <sprite={0}> </size>", spriteIndex));
}

}  // namespace

void InfoMessageTheme::Describe(Description<InfoMessageTheme>& type) {
  using Self = InfoMessageTheme;
  type.Field("textColor", &Self::textColor)
      .Field("textSize", &Self::textSize)
      .Field("isUseOutline", &Self::isUseOutline)
      .Field("outlineColor", &Self::outlineColor);
}

void RewardInfoPopUp::Describe(Description<RewardInfoPopUp>& type) {
  using Self = RewardInfoPopUp;
  type.Field("mainParent", &Self::mainParent)
      .Field("mainPopUpTransform", &Self::mainPopUpTransform)
      .Field("contentTarget", &Self::contentTarget)
      .Field("contentParent", &Self::contentParent)
      .Field("totalWidthAndHeightParent", &Self::totalWidthAndHeightParent)
      .Field("popUpContentOffset", &Self::popUpContentOffset)
      .Field("bottomLeftPosition", &Self::bottomLeftPosition)
      .Field("topRightPosition", &Self::topRightPosition)
      .Field("imageBgParent", &Self::imageBgParent)
      .Field("informationText", &Self::informationText)
      .Field("maxTextWidth", &Self::maxTextWidth)
      .Field("rewardsContentParent", &Self::rewardsContentParent)
      .Field("seasonPassInfoPopUpRewards", &Self::seasonPassInfoPopUpRewards)
      .Field("m_imageCollection", &Self::m_imageCollection)
      .Field("plusSigns", &Self::plusSigns)
      .Field("maxItemCountInRow", &Self::maxItemCountInRow)
      .Field("inputTouchDetector", &Self::inputTouchDetector)
      .Field("touchDelay", &Self::touchDelay)
      .Field("turnsToSide", &Self::turnsToSide)
      .Field("IMg", &Self::IMg)
      .Field("Offset", &Self::Offset)
      .Field("OffsetDefault", &Self::OffsetDefault)
      .Call("HidePopUp", &Self::HidePopUp);
}

void RewardInfoPopUp::OnShowPopUpInformation(Rewards rewards, const GameObject* target, Layout layout) {
  Show({}, rewards, target, layout, {}, true);
}

void RewardInfoPopUp::OnShowPopUpInformation(std::string_view text, Rewards rewards, const GameObject* target,
                                             Layout layout, const Theme& theme) {
  Show(text, rewards, target, layout, theme, true);
}

void RewardInfoPopUp::OnShowPopUpInformation(std::string_view text, int spriteIndex, Rewards rewards,
                                             const GameObject* target, Layout layout, const Theme& theme) {
  Show(WithSprite(text, spriteIndex), rewards, target, layout, theme, true);
}

void RewardInfoPopUp::OnShowPopUpInformation(std::string_view text, const GameObject* target, Layout layout,
                                             const Theme& theme, bool closeOnTouch) {
  Show(text, {}, target, layout, theme, closeOnTouch);
}

void RewardInfoPopUp::OnShowPopUpInformation(std::string_view text, int spriteIndex, const GameObject* target,
                                             Layout layout, const Theme& theme, bool closeOnTouch) {
  Show(WithSprite(text, spriteIndex), {}, target, layout, theme, closeOnTouch);
}

void RewardInfoPopUp::OnUpdate() {
  if (mainParent->IsActive() && Input::BackPressed()) HidePopUp();
}

// When the screen turns, the target moves and the bubble would point at something else, so hide it.
void RewardInfoPopUp::OnResized() {
  if (mainParent->IsActive()) HidePopUp();
}

void RewardInfoPopUp::Show(std::string_view text, Rewards rewards, const GameObject* target, Layout layout,
                           const Theme& theme, bool closeOnTouch) {
  // This comes before any change, so a bubble that is already open stays as it is.
  if (!target) return;
  mainParent->SetActive(true);
  // An earlier animation may have left another scale. KeepInside measures in world units, so the
  // bubble must have its full size until PopIn shrinks it.
  mainParent->SetLocalScale(1);
  const Vec2 direction = PointAt(*target, layout);

  const Vec2 listed = ShowRewards(rewards);
  const Vec2 message = ShowMessage(text, theme.value_or(InfoMessageTheme()));
  // Rewards and message are stacked: the wider one sets the width, and the heights add up. Rewards
  // of 300 x 120 and a message of 400 x 50 give 400 x 170, plus the offset.
  const Vec2 size = Vec2(std::max(listed.x, message.x), listed.y + message.y) + popUpContentOffset;
  imageBgParent->SetSize(size);
  // Moves the bubble sideways until the tail is 90 from its end. A width of 400 gives 110; at 180
  // or less the result is 0, since the tail is already that near.
  const float aside = turnsToSide ? std::max(size.x / 2 - kTailFromEnd, 0.f) : 0;
  // Half the size along the direction puts the near edge at the target. For a 400 x 200 bubble
  // that opens upwards from the left half, with turnsToSide, this is (110, 100).
  imageBgParent->SetAnchoredPosition(size * direction * 0.5f + Vec2(IsInLeftHalf(*target) ? aside : -aside, 0));
  // Corrects only the axis along the target's side. Moving the bubble on the other axis would push
  // it over its target or away from it.
  KeepInside(layout == Layout::VERTICAL ? 1 : 0);

  PopIn();
  // The bubble is reused, so drop the listener and the delay of the last call first. Otherwise an
  // old touch action could close a bubble opened with closeOnTouch false.
  StopListening();
  if (!closeOnTouch) return;
  const auto listen = [this] { inputTouchDetector->RegisterTouchAction(this, &RewardInfoPopUp::HidePopUp); };
  if (touchDelay <= 0) return listen();
  untilListening = Tween::After(this, touchDelay, listen);
}

bool RewardInfoPopUp::IsInLeftHalf(const GameObject& target) const {
  return PlaceOf(target).x < totalWidthAndHeightParent->WorldCenter().x;
}

Vec2 RewardInfoPopUp::PointAt(const GameObject& target, Layout layout) {
  const Vec3 place = PlaceOf(target);
  const Vec3 middle = totalWidthAndHeightParent->WorldCenter();
  const bool isBeside = layout == Layout::VERTICAL;
  // The first half is the left one for a bubble beside its target, and the lower one for a bubble
  // above or below it.
  const bool isInFirstHalf = isBeside ? place.x < middle.x : place.y < middle.y;
  // The turn matches the returned direction. A target in the lower half gives 180 and a bubble
  // that opens upwards, and one in the left half gives 90 and a bubble that opens to the right.
  const float turn = isBeside ? (isInFirstHalf ? 90.f : 270.f) : (isInFirstHalf ? 180.f : 0.f);

  mainParent->SetPosition(place);
  mainPopUpTransform->SetLocalAngle(turn);
  // Read contentTarget only after the move and the turn, so that the content goes to its new
  // position. Only the position is copied, not the angle.
  contentParent->SetPosition(contentTarget->Position());
  IMg->SetLocalPosition({IMg->LocalPosition().x, turn == 0 ? OffsetDefault : Offset});
  const float sign = isInFirstHalf ? 1 : -1;
  return isBeside ? Vec2(sign, 0) : Vec2(0, sign);
}

Vec2 RewardInfoPopUp::ShowRewards(Rewards rewards) {
  const size_t count = std::min(rewards.size(), seasonPassInfoPopUpRewards.size());
  // At least 1, because the row size is used as a divisor below.
  const size_t perRow = size_t(std::max(1, maxItemCountInRow));
  for (size_t i = 0; i < seasonPassInfoPopUpRewards.size(); ++i) {
    ImageTextItem& slot = *seasonPassInfoPopUpRewards[i];
    slot.Object().SetActive(i < count);
    // The first slot of a row decides for the whole row. With 5 rewards and 3 per row, slots 0 and
    // 3 show their rows, and slot 6 hides the third.
    if (i % perRow == 0) slot.Object().Parent()->SetActive(i < count);
    if (i < count) slot.Init(m_imageCollection->GetItemImage(rewards[i].itemType), rewards[i].AmountDisplayString());
  }
  // Rounds up, so a row that is partly filled counts: 5 rewards at 3 per row make 2 rows.
  const size_t rows = (count + perRow - 1) / perRow;
  // A plus stands between neighbours in a row, so each row needs one less than its rewards. 5
  // rewards in 2 rows need 3. Without rewards both numbers are 0, and the subtraction can't wrap
  // around.
  for (size_t i = 0; i < plusSigns.size(); ++i) plusSigns[i]->SetActive(i < count - rows);
  rewardsContentParent->Object().SetActive(count > 0);
  return count > 0 ? rewardsContentParent->Size() : Vec2();
}

Vec2 RewardInfoPopUp::ShowMessage(std::string_view text, const InfoMessageTheme& theme) {
  Text& label = *informationText;
  label.Object().SetActive(!text.empty());
  if (text.empty()) return {};
  label.SetText(text);
  label.SetColor(theme.textColor);
  label.SetSize(float(theme.textSize));
  // The label keeps its last outline colour, so a theme without an outline must set a clear one.
  label.SetOutlineColor(theme.isUseOutline ? theme.outlineColor : Color::Clear());
  const Vec2 needed = label.PreferredSize(maxTextWidth);
  // Rounded up, so that the label is never smaller than the text needs: 310.2 becomes 311.
  const Vec2 size(std::ceil(needed.x), std::ceil(needed.y));
  label.GetRect().SetSize(size);
  return size;
}

void RewardInfoPopUp::KeepInside(int axis) {
  const Box bubble = imageBgParent->WorldBox();
  const float below = bottomLeftPosition->WorldCenter()[axis] - bubble.min[axis];
  const float above = bubble.max[axis] - topRightPosition->WorldCenter()[axis];
  Vec3 position = imageBgParent->Object().Position();
  // A positive `below` or `above` is how far the bubble sticks out on that side. If the lower
  // limit is 10 and the bubble starts at 4, it moves by 6. If it sticks out on both sides, the
  // lower limit wins.
  position[axis] += below >= 0 ? below : -std::max(0.f, above);
  imageBgParent->Object().SetPosition(position);
}

void RewardInfoPopUp::PopIn() {
  motion.Kill();
  // The bubble grows from nothing to slightly over its size and settles in 0.4 seconds. The 2
  // seconds of waiting start after that.
  mainParent->SetLocalScale(0);
  motion = Tween::Sequence(this)
               .Append(Tween::Scale(mainParent, kOvershoot, kStepSeconds))
               .Append(Tween::Scale(mainParent, 1, kStepSeconds))
               .Interval(kStaySeconds)
               .OnComplete(this, &RewardInfoPopUp::HidePopUp);
}

void RewardInfoPopUp::HidePopUp() {
  StopListening();
  motion.Kill();
  // The bubble stays active while it shrinks, as the animation couldn't be seen otherwise. Opening
  // it again in that time replaces this tween.
  motion = Tween::Scale(mainParent, 0, kStepSeconds).OnComplete(this, [this] { mainParent->SetActive(false); });
}

void RewardInfoPopUp::StopListening() {
  // The delay may still be running with no action registered yet. Without this, it would register
  // one after the bubble has closed.
  untilListening.Kill();
  if (inputTouchDetector) inputTouchDetector->UnRegisterTouchAction(this, &RewardInfoPopUp::HidePopUp);
}
