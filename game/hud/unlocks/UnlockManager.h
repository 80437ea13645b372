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

// Stores what the player has unlocked. For boosters, `subType` is the Match3BoosterType. Only boosters are saved.
class UnlockManager final : public InjectedBaseManager<UnlockManager> {
 public:
  static void Describe(Description<UnlockManager>& type);

  bool IsUnlocked(UnlockType type, int subType) const;
  // Stores the unlock and fires UnlockSignal. Does nothing if this was unlocked already.
  void Unlock(UnlockType type, int subType);
  // Returns the sub-types in the order in which they were unlocked.
  std::vector<int> GetUnlocked(UnlockType type) const;
  void DeleteData();

  bool CanInitialize() override;
  Routine InitializeManager() override;
  void SaveData(bool isImmediate) override;
  void LoadData() override;

 private:
  Ref<DataManager> _dataManager;
  Ref<Signals> _signalBus;
  std::map<UnlockType, std::vector<int>> unlocked;
};
