#pragma once

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

class Match3TargetObjectViewItemUI;
class Text;
struct Match3TargetItemBaseModel;

// A goal's picture with what is collected of how much.
class GoalProgressRow : public Component {
 public:
  static void Describe(Description<GoalProgressRow>& type);

 protected:
  enum class Paint { White, Red, Green };

  void ShowGoal(const Match3TargetItemBaseModel& goal, Paint current, Paint target);
  // For what is collected without a number to reach.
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

// In the warning before a level is left.
class LevelQuitPopupTargetItem final : public GoalProgressRow {
 public:
  static void Describe(Description<LevelQuitPopupTargetItem>& type);

  void Init(const Match3TargetItemBaseModel& goal);
  // The coins of a level without goals.
  void Init(int count);
};

// In LevelOutOfMovesPopup.
class LevelRemainItem final : public GoalProgressRow {
 public:
  static void Describe(Description<LevelRemainItem>& type);

  void Init(const Match3TargetItemBaseModel& goal);
};
