#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/liveops/teamevents/quest/TeamQuestData.h"

class Image;
class Text;

// One way to draw a quest's goals.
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

// The first picture stands for both goals.
class DoubleEventTargetView final : public EventTargetCellView {
 public:
  static void Describe(Description<DoubleEventTargetView>& type);

  void SetEventTargetCellView(const std::vector<QuestTaskGoal>& eventTargets) override;
  bool CanSetEventTarget(const std::vector<QuestTaskGoal>& goals) const override { return goals.size() == 2; }

 private:
  std::vector<Ref<Image>> taskImages;
  std::vector<Ref<Text>> targetTexts;
  // If there is one, it stands for two equal amounts.
  Ref<Text> singleText;
};

// Shows goals in the first of its cells that can.
class EventTargetView final : public Component {
 public:
  static void Describe(Description<EventTargetView>& type);

  void SetUI(const EventTargetData& eventTargetData);

 private:
  std::vector<Ref<EventTargetCellView>> eventTargetCellViews;
};

// Shows the goals of the player's quest wherever it is placed, and nothing while he has none that counts.
class TeamQuestIconSetter final : public Component {
 public:
  static void Describe(Description<TeamQuestIconSetter>& type);

  void OnCheckForTeamQuestIcon();

  void OnEnabled() override;

 private:
  Ref<EventTargetView> eventTargetView;
};
