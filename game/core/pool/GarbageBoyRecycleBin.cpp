/*
 * Creates, lends and takes back the copies of one template. A copy is made asleep, woken once,
 * then put to rest and remembered by its PooledCopy, which restores it before each use. The
 * waiting copies form a stack, so the one returned last is used first. PopNow and DespawnThis keep
 * the count of copies in use, which the hard limit is checked against, and `isIdle` says whether a
 * copy is in the stack.
 */
#include "game/core/pool/GarbageBoyRecycleBin.h"

#include "engine/draw/Particles.h"
#include "engine/objects/Template.h"
#include "engine/time/Clock.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/core/pool/PooledCopy.h"
#include "game/core/services/DebugClass.h"

void PoolConfig::Describe(Description<PoolConfig>& type) {
  type.Field("initialCount", &PoolConfig::initialCount)
      .Field("maintainCount", &PoolConfig::maintainCount)
      .Field("cullDelay", &PoolConfig::cullDelay);
}

void GarbageBoyRecycleBin::Describe(Description<GarbageBoyRecycleBin>& type) {
  using Bin = GarbageBoyRecycleBin;
  type.Field("Garbasetemplate", &Bin::Garbasetemplate)
      .Field("instancesCountToPreallocate", &Bin::instancesCountToPreallocate)
      .Field("instancesToAllocateIfFoundEmpty", &Bin::instancesToAllocateIfFoundEmpty)
      .Field("_ImposeHardLimit", &Bin::_ImposeHardLimit)
      .Field("_HardLimit", &Bin::_HardLimit)
      .Field("Culling_ExcessTemplates", &Bin::Culling_ExcessTemplates)
      .Field("instancesToMaintainInPool", &Bin::instancesToMaintainInPool)
      .Field("Culling_Interval", &Bin::Culling_Interval)
      .Field("AutoRecycleParticleSystems", &Bin::AutoRecycleParticleSystems)
      .Field("_PersistBetweenScenes", &Bin::_PersistBetweenScenes);
}

RecycleBinPtr GarbageBoyRecycleBin::For(TemplatePtr source, const PoolConfig& config) {
  auto bin = std::make_shared<GarbageBoyRecycleBin>();
  bin->Garbasetemplate = std::move(source);
  bin->instancesCountToPreallocate = config.initialCount;
  bin->Culling_ExcessTemplates = config.maintainCount > 0;
  bin->Culling_Interval = config.cullDelay;
  return bin;
}

void GarbageBoyRecycleBin::ini() {
  DestroyIdleDownTo(0);
  AllocateSceneObjects(instancesCountToPreallocate);
}

void GarbageBoyRecycleBin::AllocateSceneObjects(int count) {
  // With a limit of 5 and 3 copies waiting, a request for 4 creates 2. A negative count creates
  // none.
  if (_ImposeHardLimit) count = std::min(count, _HardLimit - IdleCount());
  for (int i = 0; Garbasetemplate && i < count; ++i) {
    GameObject& copy = Garbasetemplate->SpawnAsleep(GarbageBoy::Home());
    // GarbageBoy finds the bin of a returned copy by this name.
    copy.SetName(Garbasetemplate->Name());
    const Ref<PooledCopy> memory = &copy.Add<PooledCopy>();
    // Run OnCreated before PooledCopy remembers the copy, because every use begins with what OnCreated has set up.
    copy.SetActive(true);
    copy.Wake();
    // The copy's own code may have destroyed it while waking.
    if (!memory) continue;
    copy.SetActive(false);
    copy.EndUse();
    // Remember comes after these steps, so it records an inactive copy whose use has ended.
    memory->Remember();
    memory->isIdle = true;
    _sceneObjectsRecyclePool.emplace_back(&copy);
  }
}

GameObject* GarbageBoyRecycleBin::PopUsable() {
  while (!_sceneObjectsRecyclePool.empty()) {
    GameObject* const copy = _sceneObjectsRecyclePool.back();
    _sceneObjectsRecyclePool.pop_back();
    // Something else may have destroyed the copy while it was waiting.
    if (!copy) continue;
    PooledCopy* const memory = copy->Get<PooledCopy>();
    // A copy that can't be restored is destroyed below, and the loop tries the next one.
    if (memory && memory->Restore()) {
      memory->isIdle = false;
      memory->isUsed = true;
      return copy;
    }
    copy->Destroy();
  }
  return nullptr;
}

GameObject* GarbageBoyRecycleBin::PopNow() {
  // Only copies in use count here, not those waiting.
  if (_ImposeHardLimit && _spawnedInstanceCount >= _HardLimit) return nullptr;
  GameObject* copy = PopUsable();
  if (!copy) {
    // Asks for at least one copy, even if the setting is 0. If the new copies can't be used
    // either, the result is null.
    AllocateSceneObjects(std::max(instancesToAllocateIfFoundEmpty, 1));
    copy = PopUsable();
  }
  if (copy) ++_spawnedInstanceCount;
  return copy;
}

GameObject* GarbageBoyRecycleBin::SpawnNow() {
  const Ref<GameObject> copy = PopNow();
  if (copy) onSpawnedEvent.Raise(*copy);
  // Checks again, because a handler of the event may have destroyed the copy.
  if (!copy || !AutoRecycleParticleSystems) return copy;
  if (const Particles* const effect = copy->GetFirstBelow<Particles>()) {
    GarbageBoy::DespawnThisAfterDelay(copy, effect->Duration());
  } else {
    DebugClass::DebugErrorMessage(
        "AutoRecycleParticleSystems is true but there is no ParticleSystem on this SceneObject!");
  }
  return copy;
}

void GarbageBoyRecycleBin::DespawnThis(GameObject& copy) {
  // Sets the mark and reads its old value in one step. A second return stops here; otherwise the
  // copy would be in the stack twice and could go to two users. An object that the bin didn't
  // create gets its PooledCopy here.
  if (std::exchange(copy.GetOrAdd<PooledCopy>().isIdle, true)) return;
  copy.SetActive(false);
  copy.EndUse();
  // An object that was never counted can be returned too, so the count must not fall below 0.
  _spawnedInstanceCount = std::max(_spawnedInstanceCount - 1, 0);
  _sceneObjectsRecyclePool.emplace_back(&copy);
  // Raised last, when the copy is already in the stack, so that a handler can spawn it again.
  onDespawnedEvent.Raise(copy);
}

void GarbageBoyRecycleBin::CullingExcessObjects() {
  if (!Culling_ExcessTemplates || IdleCount() <= instancesToMaintainInPool) return;
  // The pool's rounds set the pace. With rounds every 10 seconds and an interval of 25, a bin that
  // culled at 0 skips 10 and 20 and culls again at 30.
  if (Clock::Now() <= LastCullTime + Culling_Interval) return;
  LastCullTime = Clock::Now();
  DestroyIdleDownTo(instancesToMaintainInPool);
}

void GarbageBoyRecycleBin::ClearTrashesOfBin(bool shouldDestroyAllManagedObjects) {
  if (shouldDestroyAllManagedObjects) DestroyIdleDownTo(0);
  // If the copies aren't to be destroyed, the bin just forgets them and they stay in the scene.
  _sceneObjectsRecyclePool.clear();
}

void GarbageBoyRecycleBin::DestroyIdleDownTo(int count) {
  // A negative count is taken as 0. Otherwise the loop would go on to read from an empty stack.
  while (IdleCount() > std::max(count, 0)) {
    if (GameObject* const copy = _sceneObjectsRecyclePool.back()) copy->Destroy();
    _sceneObjectsRecyclePool.pop_back();
  }
}
