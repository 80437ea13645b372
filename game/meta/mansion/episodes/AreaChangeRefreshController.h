#pragma once

#include "engine/objects/Component.h"

class CutsceneDataManager;
class PopupManager;
class QuestTaskController;

// Updates the game when the story enters another area, or when the saved progress was replaced, for example by a sync.
class AreaChangeRefreshController final : public Component {
 public:
  static inline Ref<AreaChangeRefreshController> Instance;

  static void Describe(Description<AreaChangeRefreshController>& type);

  // Makes `NewArea` the active area, unless a later one is active already. Then loads the area's cutscenes, or offers
  // the download if the area isn't on the device. With `IsIgnoreFullReload`, doesn't offer the download.
  void OnAreaChanged(int NewArea, bool IsIgnoreFullReload);
  void RefreshCutsceneCollection();
  // Opens the download popup if the active area must be downloaded. Returns whether it did.
  bool CheckForDownload();

  void OnCreated() override { Instance = this; }

 private:
  Ref<CutsceneDataManager> myCutsceneDataManager;
  Ref<QuestTaskController> _ExtendedQuestManager;
  Ref<PopupManager> _PopupManager;
};
