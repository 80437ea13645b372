/*
 * Pairs the members of the level record and of its parts with text names, so that AnalyticsRecord
 * can load and save them for FirebaseTestDocFormats. The header only declares the Description
 * template, so its definition has to be included here. Records stored by an earlier run can be
 * loaded again, so a name should stay as it is even if its member is renamed.
 */
#include "game/services/analytics/playdata/LevelStructure.h"

#include "engine/objects/Description.h"

void IdCount::Describe(Description<IdCount>& type) { type.Field("Id", &IdCount::Id).Field("Count", &IdCount::Count); }

void PreLevelBoosterCounts::Describe(Description<PreLevelBoosterCounts>& type) {
  type.Field("MultiColorBooster", &PreLevelBoosterCounts::MultiColorBooster)
      .Field("BombRocket", &PreLevelBoosterCounts::BombRocket)
      .Field("Propeller", &PreLevelBoosterCounts::Propeller);
}

// These values are texts, unlike the numbers in PreLevelBoosterCounts.
void UnlimitedBoosterTimes::Describe(Description<UnlimitedBoosterTimes>& type) {
  type.Field("Inf_MultiColorBooster", &UnlimitedBoosterTimes::Inf_MultiColorBooster)
      .Field("Inf_BombRocket", &UnlimitedBoosterTimes::Inf_BombRocket)
      .Field("Inf_Propeller", &UnlimitedBoosterTimes::Inf_Propeller);
}

void ToolCounts::Describe(Description<ToolCounts>& type) {
  type.Field("mallet", &ToolCounts::mallet)
      .Field("MagicWand", &ToolCounts::MagicWand)
      .Field("MultiRocket", &ToolCounts::MultiRocket)
      .Field("TNT", &ToolCounts::TNT);
}

void PendingTargets::Describe(Description<PendingTargets>& type) {
  // The list sits one step down: PTarget is an object, and its PendingTarget holds the pairs of Id
  // and Count.
  type.Field("PendingTarget", &PendingTargets::PendingTarget);
}

void LevelStructure::Describe(Description<LevelStructure>& type) {
  // A new member of LevelStructure needs a Field call here too, because the description knows only
  // what is listed.
  type.Field("MovesLeft", &LevelStructure::MovesLeft)
      .Field("T_Coin", &LevelStructure::T_Coin)
      .Field("UPB", &LevelStructure::UPB)
      .Field("Inf_UPB", &LevelStructure::Inf_UPB)
      .Field("UIB", &LevelStructure::UIB)
      .Field("Usc", &LevelStructure::Usc)
      .Field("AdsSc", &LevelStructure::AdsSc)
      .Field("IAP_click", &LevelStructure::IAP_click)
      .Field("IAP_Buy", &LevelStructure::IAP_Buy)
      .Field("FC", &LevelStructure::FC)
      .Field("QC", &LevelStructure::QC)
      .Field("AdsDC", &LevelStructure::AdsDC)
      .Field("LifeCount", &LevelStructure::LifeCount)
      .Field("Inf_LifeTime", &LevelStructure::Inf_LifeTime)
      .Field("PTarget", &LevelStructure::PTarget)
      .Field("T_Star", &LevelStructure::T_Star)
      .Field("LvlCompleteDate", &LevelStructure::LvlCompleteDate);
}
