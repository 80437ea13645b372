#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Template.h"
#include "game/minigames/kit/effects/FloatingTextBaseBehaviour.h"
#include "game/minigames/kit/pool/Pool.h"

namespace tilematch {

struct FloatingTextCase {
  static void Describe(Description<FloatingTextCase>& type);

  std::string name;
  TemplatePtr floatingTextBehaviour;
};

// Texts that float up from a place in the world, by the name of their kind.
class FloatingTextController final : public Component {
 public:
  static void Describe(Description<FloatingTextController>& type);

  void Inititalise();
  // None for an unknown kind.
  static FloatingTextBaseBehaviour* SpawnFloatingText(int hash, std::string_view text, Vec3 position,
                                                      Vec3 rotation = {}, float scale = 1);
  static FloatingTextBaseBehaviour* SpawnFloatingText(std::string_view name, std::string_view text, Vec3 position,
                                                      Vec3 rotation = {}, float scale = 1) {
    return SpawnFloatingText(GetHash(name), text, position, rotation, scale);
  }
  static void Unload();
  static int GetHash(std::string_view name);

 private:
  static inline Ref<FloatingTextController> floatingTextController;
  std::vector<FloatingTextCase> floatingTextCases;
  std::map<int, PoolGeneric<FloatingTextBaseBehaviour>> floatingTextLink;
};

}  // namespace tilematch
