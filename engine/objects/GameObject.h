#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Transform.h"
#include "engine/objects/Component.h"

class Scene;

// What stays as it is when an object gets another parent.
enum class Keep { World, Local };

// A node of a scene: a name, a place, components and children. Its parent or its scene owns it.
class GameObject final : public Tracked {
 public:
  // Without a parent the object belongs to the active scene.
  static GameObject& Create(std::string_view name, GameObject* parent = nullptr);
  // A copy of a template, called by its name + "(Clone)". A missing template is a fault and gives none.
  static GameObject* Spawn(std::string_view path, GameObject* parent = nullptr);
  // Copies the tree with its described fields; Refs into the tree point into the copy.
  GameObject& Copy(GameObject* parent = nullptr);

  // For who builds a tree by hand: no hook runs in it until Wake is called on its root.
  static GameObject& CreateAsleep(std::string_view name, GameObject* parent = nullptr);
  static GameObject& CreateAsleep(std::string_view name, Scene& scene);
  void Wake();

  GameObject(const GameObject&) = delete;
  GameObject& operator=(const GameObject&) = delete;
  ~GameObject() override;

  // Never used twice in a process.
  int Id() const { return id; }
  const std::string& Name() const { return name; }
  void SetName(std::string_view name) { this->name = name; }
  // The names from the root down, joined by "/".
  std::string Path() const;
  const std::string& Tag() const { return tag; }
  void SetTag(std::string_view tag) { this->tag = tag; }
  // 0 to 31, for cameras and Input::Pick.
  int Channel() const { return channel; }
  void SetChannel(int channel);

  template <class T>
  T& Add() {
    return static_cast<T&>(Attach(std::make_unique<T>(), TypeOf<T>()));
  }
  // The type must be a component that can be made.
  Component& Add(const TypeInfo& type);
  template <class T>
  T& GetOrAdd() {
    T* const found = Get<T>();
    return found ? *found : Add<T>();
  }

  // T is a component or an interface. GetAbove and GetBelow begin with the object itself.
  template <class T>
  T* Get() const;
  template <class T>
  std::vector<T*> GetAll() const;
  template <class T>
  T* GetAbove() const;
  template <class T>
  std::vector<T*> GetBelow(bool alsoInactive = false) const;
  template <class T>
  T* GetFirstBelow(bool alsoInactive = false) const;
  std::span<const std::unique_ptr<Component>> Components() const;
  // The object itself, or else the first of its components, that `fits`.
  Tracked* FindPart(bool (*fits)(Tracked*));

  // "rows/2/claim": each step is a child, else the first of that name further down, else a child's number.
  // Inactive objects are found too.
  GameObject* Find(std::string_view nameOrPath) const;
  GameObject* Parent() const { return parent; }
  // A copy of the list, so that the loop may destroy or move them.
  std::vector<GameObject*> Children() const;
  // The list itself, for walks that change nothing.
  std::span<const std::unique_ptr<GameObject>> ChildList() const;
  int ChildCount() const { return int(ChildList().size()); }
  GameObject* Child(int index) const;
  // Whether `ancestor` is the object itself or stands above it.
  bool IsBelow(const GameObject& ancestor) const;
  Scene* GetScene() const { return scene; }

  void SetParent(GameObject* parent, Keep keep = Keep::World);
  // For OnParentChanged.
  Keep KeptAtLastMove() const { return kept; }
  int Sibling() const;
  // The index is clamped; a negative one counts from the end.
  void SetSibling(int index);
  // Makes it a root of that scene.
  void MoveToScene(Scene& scene);
  void KeepAcrossScenes();

  // Calls OnEnabled and OnDisabled at once.
  void SetActive(bool active);
  bool IsActive() const { return active; }
  // Active with all its parents.
  bool IsActiveInTree() const { return activeInTree && IsAlive(); }

  // From here on every Ref to it and all below reads none; OnDisabled and OnDestroyed follow at the end of the frame.
  void Destroy();
  // Runs those hooks inside the call, except from a hook of the object itself.
  void DestroyNow();
  // For pools: ends the routines, tweens, delayed calls, locks and Leases of this use, below it too.
  void EndUse();

  Vec3 LocalPosition() const { return position; }
  Vec3 LocalAngles() const { return angles; }
  float LocalAngle() const { return angles.z; }
  Vec3 LocalScale() const { return scale; }
  void SetLocalPosition(Vec3 position);
  void SetLocalAngles(Vec3 degrees);
  void SetLocalAngle(float degrees) { SetLocalAngles({angles.x, angles.y, degrees}); }
  // Note that {2, 2} sets z to 0, which is harmless: z never changes the size.
  void SetLocalScale(Vec3 scale);
  void SetLocalScale(float all) { SetLocalScale(Vec3::All(all)); }

  // In the world. Angles add up along the parents and scales multiply.
  Vec3 Position() const { return WorldTransform().origin; }
  Vec3 Angles() const;
  float Angle() const { return Angles().z; }
  Vec3 Scale() const;
  void SetPosition(Vec3 position);
  void SetAngles(Vec3 degrees);
  void SetAngle(float degrees);
  void SetScale(Vec3 scale);

  const Transform& WorldTransform() const {
    if (moved) UpdateWorldTransform();
    return world;
  }
  Vec3 ToWorld(Vec3 local) const { return WorldTransform().Point(local); }
  Vec3 ToLocal(Vec3 point) const { return WorldTransform().Inverse().Point(point); }

 private:
  friend class Component;
  friend class World;

  explicit GameObject(std::string_view name);

  static GameObject& CreateAsleep(std::string_view name, GameObject* parent, Scene& scene);
  Component& Attach(std::unique_ptr<Component> component, const TypeInfo& type);
  void RemoveComponent(Component& component);
  GameObject& CopyTree(GameObject* parent, Counterparts& counterparts) const;
  GameObject* FindStep(std::string_view step) const;
  GameObject* FindDeep(std::string_view name) const;

  std::vector<std::unique_ptr<GameObject>>& Siblings() const;
  std::unique_ptr<GameObject> Unlink();
  void Move(GameObject* parent, Scene& scene, Keep keep);
  void SetScene(Scene* scene);
  void Tell(void (Component::*hook)(), std::string_view hookName);
  void TellChildrenChanged();
  void MarkMoved();
  void UpdateWorldTransform() const;

  template <class T>
  void Collect(std::vector<T*>& found) const;
  template <class T>
  void CollectBelow(std::vector<T*>& found, bool alsoInactive) const;

  mutable Transform world;
  mutable bool moved = true;
  bool active = true;
  bool activeInTree = false;
  bool asleep = false;
  Keep kept = Keep::Local;
  int channel = 0;
  int hooksRunning = 0;
  int id;
  GameObject* parent = nullptr;
  Scene* scene = nullptr;
  std::vector<std::unique_ptr<Component>> components;
  std::vector<std::unique_ptr<GameObject>> children;
  Vec3 position;
  Vec3 angles;
  Vec3 scale = Vec3::All(1);
  std::string name;
  std::string tag;
};

// For messages: the name of an object or of a component's object, else the class's.
std::string NameOf(const Tracked* tracked);

inline std::span<const std::unique_ptr<Component>> GameObject::Components() const {
  return {components.data(), IsAlive() ? components.size() : 0};
}

inline std::span<const std::unique_ptr<GameObject>> GameObject::ChildList() const {
  return {children.data(), IsAlive() ? children.size() : 0};
}

template <class T>
T* GameObject::Get() const {
  for (const auto& component : Components()) {
    if constexpr (std::is_final_v<T>) {
      if (component->type == &TypeOf<T>()) return static_cast<T*>(component.get());
    } else if (T* const found = dynamic_cast<T*>(component.get())) {
      return found;
    }
  }
  return nullptr;
}

template <class T>
std::vector<T*> GameObject::GetAll() const {
  std::vector<T*> found;
  Collect(found);
  return found;
}

template <class T>
T* GameObject::GetAbove() const {
  T* const found = Get<T>();
  return found || !parent || !IsAlive() ? found : parent->GetAbove<T>();
}

template <class T>
std::vector<T*> GameObject::GetBelow(bool alsoInactive) const {
  std::vector<T*> found;
  CollectBelow(found, alsoInactive);
  return found;
}

template <class T>
T* GameObject::GetFirstBelow(bool alsoInactive) const {
  if (T* const found = Get<T>()) return found;
  for (const auto& child : ChildList()) {
    if (!alsoInactive && !child->active) continue;
    if (T* const found = child->GetFirstBelow<T>(alsoInactive)) return found;
  }
  return nullptr;
}

template <class T>
void GameObject::Collect(std::vector<T*>& found) const {
  for (const auto& component : Components()) {
    if (T* const match = dynamic_cast<T*>(component.get())) found.push_back(match);
  }
}

template <class T>
void GameObject::CollectBelow(std::vector<T*>& found, bool alsoInactive) const {
  Collect(found);
  for (const auto& child : ChildList()) {
    if (alsoInactive || child->active) child->CollectBelow(found, alsoInactive);
  }
}
