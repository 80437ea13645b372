#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Template.h"
#include "game/minigames/kit/pool/PoolSettings.h"

class GameObject;

namespace tilematch {

// Copies of one template, or of several that are chosen at random by weight. The copies are created at the first
// request. To return a copy to the pool, deactivate it. If all copies are in use and the pool may not grow, a request
// returns null.
class Pool {
 public:
  Pool() = default;
  explicit Pool(PoolSettings settings) : settings(std::move(settings)) {}

  GameObject* GetPooledObject(const PooledObjectSettings& preparation = {});
  GameObject* GetPooledObject(Vec3 position, bool activateObject = true);
  GameObject* GetHierarchyPooledObject(std::optional<Vec3> position = {}, bool activateObject = true);
  // `index` says which template to copy. With -1, one is chosen at random by weight.
  GameObject* GetMultiPooledObjectByIndex(int index, const PooledObjectSettings& preparation = {});
  const MultiPoolTemplate& MultiPoolTemplateByIndex(int index) const {
    return settings.multiPoolTemplatesList.at(index);
  }

  void ReturnToPoolEverything(bool resetParrent = false);
  void ResetParrents();
  // Destroys all copies. The next request creates new ones.
  void Clear();
  // Creates copies until there are `count` of each template.
  void CreatePoolObjects(int count);
  void RecalculateWeights() { settings.RecalculateWeights(); }
  bool IsAllTemplatesAssigned() const;
  void DeleteAllNullRefsInSpawnedObjects();

  const PoolSettings& Settings() const { return settings; }
  GameObject* ObjectsContainer() const;
  std::vector<GameObject*> PooledObjects() const;

 private:
  bool Fill();
  int PickTemplate() const;
  const TemplatePtr& TemplateAt(size_t index) const;
  GameObject& MakeCopy(size_t index, std::string_view mark) const;

  PoolSettings settings;
  // One list of copies for each template. Empty until the first copies are created.
  std::vector<std::vector<Ref<GameObject>>> pooledObjects;
};

// A pool that returns the component `T` of its copies.
template <class T>
class PoolGeneric : public Pool {
 public:
  using Pool::Pool;

  T* GetPooledComponent(const PooledObjectSettings& preparation = {}) { return PartOf(GetPooledObject(preparation)); }
  T* GetPooledComponent(Vec3 position, bool activate = true) { return PartOf(GetPooledObject(position, activate)); }
  std::vector<T*> GetPooledComponents(int amount) {
    std::vector<T*> taken;
    while (std::ssize(taken) < amount) {
      T* const next = GetPooledComponent();
      if (!next) break;
      taken.push_back(next);
    }
    return taken;
  }
  template <class F>
  void ForEach(F callback) const {
    for (GameObject* const copy : PooledObjects()) callback(*copy->Get<T>());
  }

 private:
  static T* PartOf(GameObject* copy) { return copy ? copy->Get<T>() : nullptr; }
};

// The simplest pool. It creates its copies at once, grows without a limit, and doesn't need a PoolManager.
template <class T>
class RuntimeGenericPool {
 public:
  RuntimeGenericPool(TemplatePtr poolTemplate, int maxCount, GameObject* parent)
      : poolTemplate(std::move(poolTemplate)), parent(parent) {
    for (int i = 0; i < maxCount; ++i) AddCopy().Object().SetActive(false);
  }

  T& GetComponent() {
    for (const Ref<T>& component : pooledComponents) {
      if (!component || component->Object().IsActive()) continue;
      component->Object().SetActive(true);
      return *component;
    }
    return AddCopy();
  }

 private:
  T& AddCopy() { return *pooledComponents.emplace_back(poolTemplate->template Spawn<T>(parent)); }

  std::vector<Ref<T>> pooledComponents;
  TemplatePtr poolTemplate;
  Ref<GameObject> parent;
};

}  // namespace tilematch
