#pragma once

#include "engine/objects/Component.h"
#include "game/devtools/leveltools/MatchLevelCheckSettings.h"

class MyCandyLevelMaster;

// Starts the analysis of a built-in level in the level scene; see Match3LevelAnalysisManager. If the settings name no
// folder, the report is written to "LevelReports" in the data folder.
class LevelAnalysisButton final : public Component {
 public:
  static void Describe(Description<LevelAnalysisButton>& type);

  void StartAnalysis();

  MatchLevelCheckSettings settings;

 private:
  Ref<MyCandyLevelMaster> levelMaster;
};
