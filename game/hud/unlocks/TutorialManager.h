#pragma once

#include "engine/motion/Tween.h"
#include "game/core/records/KovrinTutorialData.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/hud/unlocks/TutorialDataType.h"
#include "game/ports/TutorialPort.h"

class DataManager;

// Stores which tutorials the player has completed, and which gifts of boosters were claimed. Before this manager is
// ready, nothing counts as completed.
class TutorialManager final : public InjectedBaseManager<TutorialManager>, public TutorialPort {
 public:
  // True while a hint shows the player where to tap. The back key and the popups' close buttons do nothing then.
  static inline bool isTutorialRunning = false;

  static void Describe(Description<TutorialManager>& type);

  bool IsTutorialComplete(TutorialDataType type) const { return IsTutorialComplete(EnumName(type)); }
  void CompleteTutorial(TutorialDataType type) { CompleteTutorial(EnumName(type)); }
  void ResetTutorial(TutorialDataType type);

  bool IsTutorialComplete(std::string_view tutorial) const override;
  void CompleteTutorial(std::string_view tutorial) override;
  bool IsTutorialRunning() const override { return isTutorialRunning; }
  // Call this when the saved data has been replaced. Stops saving until ReInit has read the new data. If nobody else
  // calls ReInit, it runs by itself after half a second.
  void HoldSaves() override;
  void ReInit() override;

  void OnCreated() override;
  bool IsUseAssetLoader() const override { return false; }
  bool CanInitialize() override;
  Routine InitializeManager() override;
  void SaveData(bool isImmediate) override;
  void LoadData() override;
  void OnRecordsReplaced() override { HoldSaves(); }

 private:
  Ref<DataManager> _dataManager;
  OrderedMap<std::string, int> _tutorialData;
  Tween reload;
};
