#pragma once

#include <map>
#include <vector>

#include "game/core/helpers/KovrinExtensionsMethods.h"
#include "game/core/items/ExchangeDataBase.h"
#include "game/core/services/InjectedBaseManager.h"

struct RewardPack final : I_Weighted {
  static void Describe(Description<RewardPack>& type);

  int GetWeight() const override { return Probability; }

  int Id = 0;
  std::string Name;
  std::string TranslationKey;
  int Probability = 0;
  std::vector<ExchangeDataBase> Rewards;
};

// The reward packs in content/collections/RewardPacks.json. Two packs with the same name are reported as a fault.
struct RewardPackCollection {
  static void Describe(Description<RewardPackCollection>& type);

  void AfterLoad();
  const RewardPack* GetByName(std::string_view name) const;
  const RewardPack* GetById(int id) const;

  std::vector<RewardPack> RewardPacks;

 private:
  std::map<std::string, size_t, std::less<>> indexByName;
};

// Finds reward packs, but doesn't pay them. A pack is available if the player has unlocked all boosters in it.
class RewardPackManager final : public InjectedBaseManager<RewardPackManager> {
 public:
  static constexpr char CollectionPath[] = "RewardPacks";

  // Returns the pack even if it isn't available, or null if there is none of this name.
  const RewardPack* Get(std::string_view name) const { return collection->GetByName(name); }
  // Returns a random one of these packs, or null if none is available. Packs with a higher `Probability` are chosen
  // more often.
  const RewardPack* Pick(const std::vector<std::string>& names) const;
  std::vector<const RewardPack*> GetRewardsWithPrefix(std::string_view prefix) const;

  Routine PreloadAssets() override;
  Routine InitializeManager() override;

 private:
  std::shared_ptr<RewardPackCollection> collection = std::make_shared<RewardPackCollection>();
};
