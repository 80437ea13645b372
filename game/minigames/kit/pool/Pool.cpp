/*
 * Hands out inactive copies of templates and takes them back when they are deactivated. Requests
 * end in GetMultiPooledObjectByIndex, which lets Fill create the first copies, picks a template,
 * looks for a free copy and, if there is none, may add one. The outer list of pooledObjects has
 * one entry for each template, in the same order, and while it is empty the pool counts as not yet
 * filled.
 */
#include "game/minigames/kit/pool/Pool.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "engine/time/Random.h"
#include "game/minigames/kit/pool/PoolManager.h"

namespace tilematch {

GameObject* Pool::GetPooledObject(const PooledObjectSettings& preparation) {
  return GetMultiPooledObjectByIndex(settings.type == PoolType::Single ? 0 : -1, preparation);
}

GameObject* Pool::GetPooledObject(Vec3 position, bool activateObject) {
  return GetPooledObject({.activate = activateObject, .position = position});
}

GameObject* Pool::GetHierarchyPooledObject(std::optional<Vec3> position, bool activateObject) {
  return GetPooledObject({.activate = activateObject, .useActiveOnHierarchy = true, .position = position});
}

GameObject* Pool::GetMultiPooledObjectByIndex(int index, const PooledObjectSettings& preparation) {
  if (!Fill()) return nullptr;
  if (index < 0) index = PickTemplate();
  std::vector<Ref<GameObject>>& copies = pooledObjects.at(index);
  for (Ref<GameObject>& copy : copies) {
    // The copy was destroyed elsewhere, so a new one takes its slot and can be handed out at once.
    if (!copy) {
      Log::Warning("Destroyed pool object located: ", TemplateAt(index)->Name());
      copy = &MakeCopy(index, " ");
    }
    if (preparation.useActiveOnHierarchy ? copy->IsActiveInTree() : copy->IsActive()) continue;
    preparation.Apply(*copy);
    return copy;
  }
  // In a multi pool a missing template has no copies, so a request that picks it ends here with
  // null.
  if (!settings.autoSizeIncrement || !TemplateAt(index)) return nullptr;
  GameObject& extra = *copies.emplace_back(&MakeCopy(index, " e"));
  preparation.Apply(extra);
  return &extra;
}

void Pool::ReturnToPoolEverything(bool resetParrent) {
  for (GameObject* const copy : PooledObjects()) copy->SetActive(false);
  if (resetParrent) ResetParrents();
}

void Pool::ResetParrents() {
  for (GameObject* const copy : PooledObjects()) {
    if (copy->Parent() != ObjectsContainer()) copy->SetParent(ObjectsContainer());
  }
}

void Pool::Clear() {
  for (GameObject* const copy : PooledObjects()) copy->Destroy();
  pooledObjects.clear();
}

void Pool::CreatePoolObjects(int count) {
  // On an unfilled pool, Fill first creates settings.size copies: with a size of 10, a count of 4
  // leaves 10 and a count of 15 gives 15.
  if (!Fill()) return;
  for (size_t index = 0; index < pooledObjects.size(); ++index) {
    if (!TemplateAt(index)) continue;
    while (std::ssize(pooledObjects[index]) < count) pooledObjects[index].push_back(&MakeCopy(index, " "));
  }
}

bool Pool::IsAllTemplatesAssigned() const {
  if (settings.type == PoolType::Single) return settings.singlePoolTemplate != nullptr;
  return !settings.multiPoolTemplatesList.empty() &&
         std::ranges::count(settings.multiPoolTemplatesList, TemplatePtr(), &MultiPoolTemplate::poolTemplate) == 0;
}

void Pool::DeleteAllNullRefsInSpawnedObjects() {
  // The inner lists stay even if they become empty, so the indexes still match the templates.
  for (auto& copies : pooledObjects) std::erase_if(copies, [](const Ref<GameObject>& copy) { return !copy; });
}

GameObject* Pool::ObjectsContainer() const {
  return settings.objectsContainer ? settings.objectsContainer.Get() : PoolManager::ObjectsContainer();
}

std::vector<GameObject*> Pool::PooledObjects() const {
  std::vector<GameObject*> all;
  for (const auto& copies : pooledObjects) {
    for (GameObject* const copy : copies) {
      if (copy) all.push_back(copy);
    }
  }
  return all;
}

bool Pool::Fill() {
  if (!pooledObjects.empty()) return true;
  // If only some of the templates are missing, the pool still works with the others.
  if (!IsAllTemplatesAssigned()) {
    Log::Error("[PoolManager] There's no attached template at pool: \"", settings.name, "\"");
    if (settings.type == PoolType::Single || settings.multiPoolTemplatesList.empty()) return false;
  }
  // The list must have its entries before CreatePoolObjects, which calls Fill again: that inner
  // call then returns at once instead of recursing without end.
  pooledObjects.resize(settings.type == PoolType::Single ? 1 : settings.multiPoolTemplatesList.size());
  CreatePoolObjects(settings.size);
  return true;
}

int Pool::PickTemplate() const {
  const int drawn = Random::Range(1, 101);
  int sum = 0;
  for (size_t index = 0; index < pooledObjects.size(); ++index) {
    // With weights of 20, 30 and 50, a draw of 20 picks index 0, and 21 picks index 1 because the
    // sum reaches 50. If the weights add up to less than the draw, index 0 is used.
    sum += settings.multiPoolTemplatesList[index].weight;
    if (sum >= drawn) return int(index);
  }
  Log::Error("[Pool Manager] Random value(", drawn, ") is out of weights sum range at pool: \"", settings.name, "\"");
  return 0;
}

const TemplatePtr& Pool::TemplateAt(size_t index) const {
  return settings.type == PoolType::Single ? settings.singlePoolTemplate
                                           : settings.multiPoolTemplatesList[index].poolTemplate;
}

GameObject& Pool::MakeCopy(size_t index, std::string_view mark) const {
  GameObject& copy = PoolManager::SpawnObject(*TemplateAt(index), ObjectsContainer());
  // SpawnObject has already counted this copy, so the number differs from that of earlier copies.
  copy.SetName(Concat(copy.Name(), mark, PoolManager::SpawnedObjectsAmount()));
  copy.SetActive(false);
  return copy;
}

}  // namespace tilematch
