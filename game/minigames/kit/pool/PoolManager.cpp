/*
 * Registers pools under their names in the one instance that OnCreated stores, and passes calls on
 * to them. The methods check IsPresent before they touch the map, and it logs an error if there is
 * no instance. SpawnObject works without one because its counter is static.
 */
#include "game/minigames/kit/pool/PoolManager.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "game/minigames/kit/pool/PoolSettings.h"

namespace tilematch {

REGISTER(PoolManager);

GameObject& PoolManager::SpawnObject(const Template& poolTemplate, GameObject* parent) {
  ++spawnedObjectAmount;
  return poolTemplate.Spawn(parent);
}

Pool* PoolManager::AddPool(Pool pool) {
  if (!IsPresent()) return nullptr;
  // The name is copied because the pool is moved into the map, and the error message still needs
  // it.
  const std::string name = pool.Settings().name;
  const auto [entry, isNew] = instance->poolsDictionary.emplace(name, std::move(pool));
  // A map doesn't move its entries, so the pointer stays valid until the pool is erased.
  if (isNew) return &entry->second;
  Log::Error("[Pool manager] Adding a new pool failed. Name \"", name, "\" already exists.");
  return nullptr;
}

Pool* PoolManager::GetPoolByName(const std::string& name) {
  if (!IsPresent()) return nullptr;
  if (PoolExists(name)) return &instance->poolsDictionary.at(name);
  Log::Error("[PoolManager] Not found pool with name: '", name, "'");
  return nullptr;
}

void PoolManager::DestroyPool(Pool& pool) {
  pool.Clear();
  // This copy of the name outlives the pool, which erase may destroy.
  if (IsPresent()) instance->poolsDictionary.erase(std::string(pool.Settings().name));
}

void PoolManager::RemoveAllNullObjects() {
  if (!IsPresent()) return;
  for (auto& [name, pool] : instance->poolsDictionary) pool.DeleteAllNullRefsInSpawnedObjects();
}

void PoolManager::Unload() {
  if (!IsPresent()) return;
  for (auto& [name, pool] : instance->poolsDictionary) pool.ReturnToPoolEverything(true);
}

bool PoolManager::IsAllTemplatesAssignedAtPool(const std::string& name) {
  const Pool* const pool = GetPoolByName(name);
  return pool && pool->IsAllTemplatesAssigned();
}

void PoolManager::RecalculateWeightsAtPool(const std::string& name) {
  if (Pool* const pool = GetPoolByName(name)) pool->RecalculateWeights();
}

bool PoolManager::IsPresent() {
  if (!instance) Log::Error("[PoolManager]: Please, add PoolManager behaviour at scene.");
  return instance;
}

}  // namespace tilematch
