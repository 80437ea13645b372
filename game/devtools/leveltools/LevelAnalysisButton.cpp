#include "game/devtools/leveltools/LevelAnalysisButton.h"

#include "engine/files/UserFiles.h"
#include "engine/objects/Log.h"
#include "engine/objects/SceneLoad.h"
#include "engine/objects/Scenes.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/source/LoadLevelFromScriptable.h"
#include "game/core/app/SceneNames.h"

REGISTER(LevelAnalysisButton);

namespace {

constexpr char kReportFolder[] = "LevelReports";

}  // namespace

void LevelAnalysisButton::Describe(Description<LevelAnalysisButton>& type) {
  using Self = LevelAnalysisButton;
  type.Inject(&Self::levelMaster).Field("settings", &Self::settings).Call("StartAnalysis", &Self::StartAnalysis);
}

void LevelAnalysisButton::StartAnalysis() {
  const auto level = LoadLevelFromScriptable::GetLevel(settings.levelNo);
  if (!level) return Log::Error("There is no level ", settings.levelNo);
  if (settings.CreatedreportFolder.empty())
    settings.CreatedreportFolder = UserFiles::PathOf(kReportFolder).string() + "/";
  levelMaster->editorLevel = level;
  levelMaster->levelTestSettings = std::make_shared<MatchLevelCheckSettings>(settings);
  Scenes::Load(SceneNames::kLevel);
}
