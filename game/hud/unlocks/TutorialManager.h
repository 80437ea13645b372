#pragma once

#include "engine/motion/Tween.h"
#include "game/core/records/KovrinTutorialData.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/hud/unlocks/TutorialDataType.h"
#include "game/ports/TutorialPort.h"

class DataManager;

// Remembers which tutorials and claims the player has had. Until it is ready, none reads as complete.
class TutorialManager final : public InjectedBaseManager<TutorialManager>, public TutorialPort {
 public:
  // While a hint leads the player; it mutes the back key and the popups' crosses.
  static inline bool isTutorialRunning = false;

  static void Describe(Description<TutorialManager>& type);

  bool IsTutorialComplete(TutorialDataType type) const { return IsTutorialComplete(EnumName(type)); }
  void CompleteTutorial(TutorialDataType type) { CompleteTutorial(EnumName(type)); }
  void ResetTutorial(TutorialDataType type);

  bool IsTutorialComplete(std::string_view tutorial) const override;
  void CompleteTutorial(std::string_view tutorial) override;
  bool IsTutorialRunning() const override { return isTutorialRunning; }
  // Without a ReInit from outside, as when the main scene has been left, it reloads by itself.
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
