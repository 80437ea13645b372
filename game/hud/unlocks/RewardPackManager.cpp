/*
 * Finds reward packs by name, id or prefix of the name, and draws one at random from a list of
 * names. PreloadAssets puts the loaded collection in place of the empty one the manager starts
 * with, and AfterLoad builds the index that GetByName needs. The pointers that are returned point
 * into the collection's vector, so they don't outlive it.
 */
#include "game/hud/unlocks/RewardPackManager.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "engine/objects/Fault.h"
#include "game/shell/helpers/BalanceExchangeExtension.h"

namespace {

bool IsEligible(const RewardPack& pack) {
  // This is also true for a pack without rewards.
  return std::ranges::all_of(pack.Rewards, &BalanceExchangeExtension::IsUnlocked);
}

}  // namespace

void RewardPack::Describe(Description<RewardPack>& type) {
  type.Field("Id", &RewardPack::Id)
      .Field("Name", &RewardPack::Name)
      .Field("TranslationKey", &RewardPack::TranslationKey)
      .Field("Probability", &RewardPack::Probability)
      .Field("Rewards", &RewardPack::Rewards);
}

void RewardPackCollection::Describe(Description<RewardPackCollection>& type) {
  type.Field("RewardPacks", &RewardPackCollection::RewardPacks);
}

void RewardPackCollection::AfterLoad() {
  indexByName.clear();
  for (size_t i = 0; i < RewardPacks.size(); ++i) {
    const std::string& name = RewardPacks[i].Name;
    // The first pack keeps the name. A later one with the same name can still be found by its id
    // or prefix, but not by GetByName.
    if (!indexByName.emplace(name, i).second) Fault::Report(Concat("two reward packs are called ", name));
  }
}

const RewardPack* RewardPackCollection::GetByName(std::string_view name) const {
  const auto found = indexByName.find(name);
  return found == indexByName.end() ? nullptr : &RewardPacks[found->second];
}

const RewardPack* RewardPackCollection::GetById(int id) const {
  const auto found = std::ranges::find(RewardPacks, id, &RewardPack::Id);
  return found == RewardPacks.end() ? nullptr : &*found;
}

const RewardPack* RewardPackManager::Pick(const std::vector<std::string>& names) const {
  std::vector<const RewardPack*> kept;
  // Unknown names are skipped. A name that is listed twice is put into the draw twice.
  for (const std::string& name : names) {
    const RewardPack* const pack = Get(name);
    if (pack && IsEligible(*pack)) kept.push_back(pack);
  }
  return kept.empty() ? nullptr : KovrinExtensionsMethods::GetWeightedRandom(kept);
}

std::vector<const RewardPack*> RewardPackManager::GetRewardsWithPrefix(std::string_view prefix) const {
  std::vector<const RewardPack*> packs;
  for (const RewardPack& pack : collection->RewardPacks) {
    if (pack.Name.starts_with(prefix) && IsEligible(pack)) packs.push_back(&pack);
  }
  return packs;
}

Routine RewardPackManager::PreloadAssets() {
  // If loading fails, the present collection stays, so Get needs no check for null.
  if (auto loaded = Assets::Load<RewardPackCollection>(Concat("_sources/collections/", CollectionPath))) {
    collection = std::move(loaded);
  }
  return WaitForAssets();
}

Routine RewardPackManager::InitializeManager() {
  SetManagerReady();
  co_return;
}
