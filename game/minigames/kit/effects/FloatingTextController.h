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

// Shows texts that float up from a point in the world. `floatingTextCases` lists the kinds of text by name.
class FloatingTextController final : public Component {
 public:
  static void Describe(Description<FloatingTextController>& type);

  void Inititalise();
  // These two return null if there is no such kind of text.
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
