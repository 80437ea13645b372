/*
 * Turns the settings and the results of an analysis into rows of text with ";" after each cell.
 * Headers and rows are written separately and are matched by position alone, so a new column must
 * be added at the same place in both.
 */
#include "game/devtools/leveltools/MatchLevelCheckSettings.h"

#include "engine/json/Format.h"
#include "engine/objects/Strings.h"

namespace {

// Row("a", 12, 3) gives "a;12;3;". The fold has no start value, so at least one cell is needed.
template <class... Cells>
std::string Row(const Cells&... cells) {
  return (Concat(FormatLocal("{0}", cells), ";") + ...);
}

}  // namespace

void MatchLevelCheckSettings::Describe(Description<MatchLevelCheckSettings>& type) {
  using Self = MatchLevelCheckSettings;
  type.Field("CreatedreportFolder", &Self::CreatedreportFolder)
      .Field("labeledWith", &Self::labeledWith)
      .Field("AIautoPlayRepeatAmount", &Self::AIautoPlayRepeatAmount)
      .Field("maximumMoves", &Self::maximumMoves)
      .Field("levelNo", &Self::levelNo)
      .Field("levelType", &Self::levelType)
      .Field("timeScale", &Self::timeScale);
}

std::string MatchLevelCheckSettings::GetHeader() { return "Label;No;Type;TimeScale;Repeat;MaxMoves;"; }

// The report folder is left out, as it has no column in GetHeader.
std::string MatchLevelCheckSettings::ToString() const {
  return Row(labeledWith, levelNo, levelType, timeScale, AIautoPlayRepeatAmount, maximumMoves);
}

std::string Match3LevelCheckRunReport::GetResultString() {
  return "PlayResult;IsMultipleBoard;MovesMade;TargetPercentageA;TargetPercentageB;PowerUpsMade;PowerupsUsed;"
         "MultiColorBoosterComboUsed;MultiColorBoosterBombUsed;MultiColorBoosterRocketUsed;"
         "MultiColorBoosterPropellerUsed;MultiColorBoosterMultiColorBoosterUsed;bomb;Propeller;Rocket;";
}

// Propeller comes before Rocket here, as in the header, although the struct declares them the
// other way round. Following the struct would swap the two columns.
std::string Match3LevelCheckRunReport::ToString() const {
  return Row(WinFailState, std::string(isMultipleBoard ? "True" : "False"), movesPerformed, targetPercentageW,
             targetPercentageX, powerBoostsPerformed, powerBoostsUsed, MultiColorBoosterComboUsed,
             MultiColorBoosterBombUsed, MultiColorBoosterRocketUsed, MultiColorBoosterPropellerUsed,
             MultiColorBoosterMultiColorBoosterUsed, bombUsed, PropellerUsed, RocketUsed);
}
