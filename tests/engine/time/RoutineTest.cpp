#include "engine/time/Routine.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Lock.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "engine/time/Promise.h"
#include "engine/time/Routines.h"
#include "tests/support/EngineTest.h"

namespace {

// Adds `name` to the trace when the routine that holds this object has ended or was stopped.
struct Local {
  ~Local() { trace += name; }
  std::string& trace;
  const char* name;
};

class Actor final : public Component {
 public:
  Routine Count(int& steps) {
    while (true) {
      ++steps;
      ++ownSteps;
      co_await NextFrame();
    }
  }

  Routine Inner(std::string& trace, std::function<void()> act) {
    const Local local{trace, "~inner "};
    co_await NextFrame();
    act();
    trace += "acted ";
    co_await Until([] { return true; });
    trace += "beyond ";
  }

  Routine Outer(std::string& trace, Routine inner) {
    const Local local{trace, "~outer "};
    co_await inner;
    trace += "back ";
  }

  int ownSteps = 0;
};

template <class W>
Routine After(W wait, std::function<void()> then) {
  co_await wait;
  then();
}

class RoutineTest : public EngineTest {
 protected:
  static Actor& NewActor(GameObject* parent = nullptr) { return GameObject::Create("actor", parent).Add<Actor>(); }

  template <class W>
  int FramesUntil(W wait) {
    const Running running = RunFor(Forever(), After(wait, [] {}));
    int frames = 0;
    for (; running && frames < 100; ++frames) Step();
    return frames;
  }

  std::string trace;
};

TEST_F(RoutineTest, WaitsEndInTheRightFrame) {
  EXPECT_EQ(FramesUntil(NextFrame()), 1);
  EXPECT_EQ(FramesUntil(Frames(3)), 3);
  EXPECT_EQ(FramesUntil(Seconds(0)), 1);
  EXPECT_EQ(FramesUntil(Seconds(0.1f)), 6);
  EXPECT_EQ(FramesUntil(EndOfFrame()), 1);
  EXPECT_EQ(FramesUntil(Until([] { return true; })), 0);
  EXPECT_EQ(FramesUntil(While([end = Clock::Frame() + 4] { return Clock::Frame() < end; })), 4);
  EXPECT_EQ(FramesUntil(Running()), 0);
  Clock::SetScale(0);
  EXPECT_EQ(FramesUntil(UnscaledSeconds(0.5f)), 30);
  EXPECT_EQ(FramesUntil(Seconds(0.1f)), 100);
}

TEST_F(RoutineTest, EndsWithTheActivityOfItsHostUnlessRunAlways) {
  GameObject& parent = GameObject::Create("parent");
  Actor& actor = NewActor(&parent);
  int plain = 0;
  int always = 0;
  actor.Run(actor.Count(plain));
  const Running lasting = actor.RunAlways(actor.Count(always));
  actor.SetEnabled(false);
  Step();
  parent.SetActive(false);
  EXPECT_FALSE(actor.Run(actor.Count(plain)));
  EXPECT_EQ(Log::Recent().back(), "Actor::Count was not started: its host is inactive or gone");
  Step();
  EXPECT_EQ(plain, 2);
  EXPECT_EQ(always, 3);
  parent.EndUse();
  EXPECT_FALSE(lasting);
}

TEST_F(RoutineTest, OneThatEndsItselfRunsToItsNextWaitAndUnwindsFromTheInside) {
  const std::function<void(Actor&)> endings[] = {
      [](Actor& actor) { actor.Object().Destroy(); },
      [](Actor& actor) { actor.Object().DestroyNow(); },
      [](Actor& actor) { actor.Object().SetActive(false); },
      [](Actor& actor) { actor.Object().EndUse(); },
      [](Actor& actor) { actor.Remove(); },
      [](Actor& actor) { actor.StopAll(); },
  };
  for (const auto& end : endings) {
    trace.clear();
    Actor& actor = NewActor();
    const Running running = actor.Run(actor.Outer(trace, actor.Inner(trace, [&] { end(actor); })));
    RunFor(Forever(), After(running, [&] { trace += "waiter"; }));
    Step(2);
    EXPECT_EQ(trace, "acted ~inner ~outer waiter");
  }
}

TEST_F(RoutineTest, AMethodEndsWithItsOwnObjectWhoeverRunsIt) {
  Actor& host = NewActor();
  Actor& guest = NewActor();
  int steps = 0;
  const Running hosted = host.Run(guest.Count(steps));
  host.Run(host.Outer(trace, guest.Count(steps)));
  guest.Object().EndUse();
  EXPECT_TRUE(hosted);
  guest.Object().Destroy();
  EXPECT_FALSE(hosted);
  EXPECT_EQ(trace, "back ~outer ");
  Step(2);
  EXPECT_EQ(steps, 2);
}

TEST_F(RoutineTest, TheEndOfOneDoesNotResumeAnotherOfTheSameHost) {
  const std::function<void(Actor&)> endings[] = {
      [](Actor& actor) { actor.Object().Destroy(); },
      [](Actor& actor) { actor.Object().SetActive(false); },
      [](Actor& actor) { actor.Object().EndUse(); },
      [](Actor& actor) { actor.StopAll(); },
  };
  for (const auto& end : endings) {
    Actor& actor = NewActor();
    int steps = 0;
    actor.Run(After(actor.Run(actor.Count(steps)), [] { ADD_FAILURE(); }));
    end(actor);
  }
  EXPECT_TRUE(Routines::AllWaiting().empty());
}

TEST_F(RoutineTest, AnExceptionEndsTheWholeRoutineAndGivesItsLocksBack) {
  LockSet locks("squares");
  const auto hold = [](LockSet& locks, Routine inner) -> Routine {
    const Lock lock = locks.Take("key", Forever());
    co_await inner;
    ADD_FAILURE();
  };
  Actor& actor = NewActor();
  actor.Run(hold(locks, actor.Inner(trace, [] { Ref<Actor>()->StopAll(); })));
  EXPECT_FALSE(locks.IsFree());
  Step();
  EXPECT_TRUE(locks.IsFree());
  EXPECT_EQ(Fault::Take().size(), 1u);
}

TEST_F(RoutineTest, ManyInstantInnerRoutinesDoNotNest) {
  const auto many = []() -> Routine {
    for (int i = 0; i < 100'000; ++i) co_await After(Wait(), [] {});
  };
  EXPECT_FALSE(RunFor(Forever(), many()));
}

TEST_F(RoutineTest, EndsWithAPlainService) {
  auto service = std::make_unique<Tracked>();
  const Running running = RunFor(service.get(), After(Seconds(1), [] { ADD_FAILURE(); }));
  service.reset();
  EXPECT_FALSE(running);
}

TEST_F(RoutineTest, WaitersGoOnInsideTheReleaseOrSoonAfterTheirListIsGone) {
  auto waiters = std::make_unique<Waiters>();
  RunFor(Forever(), After(Wait(*waiters, "Test"), [&] { trace += "first "; }));
  waiters->Release();
  RunFor(Forever(), After(Wait(*waiters, "Test"), [&] { trace += "second"; }));
  waiters.reset();
  EXPECT_EQ(trace, "first ");
  Step();
  EXPECT_EQ(trace, "first second");
}

TEST_F(RoutineTest, TheListNamesTheInnermostFunctionItsWaitAndItsAge) {
  struct Board {
    static Routine Settle() {
      co_await Until([] { return false; });
    }
  };
  Actor& actor = NewActor();
  actor.Run(actor.Outer(trace, Board::Settle()));
  Advance(2);
  const std::vector<Routines::Waiting> all = Routines::AllWaiting();
  ASSERT_EQ(all.size(), 1u);
  EXPECT_EQ(all[0].host, "actor");
  EXPECT_EQ(all[0].wait, "Until");
  EXPECT_NEAR(all[0].age, 2, 1e-6);
}

}  // namespace
