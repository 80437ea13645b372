/*
 * Runs two small demonstrations whose results appear as messages of DebugClass.
 * CustomSubscriptionBus subscribes two handlers to the same event name while it is enabled, and
 * TestPublish raises that event by name. MyClass::AccessBaseClass passes one sample record to two
 * classes that share the template base BaseClass. The operations are registered in Describe, which
 * makes them callable by name.
 */
#include "game/devtools/aids/ProgrammingDemos.h"

#include "engine/objects/Description.h"
#include "game/core/services/DebugClass.h"

REGISTER(CustomSubscriptionBus);
REGISTER(MyClass);

namespace {

constexpr char kDemoEvent[] = "Event1";

}  // namespace

void CustomSubscriptionBus::Describe(Description<CustomSubscriptionBus>& type) {
  type.Field("Event1", &CustomSubscriptionBus::Event1)
      .Field("Event2", &CustomSubscriptionBus::Event2)
      .Call("TestPublish", &CustomSubscriptionBus::TestPublish)
      .Call("TestRemoveEvent1", &CustomSubscriptionBus::TestRemoveEvent1);
}

void CustomSubscriptionBus::SubScribeToEvent(const std::string& EventName, CustomSubscriptionBus* owner,
                                             Handler handler) {
  // The first subscription to a name creates its event, because operator[] inserts a missing
  // entry.
  Events[EventName].Add(owner, handler);
}

void CustomSubscriptionBus::UnSubscribeToEvent(const std::string& EventName, CustomSubscriptionBus* owner,
                                               Handler handler) {
  // The test keeps operator[] from inserting an empty event for a name that nobody has subscribed
  // to. Publish does the same.
  if (Events.contains(EventName)) Events[EventName].Remove(owner, handler);
}

void CustomSubscriptionBus::Publish(const std::string& EventName) {
  if (Events.contains(EventName)) Events[EventName].Raise();
}

void CustomSubscriptionBus::Event1Execute() { DebugClass::DebugErrorMessage("Event1Executed"); }

void CustomSubscriptionBus::Event2Execute() { DebugClass::DebugErrorMessage("Event2Executed"); }

void CustomSubscriptionBus::TestPublish() { Publish(kDemoEvent); }

void CustomSubscriptionBus::TestRemoveEvent1() {
  // Both handlers listen to kDemoEvent, and this removes the second. After it, TestPublish reports
  // just "Event1Executed" until the component is enabled again.
  UnSubscribeToEvent(kDemoEvent, this, &CustomSubscriptionBus::Event2Execute);
}

void CustomSubscriptionBus::OnEnabled() {
  SubScribeToEvent(kDemoEvent, this, &CustomSubscriptionBus::Event1Execute);
  SubScribeToEvent(kDemoEvent, this, &CustomSubscriptionBus::Event2Execute);
}

void CustomSubscriptionBus::OnDisabled() {
  // Events is static and stores the owner with the handler. Both handlers must therefore be
  // removed here, or a later Publish would still call into this component.
  UnSubscribeToEvent(kDemoEvent, this, &CustomSubscriptionBus::Event1Execute);
  TestRemoveEvent1();
}

void MyClass2::ShowInfo() const { DebugClass::DebugErrorMessage("OtherClass name: ", data); }

void MyClass3::ShowInfoOfOtherData() const { DebugClass::DebugErrorMessage("OtherClass name: ", data); }

void MyClass::Describe(Description<MyClass>& type) { type.Call("AccessBaseClass", &MyClass::AccessBaseClass); }

void MyClass::AccessBaseClass() {
  const OtherClass sample{"Sample Name"};
  // `sample` is const and the constructor takes its argument by value, so `second` and the
  // MyClass3 below each hold their own copy.
  const MyClass2 second(sample);
  second.PrintData();
  second.ShowInfo();
  MyClass3(sample).ShowInfoOfOtherData();
}
