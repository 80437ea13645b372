#pragma once

#include <string_view>

#include "engine/objects/Description.h"
#include "engine/objects/Ref.h"

class GameObject;
class Routine;
class Running;

// A part of a GameObject. Don't use Object() or injected members in the constructor: they are only set before
// OnCreated.
class Component : public Tracked {
 public:
  Component() = default;
  Component(const Component&) = delete;
  Component& operator=(const Component&) = delete;

  // These two run inside the call that activates the object for the first time: OnCreated in the whole tree, then
  // OnEnabled in the whole tree. OnEnabled runs again whenever the component is enabled or its object is activated.
  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  // Called once, after the call that created the object has returned, but before the first update and before the object
  // is first drawn.
  virtual void OnStart() {}
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}
  virtual void OnDisabled() {}
  // Called on children before their parents. `this` can still be used, but Refs to everything that is destroyed with it
  // are null already.
  virtual void OnDestroyed() {}

  // These four are called only on active objects. When the game is paused, loses the focus, quits or runs low on
  // memory, the newest components are called first. When it is resumed or gets the focus, the oldest are.
  virtual void OnPause(bool /*paused*/) {}
  virtual void OnFocus(bool /*focused*/) {}
  virtual void OnQuit() {}
  virtual void OnLowMemory() {}
  virtual void OnSeen(bool /*onScreen*/) {}
  virtual void OnResized() {}

  // These two are also called while the object is inactive. OnChildrenChanged means that a direct child was added,
  // removed, moved among its siblings, activated or deactivated.
  virtual void OnParentChanged() {}
  virtual void OnChildrenChanged() {}
  // Called on the copy when GameObject::Copy has copied the described fields. Override it to copy other members too.
  // `original` has the same class as this component.
  virtual void OnCopied(const Component& /*original*/) {}
  // Called when GameObject::EndUse was called on this object or on one above it.
  virtual void OnUseEnded() {}

  GameObject& Object() const { return *object; }
  const TypeInfo& Type() const { return *type; }

  // A disabled component gets no updates, and no touches if its object is a widget. Its routines go on, and it still
  // hears events and signals, except through handlers that were added with AddWhileEnabled or SubscribeWhileEnabled.
  void SetEnabled(bool enabled);
  bool IsEnabled() const { return enabled; }
  // True if the component is enabled, and its object and all objects above it are active.
  bool IsRunning() const { return running && IsAlive(); }
  // Destroys only this component, not its object. Refs to it are null at once; OnDisabled and OnDestroyed follow at the
  // end of the frame.
  void Remove();
  // Calls the method that Describe has registered under this name with Description::Call. Returns false if there is
  // none.
  bool Call(std::string_view operation, const Argument& argument = {});

  // These two start a routine; see engine/time/Routine.h. With Run it ends when the object is deactivated, with
  // RunAlways it goes on.
  Running Run(Routine routine);
  Running RunAlways(Routine routine);
  void StopAll();

 private:
  friend class GameObject;
  friend class Lifecycle;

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
