#pragma once

#include <memory>
#include <vector>

#include "game/core/services/InjectedBaseService.h"

class CheatBase;
class KovrinMainManager;

// Knows whether cheats are allowed, and has one instance of every cheat.
class MyCheatManager final : public InjectedBaseService<MyCheatManager> {
 public:
  using CheatList = std::vector<std::shared_ptr<CheatBase>>;

  static void Describe(Description<MyCheatManager>& type);

  // Adds a kind of cheat. Call this from a static initialiser, as REGISTER_CHEAT does.
  template <class Kind>
  static bool Register() {
    return Register(TypeName<Kind>(), []() -> std::shared_ptr<CheatBase> { return std::make_shared<Kind>(); });
  }

  // Returns the cheats, sorted by the names of their classes. Creates them at the first call.
  const CheatList& GetCheatList();
  bool CanCheat() const;

  bool CanInitialize() override;
  Routine InitializeManager() override;

 private:
  static bool Register(std::string_view kindName, std::shared_ptr<CheatBase> (*make)());

  Ref<KovrinMainManager> _fluxManager;
  // Never freed. A cheat can restart the game, which destroys this manager while the cheat is still running.
  static inline CheatList* _cheatList = nullptr;
};
