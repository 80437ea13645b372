/*
 * Declares the types of two demonstrations: a bus that maps event names to handlers, and a class
 * template whose base members are used by derived structs. The bus is static, while its handlers
 * are member functions, so a subscription consists of a name, an owner and a method.
 */
#pragma once

#include <map>
#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

// Demonstrates events that are identified by a name.
class CustomSubscriptionBus final : public Component {
 public:
  using Handler = void (CustomSubscriptionBus::*)();

  static void Describe(Description<CustomSubscriptionBus>& type);
  static void SubScribeToEvent(const std::string& EventName, CustomSubscriptionBus* owner, Handler handler);
  static void UnSubscribeToEvent(const std::string& EventName, CustomSubscriptionBus* owner, Handler handler);
  static void Publish(const std::string& EventName);

  void Event1Execute();
  void Event2Execute();
  void TestPublish();
  void TestRemoveEvent1();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  // Shared by all instances of the component and kept for the whole process. An entry stays after
  // its last handler has been removed.
  static inline std::map<std::string, Event<>> Events;

  std::string Event1;
  std::string Event2;
};

// The types from here on demonstrate a base class with a type parameter.
struct OtherClass {
  // Returns a reference to the member, valid only as long as this object lives.
  const std::string& ToString() const { return Name; }

  std::string Name;
};

template <class T>
struct BaseClass {
  // Takes the value by copy or move and then moves it into the member, so a caller that passes a
  // temporary pays for no copy.
  explicit BaseClass(T data) : data(std::move(data)) {}
  void PrintData() const {}

  T data;
};

struct MyClass2 : BaseClass<OtherClass> {
  using BaseClass::BaseClass;
  void ShowInfo() const;
};

struct MyClass3 : BaseClass<OtherClass> {
  using BaseClass::BaseClass;
  void ShowInfoOfOtherData() const;
};

class MyClass final : public Component {
 public:
  static void Describe(Description<MyClass>& type);

  void AccessBaseClass();
};
