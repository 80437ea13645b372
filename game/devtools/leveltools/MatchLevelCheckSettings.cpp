#include "game/devtools/leveltools/MatchLevelCheckSettings.h"

#include "engine/json/Format.h"
#include "engine/objects/Strings.h"

namespace {

template <class... Cells>
std::string Row(const Cells&... cells) {
  return (Concat(FormatLocal("{0}", cells), ";") + ...);
}

}  // namespace

std::string MatchLevelCheckSettings::GetHeader() { return "Label;No;Type;TimeScale;Repeat;MaxMoves;"; }

std::string MatchLevelCheckSettings::ToString() const {
  return Row(labeledWith, levelNo, levelType, timeScale, AIautoPlayRepeatAmount, maximumMoves);
}

std::string Match3LevelCheckRunReport::GetResultString() {
  return "PlayResult;IsMultipleBoard;MovesMade;TargetPercentageA;TargetPercentageB;PowerUpsMade;PowerupsUsed;"
         "MultiColorBoosterComboUsed;MultiColorBoosterBombUsed;MultiColorBoosterRocketUsed;"
         "MultiColorBoosterPropellerUsed;MultiColorBoosterMultiColorBoosterUsed;bomb;Propeller;Rocket;";
}

std::string Match3LevelCheckRunReport::ToString() const {
  return Row(WinFailState, std::string(isMultipleBoard ? "True" : "False"), movesPerformed, targetPercentageW,
             targetPercentageX, powerBoostsPerformed, powerBoostsUsed, MultiColorBoosterComboUsed,
             MultiColorBoosterBombUsed, MultiColorBoosterRocketUsed, MultiColorBoosterPropellerUsed,
             MultiColorBoosterMultiColorBoosterUsed, bombUsed, PropellerUsed, RocketUsed);
}
