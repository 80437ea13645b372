#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Transform.h"
#include "engine/objects/Component.h"

class Scene;

// What an object keeps when it gets another parent: its place, angles and size in the world, or the numbers relative to
// its parent.
enum class Keep { World, Local };

// A node in the tree of a scene, with a name, a position, components and children. Its parent owns it, or the scene if
// it has no parent.
class GameObject final : public Tracked {
 public:
  // Creates an object without components. If `parent` is null, it becomes a root of the active scene.
  static GameObject& Create(std::string_view name, GameObject* parent = nullptr);
  // Creates a copy of the template at this path, called by the template's name + "(Clone)". If there is no such
  // template, reports a fault and returns null.
  static GameObject* Spawn(std::string_view path, GameObject* parent = nullptr);
  // Copies the object, everything below it, and the described fields. Where a field of the original refers to an object
  // of this tree, the copy refers to that object's copy. If `parent` is null, the copy becomes a root of the active
  // scene.
  GameObject& Copy(GameObject* parent = nullptr);

  // For building a tree in code. These two create an object that is asleep: OnCreated and all other hooks wait until
  // you call Wake on the root of the tree.
  static GameObject& CreateAsleep(std::string_view name, GameObject* parent = nullptr);
  static GameObject& CreateAsleep(std::string_view name, Scene& scene);
  void Wake();

  GameObject(const GameObject&) = delete;
  GameObject& operator=(const GameObject&) = delete;
  ~GameObject() override;

  // A number that no other object gets while the program runs.
  int Id() const { return id; }
  const std::string& Name() const { return name; }
  void SetName(std::string_view name) { this->name = name; }
  // The names of all objects from the root down to this one, joined by "/".
  std::string Path() const;
  const std::string& Tag() const { return tag; }
  void SetTag(std::string_view tag) { this->tag = tag; }
  // A number from 0 to 31. A camera draws only objects of its channels, and Input::Pick can be limited to some
  // channels.
  int Channel() const { return channel; }
  void SetChannel(int channel);

  template <class T>
  T& Add() {
    return static_cast<T&>(Attach(std::make_unique<T>(), TypeOf<T>()));
  }
  // `type` must be a component class with a default constructor.
  Component& Add(const TypeInfo& type);
  template <class T>
  T& GetOrAdd() {
    T* const found = Get<T>();
    return found ? *found : Add<T>();
  }

  // These five look for components of type T, which may also be an interface. GetAbove and GetBelow search the object
  // itself first.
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
  // Returns this object if it `fits`, or else the first of its components that does.
  Tracked* FindPart(bool (*fits)(Tracked*));

  // Finds an object below this one, also an inactive one. Each step of a path such as "rows/2/claim" is the name of a
  // child, else of the first such object further down, else the index of a child.
  GameObject* Find(std::string_view nameOrPath) const;
  GameObject* Parent() const { return parent; }
  // Returns a copy of the list, so that a loop may destroy or move the children.
  std::vector<GameObject*> Children() const;
  // Returns the list itself, for loops that don't add, remove or move children.
  std::span<const std::unique_ptr<GameObject>> ChildList() const;
  int ChildCount() const { return int(ChildList().size()); }
  GameObject* Child(int index) const;
  // True if `ancestor` is above this object, or is this object itself.
  bool IsBelow(const GameObject& ancestor) const;
  Scene* GetScene() const { return scene; }

  void SetParent(GameObject* parent, Keep keep = Keep::World);
  // What the object kept when it last got another parent; see Keep. For use in OnParentChanged.
  Keep KeptAtLastMove() const { return kept; }
  int Sibling() const;
  // Moves the object to this place among its siblings. -1 is the last place, -2 the one before it. An index out of
  // range is clamped.
  void SetSibling(int index);
  // Makes the object a root of that scene.
  void MoveToScene(Scene& scene);
  void KeepAcrossScenes();

  // Before it returns, OnEnabled or OnDisabled is called on all components that this switches on or off.
  void SetActive(bool active);
  bool IsActive() const { return active; }
  // True if the object and all objects above it are active.
  bool IsActiveInTree() const { return activeInTree && IsAlive(); }

  // Destroys the object and everything below it. All Refs to them are null at once; OnDisabled and OnDestroyed follow
  // at the end of the frame.
  void Destroy();
  // Like Destroy, but calls OnDisabled and OnDestroyed before it returns. Only if a hook of this object's own
  // components is running, such as OnUpdate, do theirs still wait for the end of the frame.
  void DestroyNow();
  // Call this when an object goes back to its pool. Ends everything that belongs to this use of the object and of those
  // below it: routines, tweens, delayed calls, locks and Leases.
  void EndUse();

  Vec3 LocalPosition() const { return position; }
  Vec3 LocalAngles() const { return angles; }
  float LocalAngle() const { return angles.z; }
  Vec3 LocalScale() const { return scale; }
  void SetLocalPosition(Vec3 position);
  void SetLocalAngles(Vec3 degrees);
  void SetLocalAngle(float degrees) { SetLocalAngles({angles.x, angles.y, degrees}); }
  // `{2, 2}` sets z to 0. That does no harm, because z never changes the size.
  void SetLocalScale(Vec3 scale);
  void SetLocalScale(float all) { SetLocalScale(Vec3::All(all)); }

  // These four are in world coordinates. Angles are the sum of the object's own angles and those of all objects above
  // it; scales are multiplied in the same way.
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
  friend class Lifecycle;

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

// Returns a name for messages: that of the object, or of the component's object, or else the class name.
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
