#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/liveops/achievements/AchievementData.h"

enum class Match3BoosterType;

struct BoosterAchievementTypeBinder {
  static void Describe(Description<BoosterAchievementTypeBinder>& type);

  DropItemType dropItemType{};
  Match3BoosterType boosterType{};
  AchievementType achievementType{};
};

// Counts for the achievements what the player does anywhere in the game, for example winning a level or spending coins.
// Each count is stored at once. This component lives as long as the process.
class AchievementListner final : public Component {
 public:
  static void Describe(Description<AchievementListner>& type);
  static void RaiseAchievementProgress(AchievementType achievementType, int amount);
  static void OnUseTNT_Booster(int amount) { RaiseAchievementProgress(AchievementType::USE_TNT_BOOSTERS, amount); }

  void OnCreated() override;
  void OnEnabled() override { RegisterCallbacks(); }
  void OnDisabled() override { DeregisterCallbacks(); }

 private:
  void RegisterCallbacks();
  void DeregisterCallbacks();
  template <class Kind>
  void OnBoosterUsed(Kind kind, Kind BoosterAchievementTypeBinder::* field) const;

  std::vector<BoosterAchievementTypeBinder> _boosterAchievementTypeBinders;
};
