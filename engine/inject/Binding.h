#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/objects/Description.h"

class Container;

// What an installer has said about one service or value; Binder writes it, Container reads it.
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
  // Set when only members of this class, or of one derived from it, get it.
  const std::type_info* into = nullptr;
  bool asInterfaces = false;
  bool atStart = false;
  bool eachTime = false;

  Source source = Source::New;
  const TypeInfo* type = nullptr;
  bool (*fits)(Tracked*) = nullptr;
  void (*initialize)(Tracked&) = nullptr;
  void (*dispose)(Tracked&) = nullptr;
  // The template's path, or the id of the binding that an alias means.
  std::string path;
  std::function<Tracked*(Container&)> function;
  std::shared_ptr<const void> value;

  Ref<Tracked> instance;
  bool beingMade = false;
};

// The words of an installer. Unless they say otherwise there is one instance, made on first need: a plain object, or
// for a component a new object that carries it.
template <class T>
class Binder {
 public:
  explicit Binder(Binding& binding) : binding(binding) {}

  // The class behind an interface.
  template <std::derived_from<T> Class>
  Binder& To() {
    binding.SetClass<Class>();
    return *this;
  }
  // The service is also found under every interface and base class of its class.
  Binder& AsInterfaces() { return Set(binding.asInterfaces, true); }
  Binder& AtStart() { return Set(binding.atStart, true); }
  // A new instance for everybody who asks; a plain one lives as long as the asker.
  Binder& EachTime() { return Set(binding.eachTime, true); }
  template <class Asker>
  Binder& Into() {
    return Set(binding.into, &typeid(Asker));
  }

  Binder& OnNewObject() { return Set(binding.source, Binding::Source::NewObject); }
  // The component that is there already, in any loaded scene, active or not.
  Binder& FromScene() { return Set(binding.source, Binding::Source::Scene); }
  Binder& FromTemplate(std::string_view path) {
    binding.path = path;
    return Set(binding.source, Binding::Source::Template);
  }
  // `find` takes a Container& or nothing. It gives a pointer or Ref to what somebody else owns, or a unique_ptr.
  template <class F>
  Binder& From(F find);
  // This binding gives the same instance as another one.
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
