/*
 * Opens a bubble with buttons at a target and closes it at the next touch. ShowUserActionPopup
 * picks the buttons, sizes the background, places it and then starts the opening animation. A
 * touch leads through HidePopUp and a short delay to Shrink, while a resize calls Shrink directly.
 * Opening and closing share the tween in motion, so each one stops the other.
 */
#include "game/hud/shelf/UserActionPopup.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"
#include "game/shell/shelf/ContentFollower.h"
#include "game/shell/widgets/LayoutRefresher.h"
#include "game/shell/widgets/TouchDetectors.h"

REGISTER(UserActionPopup);

namespace {

constexpr float kStepSeconds = 0.2f;
constexpr float kOvershoot = 1.1f;
constexpr float kHideDelay = 0.1f;

// Returns how far the range from `low` to `high` must move to lie between `least` and `most`.
float ShiftInto(float low, float high, float least, float most) {
  // With limits 0 and 1000, a range from -20 to 180 gives 20, one from 900 to 1100 gives -100, and
  // one from 100 to 300 gives 0.
  return low <= least ? least - low : std::min(most - high, 0.0f);
}

}  // namespace

void UserActionPopup::MyButton::Describe(Description<MyButton>& type) {
  type.Field("buttonType", &MyButton::buttonType).Field("button", &MyButton::button);
}

void UserActionPopup::Describe(Description<UserActionPopup>& type) {
  using Self = UserActionPopup;
  type.Field("AllButtons", &Self::AllButtons)
      .Field("mainParent", &Self::mainParent)
      .Field("mainPopUpTransform", &Self::mainPopUpTransform)
      .Field("contentTarget", &Self::contentTarget)
      .Field("contentParent", &Self::contentParent)
      .Field("totalWidthAndHeightParent", &Self::totalWidthAndHeightParent)
      .Field("popUpContentOffset", &Self::popUpContentOffset)
      .Field("bottomLeftPosition", &Self::bottomLeftPosition)
      .Field("topRightPosition", &Self::topRightPosition)
      .Field("imageBgParent", &Self::imageBgParent)
      .Field("popUpBGImage", &Self::popUpBGImage)
      .Field("inputTouchDetector", &Self::inputTouchDetector);
}

void UserActionPopup::ShowUserActionPopup(const std::vector<UserActionButton>& buttons, const Rect& target,
                                          InfoPopUpLayoutType layout) {
  if (std::exchange(isIn, true)) return;
  infoPopUpLayoutType = layout;
  // A closing animation may still be running, and its end would deactivate mainParent under the
  // new bubble.
  motion.Kill();
  mainParent->SetActive(true);
  // Place measures the background's corners in the world, so the scale must be 1 until it is done.
  // Only then does it drop to 0 for the animation.
  mainParent->SetLocalScale(1);
  ShowButtons(buttons);
  Place(target.Object().Position());
  mainParent->SetLocalScale(0);
  motion = Tween::Sequence(this)
               .Append(Tween::Scale(mainParent, kOvershoot, kStepSeconds))
               .Append(Tween::Scale(mainParent, 1, kStepSeconds));
  inputTouchDetector->RegisterTouchAction(this, &UserActionPopup::HidePopUp);
}

void UserActionPopup::ShowButtons(const std::vector<UserActionButton>& buttons) {
  for (const MyButton& entry : AllButtons) entry.button->Object().SetActive(false);
  for (const UserActionButton& request : buttons) {
    for (const MyButton& entry : AllButtons) {
      if (entry.buttonType != request.buttonType) continue;
      entry.button->Object().SetActive(true);
      // Removes the action of an earlier opening, so that a click runs only the new one.
      entry.button->OnClick.Clear();
      entry.button->OnClick.Add(this, request.buttonClickAction);
    }
  }
  // The visible buttons have changed, so the layout must be refreshed before contentParent's size
  // is read.
  LayoutRefresher::RaiseOnLayoutRefresh();
  popUpBGImage->SetSize(contentParent->Size() + popUpContentOffset);
}

void UserActionPopup::Place(Vec3 target) {
  mainParent->SetPosition(target);
  const Vec3 middle = totalWidthAndHeightParent->WorldCenter();
  const bool isBeside = infoPopUpLayoutType == InfoPopUpLayoutType::VERTICAL;
  const bool isBefore = isBeside ? target.x < middle.x : target.y < middle.y;
  mainPopUpTransform->SetLocalAngle(isBeside ? (isBefore ? 90 : 270) : (isBefore ? 180 : 0));

  // The sign moves the bubble from the target towards the middle. Beside a target on the left, a
  // bubble 400 wide moves by +200, on the right by -200.
  const Vec2 half = popUpBGImage->Size() * (isBefore ? 0.5f : -0.5f);
  imageBgParent->SetPosition(contentTarget->Position());
  imageBgParent->SetLocalPosition(imageBgParent->LocalPosition() +
                                  (isBeside ? Vec3(half.x, 0, 0) : Vec3(0, half.y, 0)));

  const auto corners = popUpBGImage->Corners();
  const Vec3 least = bottomLeftPosition->Position();
  const Vec3 most = topRightPosition->Position();
  // The bubble slides only across the direction of its tail, so it stays on the same side of the
  // target.
  const Vec3 shift = isBeside ? Vec3(0, ShiftInto(corners[0].y, corners[2].y, least.y, most.y), 0)
                              : Vec3(ShiftInto(corners[0].x, corners[2].x, least.x, most.x), 0, 0);
  imageBgParent->SetPosition(imageBgParent->Position() + shift);
  ContentFollower::RaiseOnUpdateContentFollower();
}

// When the screen turns, the target moves and the bubble would point at something else, so hide it.
void UserActionPopup::OnResized() {
  if (isIn) Shrink();
}

void UserActionPopup::HidePopUp() {
  // More touches during the delay don't restart it.
  if (!pendingHide.IsRunning()) pendingHide = Tween::After(this, kHideDelay, &UserActionPopup::Shrink);
}

void UserActionPopup::Shrink() {
  // Cleared when the closing starts, so a new bubble can open before this one has shrunk away.
  isIn = false;
  StopListening();
  motion.Kill();
  motion = Tween::Scale(mainParent, 0.0f, kStepSeconds).OnComplete(this, [this] { mainParent->SetActive(false); });
}

void UserActionPopup::StopListening() {
  if (inputTouchDetector) inputTouchDetector->UnRegisterTouchAction(this, &UserActionPopup::HidePopUp);
}

Vec3 UserActionPopup::GetScaleAccordingToUIPosition(float x, float y) const {
  const Vec2 middle = totalWidthAndHeightParent->Size() * 0.5f;
  // On an area of 1000 by 2000, the point (200, 1500) gives (1, 1, 1).
  return {x < middle.x ? 1.0f : -1.0f, y < middle.y ? -1.0f : 1.0f, 1};
}
