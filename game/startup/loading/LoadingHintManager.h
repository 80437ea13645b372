#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/core/services/InjectedBaseManager.h"

NAMED_ENUM(LoadingHintType, None = 0, Merge = 1, DoubleClick = 2, Booster = 3, Combo = 4);

struct LoadingHint {
  static void Describe(Description<LoadingHint>& type);

  int Id = 0;
  std::string Name;
  // A text key.
  std::string Text;
  int UnlockLevel = 0;
  int Weight = 0;
  LoadingHintType HintType = LoadingHintType::None;
};

struct LoadingHintCollection {
  static void Describe(Description<LoadingHintCollection>& type);

  std::vector<LoadingHint> LoadingHints;
};

// The tips that are shown while a level loads.
class LoadingHintManager final : public InjectedBaseManager<LoadingHintManager> {
 public:
  static constexpr char CollectionPath[] = "LoadingHints";

  Routine PreloadAssets() override;
  Routine InitializeManager() override;

  // Returns a random tip from those that are unlocked at this level, or null. Tips with a greater weight come more
  // often.
  const LoadingHint* GetAvailableHint(int level) const;
  const LoadingHint* GetHintById(int id) const;

  std::shared_ptr<const LoadingHintCollection> Hints;
};
