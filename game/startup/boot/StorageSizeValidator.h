#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "game/core/store/I_Dependency.h"

// Checks whether the game can start. It can't while it is open in another window. A new player also needs disk space
// for the reserve file (MyDiskUtilities).
class StorageSizeValidator final : public Tracked, public I_Dependency {
 public:
  void Initialize();
  bool IsSatisfied() override { return _hasSpace; }

  // Returns a text that tells the player what to do.
  std::string Advice() const;
  // True if another window of the game was open and has been closed. The game must restart to read what that window has
  // saved.
  bool IsOutdated() const { return hindrance == Hindrance::Outdated; }
  void LookAgain();

 private:
  enum class Hindrance { None, OpenTwice, Outdated, Full, ReadOnly };
  static Hindrance Find();

  // Whether the game can start. In spite of its name, this is about all hindrances.
  bool _hasSpace = false;
  Hindrance hindrance = Hindrance::None;
};
