#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/objects/Description.h"

class Container;

// What an installer has said about one service or value. Binder writes it, Container reads it.
struct Binding {
  enum class Source { New, NewObject, Scene, Template, Function, Alias, Value };

  template <class T>
  void SetClass() {
    type = &TypeOf<T>();
    fits = [](Tracked* part) { return dynamic_cast<T*>(part) != nullptr; };
    if constexpr (requires(T& service) { service.Initialize(); }) {
      initialize = [](Tracked& service) { dynamic_cast<T&>(service).Initialize(); };
    }
    if constexpr (requires(T& service) { service.Dispose(); }) {
      dispose = [](Tracked& service) { dynamic_cast<T&>(service).Dispose(); };
    }
  }

  const std::type_info* contract = nullptr;
  std::string_view contractName;
  std::string id;
  // Set by Binder::Into. Only members of this class, or of a class derived from it, then get the service or value.
  const std::type_info* into = nullptr;
  bool asInterfaces = false;
  bool atStart = false;
  bool eachTime = false;

  Source source = Source::New;
  const TypeInfo* type = nullptr;
  bool (*fits)(Tracked*) = nullptr;
  void (*initialize)(Tracked&) = nullptr;
  void (*dispose)(Tracked&) = nullptr;
  // For FromTemplate the template's path, for SameAs the id of the other binding.
  std::string path;
  std::function<Tracked*(Container&)> function;
  std::shared_ptr<const void> value;

  Ref<Tracked> instance;
  bool beingMade = false;
};

// `container.Bind<T>()` returns a Binder, with which the installer says more about the service. By default there is one
// instance, created when somebody first needs it. If it is a component, it gets a new game object.
template <class T>
class Binder {
 public:
  explicit Binder(Binding& binding) : binding(binding) {}

  // Names the class to create, if T is an interface.
  template <std::derived_from<T> Class>
  Binder& To() {
    binding.SetClass<Class>();
    return *this;
  }
  // Also offers the service under all interfaces and base classes of its class.
  Binder& AsInterfaces() { return Set(binding.asInterfaces, true); }
  Binder& AtStart() { return Set(binding.atStart, true); }
  // Creates a new instance for each object that asks for one. An instance that is no component is deleted with that
  // object.
  Binder& EachTime() { return Set(binding.eachTime, true); }
  // Only members of `Asker`, or of a class derived from it, get this service or value.
  template <class Asker>
  Binder& Into() {
    return Set(binding.into, &typeid(Asker));
  }

  // Creates a game object for the component. That is the default, but installers say it to make it visible.
  Binder& OnNewObject() { return Set(binding.source, Binding::Source::NewObject); }
  // Uses the component that already exists in a loaded scene, active or not.
  Binder& FromScene() { return Set(binding.source, Binding::Source::Scene); }
  Binder& FromTemplate(std::string_view path) {
    binding.path = path;
    return Set(binding.source, Binding::Source::Template);
  }
  // Calls `find` to get the service. `find` takes a Container& or nothing. It returns a unique_ptr, or a pointer or Ref
  // to an object that somebody else owns.
  template <class F>
  Binder& From(F find);
  // Uses the instance of another binding, which has the type `Other` and this id.
  template <class Other>
  Binder& SameAs(std::string_view id = {}) {
    binding.type = &TypeOf<Other>();
    binding.path = id;
    return Set(binding.source, Binding::Source::Alias);
  }

 private:
  template <class V>
  Binder& Set(V& option, std::type_identity_t<V> value) {
    option = value;
    return *this;
  }

  Binding& binding;
};
