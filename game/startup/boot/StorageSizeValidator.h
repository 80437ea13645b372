#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "game/core/store/I_Dependency.h"

// Whether the game can start: the store is its own, and there is room for the reserve file. Who has a save needs no
// room.
class StorageSizeValidator final : public Tracked, public I_Dependency {
 public:
  void Initialize();
  bool IsSatisfied() override { return _hasSpace; }

  // What the player can do about it, in his language.
  std::string Advice() const;
  // Once another window has closed, the game has to begin anew with what that one has saved.
  bool IsOutdated() const { return hindrance == Hindrance::Outdated; }
  void LookAgain();

 private:
  enum class Hindrance { None, OpenTwice, Outdated, Full, ReadOnly };
  static Hindrance Find();

  // Room to save, in a store that is its own.
  bool _hasSpace = false;
  Hindrance hindrance = Hindrance::None;
};
