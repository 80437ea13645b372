/*
 * Keeps one pool of text objects for each listed kind and hands out texts from them. Inititalise
 * stores the component in a static reference and fills the map from hash to pool, so it must run
 * before any spawn or Unload, which both go through that reference. A spawn finds the pool, takes
 * a text already placed and turned, and then activates it.
 */
#include "game/minigames/kit/effects/FloatingTextController.h"

#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/pool/PoolSettings.h"

namespace tilematch {

REGISTER(FloatingTextController);

void FloatingTextCase::Describe(Description<FloatingTextCase>& type) {
  type.Field("name", &FloatingTextCase::name).Field("floatingTextBehaviour", &FloatingTextCase::floatingTextBehaviour);
}

void FloatingTextController::Describe(Description<FloatingTextController>& type) {
  type.Field("floatingTextCases", &FloatingTextController::floatingTextCases);
}

void FloatingTextController::Inititalise() {
  floatingTextController = this;
  for (const FloatingTextCase& kind : floatingTextCases) {
    // emplace keeps the first entry, so a later kind with the same name, or with the same hash,
    // gets no pool.
    floatingTextLink.emplace(GetHash(kind.name), PoolSettings(kind.floatingTextBehaviour, 1, true));
  }
}

FloatingTextBaseBehaviour* FloatingTextController::SpawnFloatingText(int hash, std::string_view text, Vec3 position,
                                                                     Vec3 rotation, float scale) {
  const auto found = floatingTextController->floatingTextLink.find(hash);
  if (found == floatingTextController->floatingTextLink.end()) return nullptr;
  auto* const floating = found->second.GetPooledComponent({.position = position, .eulerRotation = rotation});
  if (floating) floating->Activate(text, scale);
  return floating;
}

void FloatingTextController::Unload() {
  for (auto& [hash, pool] : floatingTextController->floatingTextLink) pool.ReturnToPoolEverything(true);
}

int FloatingTextController::GetHash(std::string_view name) { return StableHash(name); }

}  // namespace tilematch
