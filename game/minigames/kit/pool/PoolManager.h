#pragma once

#include <map>
#include <string>

#include "engine/objects/Component.h"
#include "game/minigames/kit/pool/Pool.h"

class GameObject;
class Template;

namespace tilematch {

struct PoolSettings;

// Counts the copies of all pools, and finds pools by name. Its object is the parent of all copies whose pool names no
// other.
class PoolManager final : public Component {
 public:
  static GameObject& SpawnObject(const Template& poolTemplate, GameObject* parent);
  static int SpawnedObjectsAmount() { return spawnedObjectAmount; }
  static GameObject* ObjectsContainer() { return instance ? &instance->Object() : nullptr; }

  // These two return null if there is already a pool with this name.
  static Pool* AddPool(const PoolSettings& settings) { return AddPool(Pool(settings)); }
  static Pool* AddPool(Pool pool);
  static Pool* GetPoolByName(const std::string& name);
  static bool PoolExists(const std::string& name) { return instance && instance->poolsDictionary.contains(name); }
  static void DestroyPool(Pool& pool);
  static void RemoveAllNullObjects();
  static void Unload();
  static bool IsAllTemplatesAssignedAtPool(const std::string& name);
  static void RecalculateWeightsAtPool(const std::string& name);

  void OnCreated() override { instance = this; }

 private:
  static bool IsPresent();

  static inline Ref<PoolManager> instance;
  static inline int spawnedObjectAmount = 0;
  std::map<std::string, Pool> poolsDictionary;
};

}  // namespace tilematch
