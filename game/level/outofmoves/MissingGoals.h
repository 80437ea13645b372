#pragma once

#include <memory>
#include <span>

#include "engine/objects/Component.h"
#include "game/board/core/goals/Match3TargetItemBaseModel.h"

class Template;
class Text;

// What was still to do when the moves ran out, on a page that offers more of them: each open goal with the pieces that
// are left, and for a single one how far it has come.
class MissingGoals final : public Component {
 public:
  static void Describe(Description<MissingGoals>& type);

  // Once the offer beside it is complete. In a level without open goals the page stays as it is.
  void Show();

 private:
  void ShowProgress(const Match3TargetItemBaseModel& goal);
  void ShowInLine(std::span<const GoalModelPtr> open);
  GameObject& AddGoal(const Match3TargetItemBaseModel& goal);

  // Names the number when there is little left of one goal.
  Ref<Text> heading;
  // The goals, perhaps behind the offer and an arrow; shrinks to fit. On a page without it they stand elsewhere.
  Ref<GameObject> line;
  Ref<GameObject> arrow;
  Ref<GameObject> goals;
  std::shared_ptr<const Template> goalTemplate;
  Ref<GameObject> bar;
};
