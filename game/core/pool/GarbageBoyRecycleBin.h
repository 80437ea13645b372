#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "engine/objects/Description.h"
#include "engine/objects/Event.h"

class GameObject;
class Template;
using TemplatePtr = std::shared_ptr<const Template>;

// The settings with which a level adds a template's bin to the pool.
struct PoolConfig {
  static void Describe(Description<PoolConfig>& type);

  int initialCount = 0;
  // Above 0, the bin destroys copies that it has too many of. It keeps `instancesToMaintainInPool` copies, not this
  // number.
  int maintainCount = 0;
  float cullDelay = 0;
};

// Holds the copies of one template that aren't in use; see GarbageBoy.
class GarbageBoyRecycleBin {
 public:
  static void Describe(Description<GarbageBoyRecycleBin>& type);
  static std::shared_ptr<GarbageBoyRecycleBin> For(TemplatePtr source, const PoolConfig& config);

  // Destroys the waiting copies, and creates `instancesCountToPreallocate` new ones.
  void ini();
  void AllocateSceneObjects(int count);
  // Takes a copy out of the bin. It is inactive and in the state that its template says. Returns null if the hard limit
  // is reached.
  GameObject* PopNow();
  // Like PopNow, but also raises onSpawnedEvent. If AutoRecycleParticleSystems is set, the copy returns by itself when
  // its particle effect ends.
  GameObject* SpawnNow();
  // Puts a copy back into the bin. Does nothing if it is there already.
  void DespawnThis(GameObject& copy);
  void CullingExcessObjects();
  // Empties the bin, and destroys its copies if the argument is true. Copies in use stay as they are.
  void ClearTrashesOfBin(bool shouldDestroyAllManagedObjects);

  int IdleCount() const { return int(_sceneObjectsRecyclePool.size()); }

  TemplatePtr Garbasetemplate;
  int instancesCountToPreallocate = 5;
  int instancesToAllocateIfFoundEmpty = 1;
  bool _ImposeHardLimit = false;
  int _HardLimit = 5;
  bool Culling_ExcessTemplates = false;
  int instancesToMaintainInPool = 5;
  float Culling_Interval = 10;
  bool AutoRecycleParticleSystems = false;
  bool _PersistBetweenScenes = false;

  // Raised before the copy is placed and activated.
  Event<GameObject&> onSpawnedEvent;
  Event<GameObject&> onDespawnedEvent;

 private:
  GameObject* PopUsable();
  void DestroyIdleDownTo(int count);

  std::vector<Ref<GameObject>> _sceneObjectsRecyclePool;
  double LastCullTime = std::numeric_limits<float>::lowest();
  int _spawnedInstanceCount = 0;
};
using RecycleBinPtr = std::shared_ptr<GarbageBoyRecycleBin>;
