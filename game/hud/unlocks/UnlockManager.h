#pragma once

#include <map>
#include <vector>

#include "engine/objects/Enum.h"
#include "game/core/services/InjectedBaseManager.h"

class DataManager;
class Signals;

NAMED_ENUM(UnlockType, None, Food, Category, Feature, Booster, Area, Clan);

struct UnlockSignal {
  UnlockType Type = UnlockType::None;
  int Id = 0;
};

// What the player has unlocked. The sub-type of a booster is its Match3BoosterType; only boosters go into the record.
class UnlockManager final : public InjectedBaseManager<UnlockManager> {
 public:
  static void Describe(Description<UnlockManager>& type);

  bool IsUnlocked(UnlockType type, int subType) const;
  // Fires UnlockSignal if it is new.
  void Unlock(UnlockType type, int subType);
  // In the order of unlocking.
  std::vector<int> GetUnlocked(UnlockType type) const;
  void DeleteData();

  bool CanInitialize() override;
  Routine InitializeManager() override;
  void SaveData(bool isImmediate) override;
  void LoadData() override;
  void OnRecordsReplaced() override;

 private:
  Ref<DataManager> _dataManager;
  Ref<Signals> _signalBus;
  std::map<UnlockType, std::vector<int>> unlocked;
};
