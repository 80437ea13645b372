#pragma once

#include <memory>
#include <string_view>
#include <typeindex>
#include <unordered_map>

#include "engine/objects/Event.h"

class Scene;

// Sends messages between parts of the game that don't know each other. A signal is a struct that an installer has
// declared with `container.Signal<SceneReady>()`. Using a signal that isn't declared is a Fault. Handlers work like
// those of an Event. Inject this as Ref<Signals>.
//
//   signals->Subscribe(this, &Hud::OnSceneReady);      signals->Subscribe<SceneReady>(this, [this] { Show(); });
//   signals->Fire(SceneReady{});
class Signals final : public Tracked {
 public:
  class Declaration {
   public:
    // Also calls handlers that subscribe after the signal was fired, with its last value. That ends when the scene is
    // unloaded in which it was fired.
    void KeepLast() { keepsLast = true; }

   private:
    friend class Signals;

    detail::HandlerList handlers;
    bool keepsLast = false;
    std::shared_ptr<const void> last;
    Ref<Scene> sceneOfLast;
  };

  // Returns the signals of the process's container.
  static Signals& Process();

  // `scene` is null for the process.
  explicit Signals(Scene* scene);
  ~Signals() override;

  template <class S>
  Declaration& Declare() {
    return declared[typeid(S)];
  }

  template <class S, class O, class F>
  void Subscribe(const O& owner, F handler) {
    Add<S>(owner, std::move(handler), {});
  }
  template <class O, class C, class R, class P>
  void Subscribe(const O& owner, R (C::*method)(P)) {
    Subscribe<std::remove_cvref_t<P>, O, R (C::*)(P)>(owner, method);
  }
  // For OnEnabled. The subscription ends by itself when the component is disabled.
  template <class S, class O, class F>
  void SubscribeWhileEnabled(const O& component, F handler) {
    Add<S>(component, std::move(handler), Owner(component).DisableCount());
  }

  // These two do nothing if the handler isn't subscribed, or if the signal's scene has been unloaded.
  template <class S, class F>
  void Unsubscribe(Owner owner, F method) {
    if (Declaration* const signal = Find(typeid(S))) signal->handlers.Remove(owner, detail::HandlerList::IdOf(method));
  }
  template <class C, class R, class P>
  void Unsubscribe(Owner owner, R (C::*method)(P)) {
    Unsubscribe<std::remove_cvref_t<P>, R (C::*)(P)>(owner, method);
  }
  void UnsubscribeAll(Owner owner);

  template <class S>
  void Fire(const S& value = {}) {
    Declaration* const signal = Find(typeid(S), TypeName<S>());
    if (!signal) return;
    if (signal->keepsLast) Keep(*signal, std::make_shared<const S>(value));
    const auto handlers = signal->handlers.Snapshot();
    if (!handlers) return;
    for (const auto& handler : *handlers) (*static_cast<const Callback<const S&>*>(handler.callback.get()))(value);
  }

  template <class S>
  bool IsDeclared() {
    return Find(typeid(S)) != nullptr;
  }

 private:
  template <class S, class O, class F>
  void Add(const O& owner, F handler, std::optional<uint32_t> disableCount) {
    Declaration* const signal = Find(typeid(S), TypeName<S>());
    if (!signal) return;
    const auto id = detail::HandlerList::IdOf(handler);
    const auto callback = std::make_shared<const Callback<const S&>>(owner, std::move(handler));
    signal->handlers.Add({Owner(owner), id, callback, disableCount});
    if (const auto last = signal->last; last && signal->sceneOfLast) (*callback)(*static_cast<const S*>(last.get()));
  }

  // Looks for the signal's declaration in this container, then in the process's, then in those of other loaded scenes.
  // Returns null if there is none.
  Declaration* Find(std::type_index signal);
  // Like the other Find, but reports a Fault with the signal's name if it isn't declared.
  Declaration* Find(std::type_index signal, std::string_view name);
  void Keep(Declaration& signal, std::shared_ptr<const void> value) const;

  Ref<Scene> scene;
  std::unordered_map<std::type_index, Declaration> declared;
};
