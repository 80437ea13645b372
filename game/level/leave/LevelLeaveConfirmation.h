#pragma once

#include <deque>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"

class LevelTargetProgressPanel;
class LossCollectionBoard;

NAMED_ENUM(LostPanelType, showTargetProgress, showBoosterRush, showEventCollectable);

// Tells the player, in one or two warnings, what he loses by leaving the level.
class LevelLeaveConfirmation final : public Component {
 public:
  struct AvaliblePanel {
    static void Describe(Description<AvaliblePanel>& description);

    LostPanelType type{};
    Ref<GameObject> parentObject;
  };

  static void Describe(Description<LevelLeaveConfirmation>& type);

  // Shows the first warning.
  void DecidePanelView(Callback<> exitAction);
  // Shows the next one; after the last it runs the action, once.
  void TryToExitPanel();

 private:
  // For a moment, while what the window shows is new.
  void HoldPresses();
  void ActivatePanelView(LostPanelType type);

  std::deque<LostPanelType> panelToShow;
  std::vector<AvaliblePanel> allAvaliblePanel;
  Ref<LevelTargetProgressPanel> levelTargetProgressPanel;
  Ref<GameObject> boosterRushLevelEnter;
  Ref<LossCollectionBoard> eventRewardBoard;
  Callback<> exitAction;
};
