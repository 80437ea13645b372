#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/liveops/teamevents/quest/TeamQuestData.h"

class Image;
class Text;

// The base class of the views that show a quest's goals: one for a single goal, one for a pair.
class EventTargetCellView : public Component {
 public:
  static constexpr char EventTargetTextFormat[] = "x{0}";

  virtual void SetEventTargetCellView(const std::vector<QuestTaskGoal>& eventTargets);
  virtual bool CanSetEventTarget(const std::vector<QuestTaskGoal>& eventTargets) const = 0;
  void ResetCellView();
};

class SingleEventTargetView final : public EventTargetCellView {
 public:
  static void Describe(Description<SingleEventTargetView>& type);

  void SetEventTargetCellView(const std::vector<QuestTaskGoal>& eventTargets) override;
  bool CanSetEventTarget(const std::vector<QuestTaskGoal>& goals) const override { return goals.size() == 1; }

 private:
  Ref<Image> taskImage;
  Ref<Text> targetText;
};

// Shows two goals with a single picture, the first of `taskImages`.
class DoubleEventTargetView final : public EventTargetCellView {
 public:
  static void Describe(Description<DoubleEventTargetView>& type);

  void SetEventTargetCellView(const std::vector<QuestTaskGoal>& eventTargets) override;
  bool CanSetEventTarget(const std::vector<QuestTaskGoal>& goals) const override { return goals.size() == 2; }

 private:
  std::vector<Ref<Image>> taskImages;
  std::vector<Ref<Text>> targetTexts;
  // Shows the amount if it is the same for both goals. Optional.
  Ref<Text> singleText;
};

// Shows a quest's goals in the first of its views that fits their number.
class EventTargetView final : public Component {
 public:
  static void Describe(Description<EventTargetView>& type);

  void SetUI(const EventTargetData& eventTargetData);

 private:
  std::vector<Ref<EventTargetCellView>> eventTargetCellViews;
};

// Shows the goals of the player's current quest on any screen. Hidden if there is no quest, or if the event isn't
// running.
class TeamQuestIconSetter final : public Component {
 public:
  static void Describe(Description<TeamQuestIconSetter>& type);

  void OnCheckForTeamQuestIcon();

  void OnEnabled() override;

 private:
  Ref<EventTargetView> eventTargetView;
};
