/*
 * Draws one row of goal progress and lets two popups choose its colours. The derived classes
 * decide from the current and needed amounts which Paint each number gets, and ShowGoal then sets
 * the picture, icons and both texts. The Paint of the current amount also picks the icon, so Green
 * means complete.
 */
#include "game/level/leave/GoalProgressRows.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/board/core/goals/Match3TargetItemBaseModel.h"
#include "game/board/core/goals/Match3TargetObjectViewItemUI.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"

REGISTER(GoalProgressRow);
REGISTER(LevelQuitPopupTargetItem);
REGISTER(LevelRemainItem);

namespace {

// Collecting more than needed also counts: 12 of 10 is reached.
bool IsReached(const Match3TargetItemBaseModel& goal) { return goal.current >= goal.amount; }

}  // namespace

void GoalProgressRow::Describe(Description<GoalProgressRow>& type) {
  using Self = GoalProgressRow;
  type.Field("completeIcon", &Self::completeIcon)
      .Field("notCompleteIcon", &Self::notCompleteIcon)
      .Field("targetView", &Self::targetView)
      .Field("CurrentText", &Self::CurrentText)
      .Field("TargetText", &Self::TargetText)
      .Field("OrangeOutline", &Self::OrangeOutline)
      .Field("RedOutline", &Self::RedOutline)
      .Field("GreenOutline", &Self::GreenOutline)
      .Field("whiteColor", &Self::whiteColor)
      .Field("RedColor", &Self::RedColor)
      .Field("GreenColor", &Self::GreenColor);
}

void GoalProgressRow::ShowGoal(const Match3TargetItemBaseModel& goal, Paint current, Paint target) {
  targetView->SetDropType(goal.match3targetItemType, false);
  // The icons follow the colour and not the amounts, so a caller that passes White for a reached
  // goal gets the icon for an incomplete one.
  completeIcon->SetActive(current == Paint::Green);
  notCompleteIcon->SetActive(current != Paint::Green);
  Write(*CurrentText, goal.current, current);
  Write(*TargetText, goal.amount, target);
}

void GoalProgressRow::HideTarget() {
  // The parent is switched off, so whatever else it holds disappears with the number. The current
  // amount then moves to the middle, with its height unchanged.
  TargetText->Object().Parent()->SetActive(false);
  CurrentText->SetAlign(TextAlign::Center);
  Rect& place = *CurrentText->Object().Get<Rect>();
  place.SetAnchoredPosition({0, place.AnchoredPosition().y});
}

void GoalProgressRow::Write(Text& label, int number, Paint paint) const {
  // The order must match Paint, whose value is the index: Green is 2 and takes the third pair. A
  // new Paint needs a new pair here.
  const std::pair<Color, Color> looks[] = {
      {whiteColor, OrangeOutline}, {RedColor, RedOutline}, {GreenColor, GreenOutline}};
  const auto [face, outline] = looks[int(paint)];
  label.SetPlain(Concat(number));
  label.SetColor(face);
  label.SetOutlineColor(outline);
  label.SetShadowColor(outline);
}

void LevelQuitPopupTargetItem::Describe(Description<LevelQuitPopupTargetItem>& type) { type.Base<GoalProgressRow>(); }

void LevelQuitPopupTargetItem::Init(const Match3TargetItemBaseModel& goal) {
  ShowGoal(goal, IsReached(goal) ? Paint::Green : Paint::Red, Paint::White);
}

void LevelQuitPopupTargetItem::Init(int count) {
  // The count fills both amounts because the model needs two. The second is written and then
  // hidden by HideTarget.
  ShowGoal({Match3TargetItemEnum::None, count, count}, Paint::White, Paint::Red);
  HideTarget();
}

void LevelRemainItem::Describe(Description<LevelRemainItem>& type) { type.Base<GoalProgressRow>(); }

void LevelRemainItem::Init(const Match3TargetItemBaseModel& goal) {
  if (IsReached(goal)) return ShowGoal(goal, Paint::Green, Paint::White);
  // For 3 of 10 this gives a white 3 and a red 10, where the quit popup gives a red 3 and a white
  // 10.
  ShowGoal(goal, Paint::White, Paint::Red);
}
