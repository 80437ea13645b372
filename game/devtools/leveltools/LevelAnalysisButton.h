#pragma once

#include "engine/objects/Component.h"
#include "game/devtools/leveltools/MatchLevelCheckSettings.h"

class MyCandyLevelMaster;

// Has the level scene analyse a built-in level. Unless the settings name a folder, the report goes to "LevelReports" in
// the data folder.
class LevelAnalysisButton final : public Component {
 public:
  static void Describe(Description<LevelAnalysisButton>& type);

  void StartAnalysis();

  MatchLevelCheckSettings settings;

 private:
  Ref<MyCandyLevelMaster> levelMaster;
};
