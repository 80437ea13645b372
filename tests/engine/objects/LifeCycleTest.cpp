#include <gmock/gmock.h>

#include "engine/objects/Calls.h"
#include "engine/objects/Lock.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

std::vector<std::string> heard;

std::vector<std::string> Heard() { return std::exchange(heard, {}); }

class Witness : public Component {
 public:
  static void Describe(Description<Witness>& type) { type.Field("friend", &Witness::other).Field("n", &Witness::n); }

  void OnCreated() override { Note("created"); }
  void OnEnabled() override { Note("enabled"); }
  void OnStart() override { Note("start"); }
  void OnUpdate() override { Note("update"); }
  void OnDisabled() override { Note("disabled"); }
  void OnDestroyed() override { Note("destroyed"); }
  void OnPause(bool paused) override { Note(paused ? "pause" : "resume"); }

  void Note(const std::string& hook) {
    heard.push_back(Concat(Object().Name(), " ", hook));
    if (const auto found = scripts.find(hook); found != scripts.end()) found->second();
  }

  std::map<std::string, std::function<void()>> scripts;
  Ref<Witness> other;
  int n = 0;
};

class LifeCycle : public EngineTest {
 protected:
  LifeCycle() { heard.clear(); }

  // Makes an inactive object "a" with a child "b", each with a Witness. Returns the Witness of "a".
  Witness& Family() {
    GameObject& parent = GameObject::Create("a");
    parent.SetActive(false);
    child = &GameObject::Create("b", &parent).Add<Witness>();
    return parent.Add<Witness>();
  }

  Ref<Witness> child;
};

TEST_F(LifeCycle, TheWholeTreeIsCreatedThenEnabledAndStartsOnceInTheNextFrame) {
  GameObject& parent = Family().Object();
  EXPECT_THAT(Heard(), IsEmpty());
  parent.SetActive(true);
  EXPECT_THAT(Heard(), ElementsAre("a created", "b created", "a enabled", "b enabled"));
  Step();
  EXPECT_THAT(Heard(), ElementsAre("a start", "b start", "a update", "b update"));
  parent.SetActive(false);
  parent.SetActive(true);
  child->SetEnabled(false);
  Step();
  EXPECT_THAT(Heard(), ElementsAre("a disabled", "b disabled", "a enabled", "b enabled", "b disabled", "a update"));
}

TEST_F(LifeCycle, RefsReadNoneAtOnceAndHooksFollowAtTheEndOfTheFrame) {
  const Ref<Witness> parent = &Family();
  parent->Object().SetActive(true);
  Step();
  Heard();
  parent->Object().Destroy();
  EXPECT_FALSE(parent);
  EXPECT_FALSE(child);
  EXPECT_EQ(Scenes::Find("b"), nullptr);
  EXPECT_THAT(Heard(), IsEmpty());
  Step();
  EXPECT_THAT(Heard(), ElementsAre("b disabled", "b destroyed", "a disabled", "a destroyed"));
  Family();
  EXPECT_FALSE(parent) << "a slot that is used again must not revive old handles";
}

TEST_F(LifeCycle, WhatWasNeverActiveHearsNothing) {
  Family().Object().DestroyNow();
  Step();
  EXPECT_THAT(Heard(), IsEmpty());
}

TEST_F(LifeCycle, AnObjectDestroyedInItsOwnCreationIsNeverEnabled) {
  Witness& parent = Family();
  parent.scripts["created"] = [&] {
    parent.Object().DestroyNow();
    heard.emplace_back("call finished");
  };
  parent.Object().SetActive(true);
  Step();
  EXPECT_THAT(Heard(), ElementsAre("a created", "call finished", "a destroyed"));
}

TEST_F(LifeCycle, AnExceptionCostsOneCallAndIsReportedOnce) {
  Witness& parent = Family();
  parent.scripts["update"] = [&] { parent.other->n = 1; };
  parent.Object().SetActive(true);
  Step(3);
  EXPECT_EQ(std::ranges::count(Heard(), "b update"), 3);
  EXPECT_THAT(Fault::Take(), ElementsAre(HasSubstr("Witness: OnUpdate: a Ref<Witness> is none")));
}

TEST_F(LifeCycle, PauseReachesTheNewestFirstAndResumeTheOldest) {
  GameObject::Create("store").Add<Witness>();
  GameObject::Create("manager").Add<Witness>();
  Heard();
  app->SetInBackground(true);
  Step();
  app->SetInBackground(false);
  EXPECT_THAT(Heard(), ElementsAre("manager pause", "store pause", "store resume", "manager resume"));
}

TEST_F(LifeCycle, ACopyPointsIntoItselfButKeepsOutsideReferences) {
  Witness& parent = Family();
  Witness& outsider = GameObject::Create("outsider").Add<Witness>();
  parent.other = child;
  child->other = &outsider;
  child->n = 7;
  GameObject& copy = parent.Object().Copy();
  const Witness* const copiedChild = copy.Find("b")->Get<Witness>();
  EXPECT_EQ(copy.Name(), "a(Clone)");
  EXPECT_EQ(copy.Get<Witness>()->other.Get(), copiedChild);
  EXPECT_EQ(copiedChild->other.Get(), &outsider);
  EXPECT_EQ(copiedChild->n, 7);
}

TEST_F(LifeCycle, ReparentingKeepsThePlaceInTheWorld) {
  GameObject& turned = GameObject::Create("turned");
  turned.SetLocalPosition({3, 1});
  turned.SetLocalAngle(90);
  turned.SetLocalScale(2);
  GameObject& piece = GameObject::Create("piece");
  piece.SetPosition({3, 5, -1});
  piece.SetParent(&turned);
  EXPECT_LT(Distance(piece.LocalPosition(), {2, 0, -0.5f}), 1e-5f);
  EXPECT_FLOAT_EQ(piece.Scale().x, 1);
  turned.SetLocalPosition({4, 1});
  EXPECT_LT(Distance(piece.Position(), {4, 5, -1}), 1e-5f);
}

TEST_F(LifeCycle, EndOfUseEmptiesLeasesAndGivesLocksBackButRefsStay) {
  Witness& parent = Family();
  const Lease<Witness> lease = child;
  LockSet squares("squares");
  const Lock lock = squares.Take("3,4", child);
  parent.Object().EndUse();
  EXPECT_FALSE(lease);
  EXPECT_TRUE(child);
  EXPECT_TRUE(Lease<Witness>(child));
  EXPECT_TRUE(squares.IsFree());
}

TEST_F(LifeCycle, OnlyCountedLocksNeedAsManyReleasesAsTakes) {
  for (const LockSet::Mode mode : {LockSet::Plain, LockSet::Counted}) {
    LockSet set("queue", mode);
    int freed = 0;
    set.OnFreed.Add(Forever(), [&] { ++freed; });
    set.Add("cutscene", Forever());
    set.Add("cutscene", Forever());
    set.Remove("cutscene");
    EXPECT_EQ(set.IsFree(), mode == LockSet::Plain);
    set.Remove("cutscene");
    EXPECT_EQ(freed, 1);

    Lock lock = set.Take("swap", Forever());
    lock = set.Take("swap", Forever());
    EXPECT_TRUE(lock.IsHeld()) << "taking a key again into the same token keeps it";
  }
}

struct Listener : Tracked {
  void Hear(int value) { values.push_back(value); }
  std::vector<int> values;
};

TEST_F(LifeCycle, ARaiseWorksOnTheListAsItStoodButSkipsTheDead) {
  Event<int> event;
  Listener removed;
  Listener added;
  auto dying = std::make_unique<Listener>();
  event.Add(Forever(), [&] {
    event.Remove(&removed, &Listener::Hear);
    event.Add(&added, &Listener::Hear);
    dying.reset();
    throw std::runtime_error("handler");
  });
  event.Add(dying.get(), &Listener::Hear);
  event.Add(&removed, &Listener::Hear);
  event.Raise(1);
  event.Raise(2);
  EXPECT_THAT(removed.values, ElementsAre(1));
  EXPECT_THAT(added.values, ElementsAre(2));
  EXPECT_EQ(Fault::Take().size(), 1u);
}

TEST_F(LifeCycle, WhileOnHandlersEndWhenTheComponentIsDisabled) {
  Event<> bell;
  Witness& guest = Family();
  const auto hears = [&](std::string_view when) {
    Heard();
    bell.Raise();
    EXPECT_EQ(std::ranges::count(Heard(), "a rung"), guest.IsRunning() ? 1 : 0) << when;
  };
  guest.scripts["enabled"] = [&] { bell.AddWhileEnabled(&guest, [&] { guest.Note("rung"); }); };
  // Rings the bell while the component is being disabled. The component must not hear this any more.
  guest.scripts["disabled"] = [&] { hears("in OnDisabled"); };
  guest.Object().SetActive(true);
  hears("on");
  guest.SetEnabled(false);
  hears("disabled");
  guest.SetEnabled(true);
  guest.Object().SetActive(false);
  guest.Object().SetActive(true);
  hears("on again");

  // Event::Raise calls all handlers that the event had when the call began. So `guest` still hears the bell, although
  // an earlier handler has just disabled it.
  guest.scripts.erase("disabled");
  guest.SetEnabled(false);
  bell.Add(Forever(), [&] { guest.SetEnabled(false); });
  guest.SetEnabled(true);
  Heard();
  bell.Raise();
  EXPECT_THAT(Heard(), ElementsAre("a disabled", "a rung"));
  EXPECT_EQ(bell.Count(), 1);
}

}  // namespace
