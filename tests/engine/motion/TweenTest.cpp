#include "engine/motion/Tween.h"

#include "engine/draw/Curve.h"
#include "engine/draw/Spline.h"
#include "engine/motion/Tweens.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "tests/support/EngineTest.h"

namespace {

constexpr float kClose = 1e-4f;

class Part final : public Component {
 public:
  void Count() { ++calls; }
  int calls = 0;
};

class TweenTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    object = &GameObject::Create("object");
  }

  Tween::Action Note(std::string word) {
    return [this, word] { trace += word + " "; };
  }
  Tween EvenX(float to, float seconds) { return Tween::MoveX(object, to, seconds).SetEase(Ease::Linear); }
  float X() const { return object->Position().x; }

  Ref<GameObject> object;
  std::string trace;
};

TEST_F(TweenTest, ReadsItsStartAfterTheDelayAndEndsExactlyInTime) {
  const Tween tween = Tween::MoveX(object, 10.1f, 0.5f).SetDelay(0.1f).OnComplete(Note("done")).OnKill(Note("kill"));
  Step(5);
  object->SetPosition({2.1f, 3});
  Step(16);
  EXPECT_NEAR(X(), 2.1f + 8 * 0.75f, kClose);
  Step(14);
  EXPECT_EQ(Tweens::Unsettled(), std::vector<std::string>{"object"});
  Step();
  EXPECT_EQ(object->Position(), Vec3(10.1f, 3));
  EXPECT_FALSE(tween.IsRunning());
  EXPECT_EQ(trace, "done kill ");
}

TEST_F(TweenTest, NoDurationSetsAtOnceUnlessDelayedAndCallsBackInThePass) {
  Tween::MoveX(object, 5, 0).OnComplete(Note("done"));
  Tween::Sequence(object).OnComplete(Note("empty"));
  EXPECT_EQ(X(), 5);
  Tween::MoveX(object, 2, 0).SetRelative();
  Tween::MoveX(object, 100, 0).SetDelay(0.1f);
  EXPECT_EQ(X(), 7);
  EXPECT_EQ(trace, "");
  object->SetPosition({1, 0});
  Step();
  EXPECT_EQ(trace, "done empty ");
  EXPECT_EQ(X(), 1);
  Advance(0.1);
  EXPECT_EQ(X(), 100);
}

TEST_F(TweenTest, OnlyDelayedCallsRunWhileTimeStands) {
  Part& part = object->Add<Part>();
  Clock::SetScale(0);
  EvenX(1, 1);
  Tween::MoveY(object, 1, 0.5f).SetUnscaled();
  Tween::After(object, 0.2f, Note("after"));
  Tween::After(object, 0.2f, Note("scaled")).SetScaled();
  Tween::Every(&part, 0.1f, &Part::Count);
  object->SetActive(false);
  Advance(1);
  EXPECT_EQ(object->Position(), Vec3(0, 1));
  EXPECT_EQ(trace, "after ");
  EXPECT_EQ(part.calls, 10);
}

TEST_F(TweenTest, LoopsOfEveryKind) {
  const struct {
    Loop kind;
    float inSecondLoop, atEnd;
  } cases[] = {{Loop::Restart, 1, 4}, {Loop::YoYo, 3, 0}, {Loop::Add, 5, 8}};
  for (const auto& [kind, inSecondLoop, atEnd] : cases) {
    for (const bool asSequence : {false, true}) {
      SCOPED_TRACE(EnumName(kind) + (asSequence ? " sequence" : ""));
      object->SetPosition({});
      const auto by = [&](float units) { return EvenX(units, units / 4).SetRelative(); };
      const Tween tween = asSequence ? Tween::Sequence(object).Append(by(2)).Append(by(2)) : by(4);
      tween.SetLoops(Tween::kEndless, kind);
      Advance(1.25);
      EXPECT_NEAR(X(), inSecondLoop, kClose);
      tween.SetLoops(1);
      Advance(2);
      EXPECT_NEAR(X(), atEnd, kClose);
      EXPECT_EQ(tween.LoopsDone(), 2);
    }
  }
}

TEST_F(TweenTest, SpeedPauseCurveAndFrom) {
  const Tween tween = EvenX(6, 0).SetSpeed(3);
  Advance(1);
  tween.SetPaused();
  Advance(1);
  tween.SetPaused(false);
  Advance(0.5);
  EXPECT_NEAR(X(), 4.5f, kClose);
  tween.Complete();

  Tween::MoveX(object, 0, 1).From().SetDelay(1).SetEase(Curve{{0, 0}, {1, 2}, {2, 1}});
  EXPECT_EQ(X(), 0);
  Advance(1.5);
  EXPECT_NEAR(X(), 12, kClose);
}

TEST_F(TweenTest, ASequencePlaysItsStepsInOrderAndTakesMoreOnTheWay) {
  const Tween sequence = Tween::Sequence(object);
  sequence.Append(EvenX(1, 0.25f).OnComplete(Note("a")))
      .Join(Tween::MoveY(object, 1, 0.5f).OnComplete(Note("b")))
      .Insert(0.1f, Note("inserted"))
      .Interval(0.25f)
      .Append(EvenX(7, 0))
      .Call([&] { sequence.Append(EvenX(9, 1)).Call(Note("late")); })
      .Prepend(0.25f)
      .OnComplete(Note("done"));
  EXPECT_EQ(X(), 0);
  Advance(0.9);
  EXPECT_EQ(object->Position(), Vec3(1, 1));
  Advance(0.6);
  EXPECT_NEAR(X(), 8, kClose);
  Advance(0.5);
  EXPECT_EQ(trace, "inserted a b late done ");
}

TEST_F(TweenTest, CompleteRunsAllCallsInsideAndKillNone) {
  const auto make = [&] {
    return Tween::Sequence(object)
        .Append(EvenX(1, 1).OnKill(Note("step")))
        .Call(Note("call"))
        .OnComplete(Note("done"))
        .OnKill(Note("kill"));
  };
  const Tween killed = make();
  killed.Kill();
  killed.Kill();
  killed.Complete();
  EXPECT_EQ(X(), 0);
  make().Complete();
  EXPECT_EQ(X(), 1);
  EXPECT_EQ(trace, "step kill call done step kill ");
}

TEST_F(TweenTest, TweenOnANullTargetHasEndedAndCallsOnKill) {
  const Tween tween = Tween::Move(Ref<GameObject>(), {1, 1}, 0).OnComplete(Note("done")).OnKill(Note("kill"));
  EXPECT_TRUE(tween.ToPromise().IsResolved());
  EXPECT_EQ(trace, "");
  Step();
  EXPECT_EQ(trace, "kill ");
}

TEST_F(TweenTest, KillAllTakesWhatChangesTheObjectAndKillBelowEverything) {
  Part& part = GameObject::Create("child", object).Add<Part>();
  const Tween moves = Tween::Scale(part, 2, 1);
  const Tween waits = Tween::After(&part, 1, [] {});
  const Tween other = Tween::After(Forever(), 1, [] {});
  Tween::KillAll(part.Object());
  EXPECT_FALSE(moves.IsRunning());
  EXPECT_TRUE(waits.IsRunning());
  Tween::KillBelow(object);
  EXPECT_FALSE(waits.IsRunning());
  EXPECT_TRUE(other.IsRunning());
}

TEST_F(TweenTest, AnyCallbackMayEndItsTweenInAnyWay) {
  using Hook = Tween (Tween::*)(Tween::Action) const;
  const Hook hooks[] = {&Tween::OnStart, &Tween::OnUpdate, &Tween::OnStep, &Tween::OnComplete};
  Tween outer;
  std::unique_ptr<Part> service;
  const Tween::Action endings[] = {
      [&] {
        object->DestroyNow();
        service.reset();
      },
      [&] {
        object->EndUse();
        service.reset();
      },
      [&] { std::exchange(outer, {}).Kill(); },
      [&] { outer.Complete(); },
  };
  const auto wait = [](Tween tween, int& resumed) -> Routine {
    co_await tween;
    ++resumed;
  };
  for (const Hook hook : hooks) {
    for (const Tween::Action& end : endings) {
      for (const bool inSequence : {false, true}) {
        object = &GameObject::Create("object");
        service = std::make_unique<Part>();
        int kills = 0;
        int resumed = 0;
        Part* const raw = service.get();
        const Tween step = Tween::Value(raw, 0, 1, 0.05f, [raw](float) { raw->Count(); }).SetLoops(2);
        (step.*hook)(end).OnKill([&] { ++kills; });
        outer = inSequence ? Tween::Sequence(object).Append(step).Append(EvenX(1, 0.1f)).Call([raw] { raw->Count(); })
                           : step;
        RunFor(Forever(), wait(outer, resumed));
        Advance(0.5);
        EXPECT_EQ(kills, 1);
        EXPECT_EQ(resumed, 1);
      }
    }
  }
}

TEST_F(TweenTest, AnExceptionInTheValueEndsOnlyThatTween) {
  Tween::Value(object, 0, 1, 1, [](float) { Ref<Part>()->Count(); }).OnKill(Note("kill"));
  EvenX(1, 0.1f);
  Advance(0.2);
  EXPECT_EQ(X(), 1);
  EXPECT_EQ(trace, "kill ");
  EXPECT_EQ(Fault::Take().size(), 1u);
}

TEST_F(TweenTest, TurnTakesTheShortestWayAndTurnByTheWhole) {
  object->SetLocalAngle(350);
  Tween::Turn(object, 10, 1).SetEase(Ease::Linear);
  Advance(0.5);
  EXPECT_NEAR(object->LocalAngle(), 0, kClose);
  Advance(0.5);
  Tween::TurnBy(object, 720, 1).Complete();
  EXPECT_EQ(object->LocalAngle(), 730);
}

TEST_F(TweenTest, JumpsWaysShakesAndPunches) {
  Tween::Jump(object, {4, 0}, 3, 2, 1).SetEase(Ease::Linear);
  Advance(0.25);
  EXPECT_LT(Distance(object->Position(), {1, 3}), kClose);
  Advance(0.75);

  Tween::Along(object, Spline::Lines({{0, 0}, {1, 0}, {1, 3}}), 1, 0).SetEase(Ease::Linear);
  Advance(0.5);
  EXPECT_LT(Distance(object->Position(), {1, 1}), kClose);
  EXPECT_NEAR(object->Angle(), 90, 0.1f);
  Advance(0.5);

  Tween::Shake(object, 2, 1);
  Tween::PunchScale(object, 0.5f, 1);
  Advance(0.1);
  EXPECT_NEAR(Distance(object->Position(), {1, 3}), 2, 0.01f);
  EXPECT_NEAR(object->LocalScale().x, 1.5f, 0.01f);
  Advance(0.9);
  EXPECT_EQ(object->Position(), Vec3(1, 3));
  EXPECT_EQ(object->LocalScale(), Vec3::All(1));
}

}  // namespace
