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

// Copies of a template, or of several by weight. It fills itself at the first request; a holder gives a copy back by
// deactivating it. Requests give none when all are busy and it may not grow.
class Pool {
 public:
  Pool() = default;
  explicit Pool(PoolSettings settings) : settings(std::move(settings)) {}

  GameObject* GetPooledObject(const PooledObjectSettings& preparation = {});
  GameObject* GetPooledObject(Vec3 position, bool activateObject = true);
  GameObject* GetHierarchyPooledObject(std::optional<Vec3> position = {}, bool activateObject = true);
  // -1 draws the template by weight.
  GameObject* GetMultiPooledObjectByIndex(int index, const PooledObjectSettings& preparation = {});
  const MultiPoolTemplate& MultiPoolTemplateByIndex(int index) const {
    return settings.multiPoolTemplatesList.at(index);
  }

  void ReturnToPoolEverything(bool resetParrent = false);
  void ResetParrents();
  // Destroys the copies.
  void Clear();
  // Up to so many of each template.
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
  // A list for each template; none until it is filled.
  std::vector<std::vector<Ref<GameObject>>> pooledObjects;
};

// A pool that hands out the T of its copies.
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

// The simplest pool: filled at once, without a limit and without the manager.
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
