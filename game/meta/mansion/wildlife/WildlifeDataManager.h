/*
 * Owns the wildlife collection and lends it out by reference. It starts as an empty collection
 * instead of null, so GetCollection can be called before loading, and after a failed load.
 */
#pragma once

#include <memory>

#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/mansion/wildlife/WildlifeData.h"

class WildlifeDataManager final : public InjectedBaseManager<WildlifeDataManager> {
 public:
  const WildlifeDataCollection& GetCollection() const { return *wildlifeDataCollection; }

  Routine PreloadAssets() override;
  Routine InitializeManager() override;

 private:
  std::shared_ptr<WildlifeDataCollection> wildlifeDataCollection = std::make_shared<WildlifeDataCollection>();
};
