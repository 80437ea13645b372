#pragma once

#include <memory>
#include <vector>

#include "game/core/services/InjectedBaseService.h"

class CheatBase;
class KovrinMainManager;

// Says whether cheats are allowed, and holds one of every kind.
class MyCheatManager final : public InjectedBaseService<MyCheatManager> {
 public:
  using CheatList = std::vector<std::shared_ptr<CheatBase>>;

  static void Describe(Description<MyCheatManager>& type);

  // For a static initialiser in the kind's source.
  template <class Kind>
  static bool Register() {
    return Register(TypeName<Kind>(), []() -> std::shared_ptr<CheatBase> { return std::make_shared<Kind>(); });
  }

  // In the order of the kinds' names; made at the first call.
  const CheatList& GetCheatList();
  bool CanCheat() const;

  bool CanInitialize() override;
  Routine InitializeManager() override;

 private:
  static bool Register(std::string_view kindName, std::shared_ptr<CheatBase> (*make)());

  Ref<KovrinMainManager> _fluxManager;
  // Never freed: a cheat may restart the game, and this service with it.
  static inline CheatList* _cheatList = nullptr;
};
