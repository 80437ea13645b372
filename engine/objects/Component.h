#pragma once

#include <string_view>

#include "engine/objects/Description.h"
#include "engine/objects/Ref.h"

class GameObject;
class Routine;
class Running;

// A part of a GameObject. Object() and injected members are there from OnCreated on, not yet in the constructor.
class Component : public Tracked {
 public:
  Component() = default;
  Component(const Component&) = delete;
  Component& operator=(const Component&) = delete;

  // At the first activation, inside the call: OnCreated for the whole tree, then OnEnabled for the whole tree.
  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  // Once in a life, in the next start pass: before the first update and the first drawing.
  virtual void OnStart() {}
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}
  virtual void OnDisabled() {}
  // Children first. `this` is still good, but Refs to the object's own parts read none already.
  virtual void OnDestroyed() {}

  // Pause and quit reach the newest component first; resume and focus the oldest.
  virtual void OnPause(bool /*paused*/) {}
  virtual void OnFocus(bool /*focused*/) {}
  virtual void OnQuit() {}
  virtual void OnLowMemory() {}
  virtual void OnSeen(bool /*onScreen*/) {}
  virtual void OnResized() {}

  // OnParentChanged and OnChildrenChanged come also while the object is inactive. Children: one has come, gone, moved
  // or been switched.
  virtual void OnParentChanged() {}
  virtual void OnChildrenChanged() {}
  // GameObject::Copy has copied the described fields; here the rest is taken over. `original` is of the same class.
  virtual void OnCopied(const Component& /*original*/) {}
  // GameObject::EndUse was called on this object or above it.
  virtual void OnUseEnded() {}

  GameObject& Object() const { return *object; }
  const TypeInfo& Type() const { return *type; }

  // A disabled component gets no updates and no widget events; its routines go on and it still hears signals.
  void SetEnabled(bool enabled);
  bool IsEnabled() const { return enabled; }
  // Enabled, on an object that is active here.
  bool IsRunning() const { return running && IsAlive(); }
  // Destroys this component alone, as GameObject::Destroy does a whole object.
  void Remove();
  // Calls a described operation; false when there is none of that name.
  bool Call(std::string_view operation, const Argument& argument = {});

  // A routine ends when the object is deactivated; one given to RunAlways goes on. See engine/time/Routine.h.
  Running Run(Routine routine);
  Running RunAlways(Routine routine);
  void StopAll();

 private:
  friend class GameObject;
  friend class World;

  GameObject* object = nullptr;
  const TypeInfo* type = nullptr;
  uint64_t birth = 0;
  bool enabled = true;
  bool injected = false;
  bool created = false;
  bool running = false;
  bool started = false;
  bool listed = false;
};
