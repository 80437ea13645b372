#pragma once

#include <concepts>
#include <type_traits>

#include "engine/objects/TypeInfo.h"
#include "engine/objects/ValueForm.h"

class Component;

namespace detail {

float NumberOf(const Argument& argument);
int IntegerOf(const Argument& argument);
std::string TextOf(const Argument& argument);
// Returns the object in `argument` if it `fits`, or else the first of its components that does.
Tracked* ObjectOf(const Argument& argument, bool (*fits)(Tracked*));

template <class P>
constexpr OperationInfo::Takes TakesOf() {
  using enum OperationInfo::Takes;
  if (std::is_same_v<P, bool>) return Bool;
  if (std::is_arithmetic_v<P> || std::is_enum_v<P>) return Number;
  return std::is_pointer_v<P> ? Object : Text;
}

template <class P>
auto ParameterOf(const Argument& argument) {
  if constexpr (std::is_pointer_v<P>) {
    return dynamic_cast<P>(ObjectOf(argument, [](Tracked* target) { return dynamic_cast<P>(target) != nullptr; }));
  } else if constexpr (std::is_floating_point_v<P>) {
    return NumberOf(argument);
  } else if constexpr (std::is_integral_v<P> || std::is_enum_v<P>) {
    return static_cast<P>(IntegerOf(argument));
  } else {
    return TextOf(argument);
  }
}

template <class Class>
Class* DescribedClass(void (*)(Description<Class>&));

}  // namespace detail

// Tells the engine which fields and methods a class has. Templates, JSON, injection, copies and clips all use this:
//
//   void LivesPopup::Describe(Description<LivesPopup>& type) {    // public static member
//     type.Base<GamePopup>().Field("countdown", &LivesPopup::countdown).Inject(&LivesPopup::lives)
//         .Call("OnRefill", &LivesPopup::OnRefill);
//   }
//   REGISTER(LivesPopup);                                         // in the .cpp file, if templates name the class
//
// A class without its own Describe uses that of its base class. Names must be string literals.
template <class T>
class Description {
 public:
  explicit Description(TypeInfo& type) : type(type) {}

  template <class B>
  Description& Base() {
    type.Inherit(TypeOf<B>(), OffsetOf(static_cast<B*>(Probe())));
    return *this;
  }

  // Lets templates, JSON, clips and copies read and write `member`. V can be any type that has a ValueForm.
  template <class V, class C>
  Description& Field(std::string_view name, V C::* member) {
    type.fields.push_back({name, &ValueTypeOf<V>(), OffsetOf(&(Probe()->*member))});
    return *this;
  }

  // Registers a method that runs after a template, a JSON text, a clip or a copy has written fields. In a component it
  // may run before OnCreated.
  template <class C>
  Description& AfterChange(void (C::*method)()) {
    type.afterChange.push_back(Operation("", method));
    return *this;
  }

  // Registers a method that templates, clips and Component::Call can call by this name. It has no parameter, or one: a
  // number, an enum, a bool, a text, or a pointer to an object or component.
  template <class Method>
  Description& Call(std::string_view name, Method method) {
    type.operations.push_back(Operation(name, method));
    return *this;
  }

  // Sets `member` to a service from the container, before OnCreated. A missing service is a fault; if it may be
  // missing, use InjectOptional.
  template <class S, class C>
  Description& Inject(Ref<S> C::* member, std::string_view id = {}) {
    const auto assign = [](void* ref, Tracked* service) { *static_cast<Ref<S>*>(ref) = dynamic_cast<S*>(service); };
    type.injections.push_back({&typeid(S), TypeName<S>(), id, false, OffsetOf(&(Probe()->*member)), assign, nullptr});
    return *this;
  }
  template <class S, class C>
  Description& InjectOptional(Ref<S> C::* member, std::string_view id = {}) {
    Inject(member, id).type.injections.back().optional = true;
    return *this;
  }
  // Sets `member` to the value that an installer has given under this name. If there is none, the member keeps its
  // default.
  template <class V, class C>
  Description& InjectValue(std::string_view name, V C::* member) {
    type.injections.push_back(
        {&typeid(V), name, name, true, OffsetOf(&(Probe()->*member)), nullptr, &ValueTypeOf<V>()});
    return *this;
  }

 private:
  // Returns an address that stands for an object of class T and is never read. A member's distance from it is the
  // member's offset. This doesn't work with virtual base classes.
  static T* Probe() {
    alignas(T) static std::byte storage[sizeof(T)];
    return reinterpret_cast<T*>(storage);
  }
  static std::ptrdiff_t OffsetOf(const void* part) {
    return static_cast<const std::byte*>(part) - reinterpret_cast<const std::byte*>(Probe());
  }

  template <class R, class C>
  static OperationInfo Operation(std::string_view name, R (C::*method)()) {
    return {name, OperationInfo::Takes::Nothing,
            [method](void* self, const Argument&) { (static_cast<T*>(self)->*method)(); }};
  }
  template <class R, class C>
  static OperationInfo Operation(std::string_view name, R (C::*method)() const) {
    return {name, OperationInfo::Takes::Nothing,
            [method](void* self, const Argument&) { (static_cast<T*>(self)->*method)(); }};
  }
  template <class R, class C, class P>
  static OperationInfo Operation(std::string_view name, R (C::*method)(P)) {
    using Plain = std::remove_cvref_t<P>;
    return {name, detail::TakesOf<Plain>(), [method](void* self, const Argument& argument) {
              (static_cast<T*>(self)->*method)(detail::ParameterOf<Plain>(argument));
            }};
  }

  TypeInfo& type;
};

namespace detail {

template <class T>
void FillTypeInfo(TypeInfo& type) {
  type.name = TypeName<T>();
  type.id = &typeid(T);
  if constexpr (std::is_base_of_v<Tracked, T> && std::is_default_constructible_v<T>) {
    type.make = [] { return std::unique_ptr<Tracked>(new T()); };
  }
  if constexpr (std::is_base_of_v<Component, T>) {
    type.isComponent = true;
    type.updates = !requires { requires std::same_as<decltype(&T::OnUpdate), void (Component::*)()>; };
    type.updatesLate = !requires { requires std::same_as<decltype(&T::OnLateUpdate), void (Component::*)()>; };
    type.watchesSight = !requires { requires std::same_as<decltype(&T::OnSeen), void (Component::*)(bool)>; };
  }
  if constexpr (Described<T>) {
    using Class = std::remove_pointer_t<decltype(DescribedClass(&T::Describe))>;
    Description<T> description(type);
    if constexpr (std::is_same_v<Class, T>) {
      T::Describe(description);
    } else {
      description.template Base<Class>();
    }
  }
}

const TypeInfo& KeepTypeInfo(void (*fill)(TypeInfo&));

}  // namespace detail

template <class T>
const TypeInfo& TypeOf() {
  static const TypeInfo& type = detail::KeepTypeInfo(&detail::FillTypeInfo<T>);
  return type;
}

#define REGISTER_JOINED(prefix, number) prefix##number
#define REGISTER_VARIABLE(number) REGISTER_JOINED(kRegistered, number)
#define REGISTER(Class)                                               \
  [[maybe_unused]] static const bool REGISTER_VARIABLE(__COUNTER__) = \
      TypeInfo::Register(TypeName<Class>(), typeid(Class), &TypeOf<Class>)
