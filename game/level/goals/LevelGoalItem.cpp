/*
 * Fills two kinds of goal view from the same goal data. Both set the picture through the drop
 * type, but they leave out the amount for different reasons: LevelGoalItem when it is zero,
 * LevelTargetItem when the goal is coins.
 */
#include "game/level/goals/LevelGoalItem.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/board/core/goals/Match3MultiLanguageHelper.h"
#include "game/board/core/goals/Match3TargetObjectViewItemUI.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"

REGISTER(LevelGoalItem);
REGISTER(LevelTargetItem);

void LevelGoalItem::Describe(Description<LevelGoalItem>& type) {
  type.Field("targetItemView", &LevelGoalItem::targetItemView).Field("text", &LevelGoalItem::text);
}

void LevelGoalItem::Init(const Match3DropTargetItemData& goal) {
  targetItemView->SetDropType(goal.type, false);
  // An amount of 12 is written as "12", while 0 leaves the picture without a number.
  text->SetText(goal.targetItemAmount == 0 ? "" : Concat(goal.targetItemAmount));
}

void LevelTargetItem::Describe(Description<LevelTargetItem>& type) {
  type.Field("Text", &LevelTargetItem::Text)
      .Field("Amount", &LevelTargetItem::Amount)
      .Field("targetItemView", &LevelTargetItem::targetItemView);
}

void LevelTargetItem::Init(const Match3DropTargetItemData& goal) {
  Text->SetTerm(Match3MultiLanguageHelper::GetSingularTargetKey(goal.type));
  Amount->SetText(Concat(goal.targetItemAmount));
  targetItemView->SetDropType(goal.type, false);
  TurnOffAmountTextIfCoinTarget(goal.type);
}

void LevelTargetItem::TurnOffAmountTextIfCoinTarget(Match3TargetItemEnum type) {
  // Sets the state both ways, so an item that is filled again with another kind of goal gets its
  // amount back.
  Amount->Object().SetActive(type != Match3TargetItemEnum::CoinObstacle);
}
