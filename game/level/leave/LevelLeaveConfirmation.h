#pragma once

#include <deque>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"

class LevelTargetProgressPanel;
class LossCollectionBoard;

NAMED_ENUM(LostPanelType, showTargetProgress, showBoosterRush, showEventCollectable);

// Tells players what they lose by leaving the level, in one or two warnings.
class LevelLeaveConfirmation final : public Component {
 public:
  struct AvaliblePanel {
    static void Describe(Description<AvaliblePanel>& description);

    LostPanelType type{};
    Ref<GameObject> parentObject;
  };

  static void Describe(Description<LevelLeaveConfirmation>& type);

  // Chooses the warnings and shows the first one. `exitAction` runs after the last one.
  void DecidePanelView(Callback<> exitAction);
  // Shows the next warning. After the last one, runs the exit action.
  void TryToExitPanel();

 private:
  // Ignores all presses for a moment, after a new warning has appeared.
  void HoldPresses();
  void ActivatePanelView(LostPanelType type);

  std::deque<LostPanelType> panelToShow;
  std::vector<AvaliblePanel> allAvaliblePanel;
  Ref<LevelTargetProgressPanel> levelTargetProgressPanel;
  Ref<GameObject> boosterRushLevelEnter;
  Ref<LossCollectionBoard> eventRewardBoard;
  Callback<> exitAction;
};
