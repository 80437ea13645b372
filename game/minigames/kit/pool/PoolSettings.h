#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Template.h"

class GameObject;

namespace tilematch {

enum class PoolType { Single, Multi };

struct MultiPoolTemplate {
  TemplatePtr poolTemplate;
  // In per cent.
  int weight = 0;
  bool isWeightLocked = false;
};

struct PoolSettings {
  PoolSettings() = default;
  PoolSettings(std::string name, TemplatePtr poolTemplate, int size, bool willGrow, GameObject* container = nullptr);
  // Named after the template.
  PoolSettings(const TemplatePtr& poolTemplate, int size, bool willGrow, GameObject* container = nullptr);
  PoolSettings(std::string name, std::vector<MultiPoolTemplate> templates, int size, bool willGrow,
               GameObject* container = nullptr);

  PoolSettings& SetName(std::string value) { return Set(name, std::move(value)); }
  PoolSettings& SetType(PoolType value) { return Set(type, value); }
  PoolSettings& SetSingleTemplate(TemplatePtr value) { return Set(singlePoolTemplate, std::move(value)); }
  PoolSettings& SetMultiTemplatesList(std::vector<MultiPoolTemplate> value) {
    return Set(multiPoolTemplatesList, std::move(value));
  }
  PoolSettings& SetSize(int value) { return Set(size, value); }
  PoolSettings& SetAutoSizeIncrement(bool value) { return Set(autoSizeIncrement, value); }
  PoolSettings& SetObjectsContainer(Ref<GameObject> value) { return Set(objectsContainer, value); }
  PoolSettings& Reset() { return *this = {}; }
  // The weights that are not locked share what is left of 100.
  void RecalculateWeights();

  std::string name;
  PoolType type = PoolType::Single;
  TemplatePtr singlePoolTemplate;
  std::vector<MultiPoolTemplate> multiPoolTemplatesList;
  int size = 10;
  bool autoSizeIncrement = true;
  // The pool manager's, unless given.
  Ref<GameObject> objectsContainer;

 private:
  template <class T>
  PoolSettings& Set(T& field, T value) {
    field = std::move(value);
    return *this;
  }
};

// How a copy is prepared when it is handed out; what is not given stays as it is.
struct PooledObjectSettings {
  PooledObjectSettings& SetActivate(bool value) { return Set(activate, value); }
  PooledObjectSettings& SetPosition(Vec3 value) { return Set(position, value); }
  PooledObjectSettings& SetLocalPosition(Vec3 value) { return Set(localPosition, value); }
  PooledObjectSettings& SetEulerRotation(Vec3 value) { return Set(eulerRotation, value); }
  PooledObjectSettings& SetLocalEulerRotation(Vec3 value) { return Set(localEulerRotation, value); }
  PooledObjectSettings& SetRotation(float degrees) { return Set(rotation, degrees); }
  PooledObjectSettings& SetLocalRotation(float degrees) { return Set(localRotation, degrees); }
  PooledObjectSettings& SetLocalScale(Vec3 value) { return Set(localScale, value); }
  PooledObjectSettings& SetLocalScale(float all) { return Set(localScale, Vec3::All(all)); }
  PooledObjectSettings& SetParrent(Ref<GameObject> value) { return Set(parrent, value); }
  void Apply(GameObject& copy) const;

  template <class F, class T>
  PooledObjectSettings& Set(F& field, T value) {
    field = value;
    return *this;
  }

  bool activate = true;
  // A copy below an inactive parent counts as free.
  bool useActiveOnHierarchy = false;
  std::optional<Vec3> position;
  std::optional<Vec3> localPosition;
  std::optional<Vec3> eulerRotation;
  std::optional<Vec3> localEulerRotation;
  std::optional<float> rotation;
  std::optional<float> localRotation;
  std::optional<Vec3> localScale;
  std::optional<Ref<GameObject>> parrent;
};

}  // namespace tilematch
