#pragma once

#include <string>
#include <vector>

template <class T>
class Description;

struct IdCount {
  static void Describe(Description<IdCount>& type);

  std::string Id;
  int Count = 0;
};

struct PreLevelBoosterCounts {
  static void Describe(Description<PreLevelBoosterCounts>& type);

  int MultiColorBooster = 0;
  int BombRocket = 0;
  int Propeller = 0;
};

struct UnlimitedBoosterTimes {
  static void Describe(Description<UnlimitedBoosterTimes>& type);

  std::string Inf_MultiColorBooster;
  std::string Inf_BombRocket;
  std::string Inf_Propeller;
};

struct ToolCounts {
  static void Describe(Description<ToolCounts>& type);

  int mallet = 0;
  int MagicWand = 0;
  int MultiRocket = 0;
  int TNT = 0;
};

struct PendingTargets {
  static void Describe(Description<PendingTargets>& type);

  std::vector<IdCount> PendingTarget;
};

// What has happened in all tries at one level. Some of the short names:
//   UPB, Inf_UPB: boosters chosen before the level, and the time left of unlimited ones
//   UIB: tools used in the level
//   Usc, AdsSc: second chances for coins, and for ads
//   FC, QC: how often the player has failed, and quit
//   PTarget: the goals that were not reached
struct LevelStructure {
  static void Describe(Description<LevelStructure>& type);

  int MovesLeft = 0;
  int T_Coin = 0;
  PreLevelBoosterCounts UPB;
  UnlimitedBoosterTimes Inf_UPB;
  ToolCounts UIB;
  int Usc = 0;
  int AdsSc = 0;
  std::string IAP_click;
  std::string IAP_Buy;
  int FC = 0;
  int QC = 0;
  int AdsDC = 0;
  int LifeCount = 0;
  std::string Inf_LifeTime;
  PendingTargets PTarget;
  int T_Star = 0;
  std::string LvlCompleteDate;
};
