#pragma once

#include <memory>
#include <span>

#include "engine/objects/Component.h"
#include "game/board/core/goals/Match3TargetItemBaseModel.h"

class Template;
class Text;

// Shows what was missing when the moves ran out: each open goal with the pieces that are left. If only one goal is
// open, a bar shows how far it is. Belongs to a page that offers more moves.
class MissingGoals final : public Component {
 public:
  static void Describe(Description<MissingGoals>& type);

  // Call this when the page shows its offer, because the line is then scaled to fit. Without open goals the page stays
  // as it is.
  void Show();

 private:
  void ShowProgress(const Match3TargetItemBaseModel& goal);
  void ShowInLine(std::span<const GoalModelPtr> open);
  GameObject& AddGoal(const Match3TargetItemBaseModel& goal);

  // Says how many pieces are missing, if only a few of a single goal are left. Otherwise the text stays as it is.
  Ref<Text> heading;
  // The line with the offer, an arrow and the goals. It shrinks if it is too long. Null on pages that show the goals
  // elsewhere.
  Ref<GameObject> line;
  Ref<GameObject> arrow;
  Ref<GameObject> goals;
  std::shared_ptr<const Template> goalTemplate;
  Ref<GameObject> bar;
};
