#pragma once

#include "engine/objects/Component.h"
#include "game/board/core/data/Match3DropTargetItemData.h"

class Match3TargetObjectViewItemUI;
class Text;

// A goal and its amount, on the panel at the start of a level and in the out-of-moves popup.
class LevelGoalItem final : public Component {
 public:
  static void Describe(Description<LevelGoalItem>& type);

  void Init(const Match3DropTargetItemData& goal);

 private:
  Ref<Match3TargetObjectViewItemUI> targetItemView;
  Ref<Text> text;
};

// A goal in LevelEnterPopup. Its template is "level/target-item".
class LevelTargetItem final : public Component {
 public:
  static void Describe(Description<LevelTargetItem>& type);

  void Init(const Match3DropTargetItemData& goal);
  void TurnOffAmountTextIfCoinTarget(Match3TargetItemEnum type);

 private:
  Ref<::Text> Text;
  Ref<::Text> Amount;
  Ref<Match3TargetObjectViewItemUI> targetItemView;
};
