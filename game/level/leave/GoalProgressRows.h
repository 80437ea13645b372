#pragma once

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

class Match3TargetObjectViewItemUI;
class Text;
struct Match3TargetItemBaseModel;

// Shows the progress of a goal: its picture, the collected amount and the needed amount.
class GoalProgressRow : public Component {
 public:
  static void Describe(Description<GoalProgressRow>& type);

 protected:
  enum class Paint { White, Red, Green };

  void ShowGoal(const Match3TargetItemBaseModel& goal, Paint current, Paint target);
  // Hides the needed amount, for things that are collected without a limit.
  void HideTarget();

  Ref<GameObject> completeIcon;
  Ref<GameObject> notCompleteIcon;

 private:
  void Write(Text& label, int number, Paint paint) const;

  Ref<Match3TargetObjectViewItemUI> targetView;
  Ref<Text> CurrentText;
  Ref<Text> TargetText;
  Color OrangeOutline;
  Color RedOutline;
  Color GreenOutline;
  Color whiteColor;
  Color RedColor;
  Color GreenColor;
};

// A goal in the warning before the player leaves a level.
class LevelQuitPopupTargetItem final : public GoalProgressRow {
 public:
  static void Describe(Description<LevelQuitPopupTargetItem>& type);

  void Init(const Match3TargetItemBaseModel& goal);
  // Shows the collected coins, for a level without goals.
  void Init(int count);
};

// A goal in LevelOutOfMovesPopup.
class LevelRemainItem final : public GoalProgressRow {
 public:
  static void Describe(Description<LevelRemainItem>& type);

  void Init(const Match3TargetItemBaseModel& goal);
};
