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
  // How often this template is chosen, in per cent.
  int weight = 0;
  bool isWeightLocked = false;
};

struct PoolSettings {
  PoolSettings() = default;
  PoolSettings(std::string name, TemplatePtr poolTemplate, int size, bool willGrow, GameObject* container = nullptr);
  // The pool gets the name of its template.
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
  // Divides what is left of 100 per cent equally among the templates whose weight isn't locked.
  void RecalculateWeights();

  std::string name;
  PoolType type = PoolType::Single;
  TemplatePtr singlePoolTemplate;
  std::vector<MultiPoolTemplate> multiPoolTemplatesList;
  int size = 10;
  bool autoSizeIncrement = true;
  // The parent of the copies. If empty, it is the PoolManager's object.
  Ref<GameObject> objectsContainer;

 private:
  template <class T>
  PoolSettings& Set(T& field, T value) {
    field = std::move(value);
    return *this;
  }
};

// The values that a copy gets when the pool hands it out. Values that you don't set stay as they are.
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
  // If true, a copy whose parent is inactive counts as free, even if the copy itself is active.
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
