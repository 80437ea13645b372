#include <algorithm>

#include "engine/app/ContentCheck.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/Reading.h"
#include "engine/objects/Strings.h"
#include "game/core/items/Match3BoosterType.h"

namespace {

// These two lists name all settings that the game reads from Settings.json, except the boosters' unlock levels. Add a
// new setting to the first list if it is a whole number, or to the second if it can be a fraction.
constexpr std::string_view kWholeNumbers[] = {"MaxLevel",
                                              "RandomMinLevel",
                                              "RandomMaxLevel",
                                              "UnlockLevel.TipLevels",
                                              "MaxTipLevel",
                                              "MultiColorBooster.Combo.Bomb",
                                              "MultiColorBooster.Combo.Rocket",
                                              "MultiColorBooster.Combo.Propeller",
                                              "CoinReward.Bomb",
                                              "CoinReward.Rocket",
                                              "CoinReward.MultiColorBooster",
                                              "CoinReward.Propeller",
                                              "CoinReward.MoneyBank",
                                              "CoinReward.Chest",
                                              "CoinReward.HardLevelMultiplier",
                                              "HardMode.lastN",
                                              "HardMode.lastNWin",
                                              "EasyMode.minLevel",
                                              "EasyMode.minTryCountA",
                                              "EasyMode.minTryCountB",
                                              "EasyMode.minTryCountC",
                                              "EasyMode.minTryCountD",
                                              "EasyMode.minTryCount",
                                              "EasyMode.lastWinMargin",
                                              "Life.AddPeriod",
                                              "SkipEnding.MinLevel",
                                              "CommentAfterMatch3Percentage",
                                              "DialogCharacterPerFrame"};
constexpr std::string_view kNumbers[] = {"TipLevelDuration", "DialogSpeed"};

std::vector<std::string> AllNames() {
  std::vector<std::string> names(std::begin(kWholeNumbers), std::end(kWholeNumbers));
  names.insert(names.end(), std::begin(kNumbers), std::end(kNumbers));
  for (const Match3BoosterType booster : EnumValues<Match3BoosterType>())
    names.push_back(Concat("UnlockLevel.Booster.", EnumName(booster)));
  return names;
}

// Reports settings that have an unknown name or aren't numbers. Otherwise the game would silently use the default in
// its code.
const ContentRule kSettingsCount([](Reading& faults) {
  const std::vector<std::string> names = AllNames();
  const Json::Node file = ContentFiles::ReadJson("collections/Settings.json");
  for (const Json::Node& row : file["Settings"]["rows"]) {
    const std::string name = row[0].Text();
    const bool isFraction = std::ranges::count(kNumbers, name) > 0;
    if (std::ranges::count(names, name) == 0) {
      faults.Complain(row, NoSuchName(name, names, ""));
    } else if (isFraction ? !row[1].AsReal() : !row[1].AsInteger()) {
      faults.Complain(row, Concat("\"", row[1].Text(), "\" must be a ", isFraction ? "" : "whole ", "number"));
    }
  }
});

// Checks that the setting "MaxLevel" is the number of levels. Players can't get further than this setting.
const ContentRule kAllLevelsArePlayed([](Reading& faults) {
  const size_t levels =
      ContentFiles::ReadJson("collections/ScriptableLevels/LevelInfoCollection.json")["candyLevelInfos"].Size();
  const Json::Node file = ContentFiles::ReadJson("collections/Settings.json");
  const Json::Node right = Json::Node::List({"MaxLevel", std::to_string(levels)});
  const Json::Node& rows = file["Settings"]["rows"];
  const auto last = std::ranges::find(rows, right[0], [](const Json::Node& row) { return row[0]; });
  if (last == rows.end() || *last != right)
    faults.Complain(last == rows.end() ? rows : *last,
                    Concat("there are ", levels, " levels, so it must read ", right.ToText()));
});

}  // namespace
