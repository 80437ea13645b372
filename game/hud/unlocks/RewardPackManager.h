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

// content/collections/RewardPacks.json. A name that stands twice is a fault.
struct RewardPackCollection {
  static void Describe(Description<RewardPackCollection>& type);

  void AfterLoad();
  const RewardPack* GetByName(std::string_view name) const;
  const RewardPack* GetById(int id) const;

  std::vector<RewardPack> RewardPacks;

 private:
  std::map<std::string, size_t, std::less<>> indexByName;
};

// Hands out reward packs. One is eligible when the player knows all its boosters.
class RewardPackManager final : public InjectedBaseManager<RewardPackManager> {
 public:
  static constexpr char CollectionPath[] = "RewardPacks";

  // Eligible or not.
  const RewardPack* Get(std::string_view name) const { return collection->GetByName(name); }
  // Among the eligible ones, by their weights; none when there is none.
  const RewardPack* Pick(const std::vector<std::string>& names) const;
  std::vector<const RewardPack*> GetRewardsWithPrefix(std::string_view prefix) const;

  Routine PreloadAssets() override;
  Routine InitializeManager() override;

 private:
  std::shared_ptr<RewardPackCollection> collection = std::make_shared<RewardPackCollection>();
};
