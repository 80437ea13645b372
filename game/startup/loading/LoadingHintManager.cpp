#include "game/startup/loading/LoadingHintManager.h"

#include "engine/files/Assets.h"
#include "engine/time/Random.h"

REGISTER(LoadingHintManager);
CHECK_CONTENT("collections/LoadingHints", LoadingHintCollection);

void LoadingHint::Describe(Description<LoadingHint>& type) {
  type.Field("Id", &LoadingHint::Id)
      .Field("Name", &LoadingHint::Name)
      .Field("Text", &LoadingHint::Text)
      .Field("UnlockLevel", &LoadingHint::UnlockLevel)
      .Field("Weight", &LoadingHint::Weight)
      .Field("HintType", &LoadingHint::HintType);
}

void LoadingHintCollection::Describe(Description<LoadingHintCollection>& type) {
  type.Field("LoadingHints", &LoadingHintCollection::LoadingHints);
}

Routine LoadingHintManager::PreloadAssets() {
  Hints = Assets::Load<LoadingHintCollection>(Concat("_sources/collections/", CollectionPath));
  co_await WaitForAssets();
}

Routine LoadingHintManager::InitializeManager() {
  SetManagerReady();
  co_return;
}

const LoadingHint* LoadingHintManager::GetAvailableHint(int level) const {
  if (!Hints) return nullptr;
  std::vector<float> weights;
  for (const LoadingHint& hint : Hints->LoadingHints)
    weights.push_back(hint.UnlockLevel <= level ? float(hint.Weight) : 0);
  const int picked = Random::Weighted(weights);
  return picked < 0 ? nullptr : &Hints->LoadingHints[picked];
}

const LoadingHint* LoadingHintManager::GetHintById(int id) const {
  if (!Hints) return nullptr;
  const auto found = std::ranges::find(Hints->LoadingHints, id, &LoadingHint::Id);
  return found == Hints->LoadingHints.end() ? nullptr : &*found;
}
