#pragma once

#include "engine/objects/Component.h"

class CutsceneDataManager;
class PopupManager;
class QuestTaskController;

// Brings the game up to date when the story enters another area, or the saved progress has changed under it.
class AreaChangeRefreshController final : public Component {
 public:
  static inline Ref<AreaChangeRefreshController> Instance;

  static void Describe(Description<AreaChangeRefreshController>& type);

  // Never lowers the active area. With `IsIgnoreFullReload`, an area that is not on the device is only noted.
  void OnAreaChanged(int NewArea, bool IsIgnoreFullReload);
  void RefreshCutsceneCollection();
  // Answers whether it has opened the download popup for the active area.
  bool CheckForDownload();

  void OnCreated() override { Instance = this; }

 private:
  Ref<CutsceneDataManager> myCutsceneDataManager;
  Ref<QuestTaskController> _ExtendedQuestManager;
  Ref<PopupManager> _PopupManager;
};
