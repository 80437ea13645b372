#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "engine/objects/Description.h"
#include "engine/objects/Event.h"

class GameObject;
class Template;
using TemplatePtr = std::shared_ptr<const Template>;

// What the level asks for when it registers a template's bin.
struct PoolConfig {
  static void Describe(Description<PoolConfig>& type);

  int initialCount = 0;
  // Above 0 it switches culling on.
  int maintainCount = 0;
  float cullDelay = 0;
};

// The idle copies of one template; see GarbageBoy.
class GarbageBoyRecycleBin {
 public:
  static void Describe(Description<GarbageBoyRecycleBin>& type);
  static std::shared_ptr<GarbageBoyRecycleBin> For(TemplatePtr source, const PoolConfig& config);

  // Begins a new stack with `instancesCountToPreallocate` copies.
  void ini();
  void AllocateSceneObjects(int count);
  // An inactive copy, as its template says; none at the hard limit.
  GameObject* PopNow();
  // A copy as from PopNow, with the event and the automatic recycling.
  GameObject* SpawnNow();
  // A copy that is idle already stays on the stack once.
  void DespawnThis(GameObject& copy);
  void CullingExcessObjects();
  // Copies that are out are left alone.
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

  // Before the copy is placed and activated.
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
