/*
 * Hands out one shared component of class T, and finds or creates it on the first request.
 * Instance and Inject both go through CreateOrGetInstance, while OnCreated deals with a component
 * that came into being in another way. Whichever is first is stored in `_instance`, and its object
 * is renamed, tagged and kept across scenes.
 */
#pragma once

#include "engine/inject/Container.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"

// The base class of a component that exists only once. It is created when somebody first needs it, and outlives its
// scene. A second instance destroys its own object.
template <class T>
class SingletonBaseComponent : public Component {
 public:
  static T* Instance() { return CreateOrGetInstance(); }
  // Unlike Instance, this creates nothing.
  static bool IsManagerActive() { return _instance; }

  // For installers: `container.Bind<T>().From(&T::Inject).AtStart()`.
  static T* Inject(Container& context) {
    T* const instance = CreateOrGetInstance();
    // Runs on each call, also for an instance that existed before.
    context.Fill(*instance);
    return instance;
  }

  static T* CreateOrGetInstance() {
    if (_instance) return _instance;
    T* const found = FindInstance();
    SetInstanceAttributes(found ? *found : CreateInstance());
    return _instance;
  }

  bool IsMultipleConflict() const { return isMultipleConflict; }

  void OnCreated() override {
    if (!_instance) SetInstanceAttributes(static_cast<T&>(*this));
    if (_instance.Get() == this) return;
    Log::Error("Multiple singleton instance, deleting duplicate of ", TypeName<T>());
    Object().Destroy();
    isMultipleConflict = true;
  }

 private:
  static std::string ObjectName() { return Concat("_", TypeName<T>()); }
  static T* FindInstance() { return Scenes::FindOne<T>(); }

  static T& CreateInstance() {
    // An object that already has this name is reused and just gets the component added.
    GameObject* const named = Scenes::Find(ObjectName());
    return (named ? *named : GameObject::Create(ObjectName())).template Add<T>();
  }

  static void SetInstanceAttributes(T& instance) {
    _instance = &instance;
    instance.Object().SetName(ObjectName());
    instance.Object().SetTag("Manager");
    instance.Object().KeepAcrossScenes();
  }

  static inline Ref<T> _instance;
  bool isMultipleConflict = false;
};
