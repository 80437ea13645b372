#include "game/level/outofmoves/MissingGoals.h"

#include "engine/audio/Audio.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/goals/Match3TargetObjectViewItemUI.h"
#include "game/level/goals/LevelGoalItem.h"

REGISTER(MissingGoals);

namespace {

// The heading says how many pieces are missing if there are at most `kFewPieces`, and no more than `kSmallShare` of the
// goal.
constexpr int kFewPieces = 15;
constexpr float kSmallShare = 0.4f;
// The width of a goal beside an offer, if there are one, two, or more goals. Without an offer, every goal gets the
// first width.
constexpr float kWidths[] = {172, 132, 104};
constexpr float kLineRoom = 780;
// In seconds. By then the popup has opened.
constexpr float kBeforeFilling = 0.4f;
constexpr float kFillSeconds = 0.6f;

}  // namespace

void MissingGoals::Describe(Description<MissingGoals>& type) {
  type.Field("heading", &MissingGoals::heading)
      .Field("line", &MissingGoals::line)
      .Field("arrow", &MissingGoals::arrow)
      .Field("goals", &MissingGoals::goals)
      .Field("goalTemplate", &MissingGoals::goalTemplate)
      .Field("bar", &MissingGoals::bar);
}

void MissingGoals::Show() {
  const Match3MyTargetItemManager* const manager = Match3MyTargetItemManager::Instance;
  if (!manager) return;
  const std::vector<GoalModelPtr> open = manager->GetUnfinishedTargets();
  if (open.size() == 1) ShowProgress(*open.front());
  if (line && !open.empty()) return ShowInLine(open);
  // On a page without a line, the bar alone shows a single goal.
  if (open.size() > 1) std::ranges::for_each(open, [this](const GoalModelPtr& goal) { AddGoal(*goal); });
}

void MissingGoals::ShowInLine(std::span<const GoalModelPtr> open) {
  if (arrow) arrow->SetActive(true);
  const float width = kWidths[arrow ? std::min(open.size(), std::size(kWidths)) - 1 : 0];
  for (const GoalModelPtr& goal : open) {
    GameObject& item = AddGoal(*goal);
    item.Get<Rect>()->SetSize({width, width});
    // The template is drawn for the width of a single goal.
    item.Children().front()->SetLocalScale(width / kWidths[0]);
  }
  Layout::SettleNow(*line);
  line->SetLocalScale(std::min(1.f, kLineRoom / line->Get<Rect>()->Width()));
}

GameObject& MissingGoals::AddGoal(const Match3TargetItemBaseModel& goal) {
  GameObject& item = goalTemplate->Spawn(goals);
  item.Get<LevelGoalItem>()->Init({.type = goal.match3targetItemType, .targetItemAmount = goal.Remaining()});
  return item;
}

void MissingGoals::ShowProgress(const Match3TargetItemBaseModel& goal) {
  const bool isNearlyMet = goal.Remaining() <= kFewPieces && goal.Remaining() <= goal.amount * kSmallShare;
  if (heading && isNearlyMet) heading->SetTerm("offer.left", goal.Remaining());
  bar->SetActive(true);
  bar->Get<Match3TargetObjectViewItemUI>()->SetDropType(goal.match3targetItemType, false);
  const auto show = [this, amount = goal.amount](float done) {
    bar->Find("fill")->Get<Image>()->SetFill(done / float(amount));
    bar->Find("label")->Get<Text>()->SetPlain(Concat(std::lround(done), " / ", amount));
  };
  show(0);
  const Tween filling = Tween::Value(this, 0.f, float(goal.current), kFillSeconds, show);
  filling.SetEase(Ease::OutCubic).SetUnscaled().SetDelay(kBeforeFilling);
  if (goal.current == 0) return;
  filling.OnStart([this] {
    Sound counting = Audio::Play("ui/count", {.loop = true, .owner = this});
    Tween::After(this, kFillSeconds, [counting]() mutable { counting.Stop(); });
  });
}
