#include "engine/time/Promise.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "tests/support/EngineTest.h"

namespace {

struct Wallet : Tracked {
  int Double(int coins) const { return 2 * coins; }
};

class PromiseTest : public EngineTest {
 protected:
  Wallet wallet;
  std::string trace;
};

TEST_F(PromiseTest, AChainRunsInsideResolveAndWaitsForReturnedPromises) {
  const Promise<int> coins;
  const Promise<std::string> name;
  coins.Then(&wallet, &Wallet::Double)
      .Then(&wallet,
            [&](int doubled) {
              trace += Concat(doubled, " ");
              return name;
            })
      .Then(&wallet, [&](const std::string& text) { trace += text; })
      .Catch(&wallet, [] { ADD_FAILURE(); })
      .Finally(&wallet, [&] { trace += " end"; });
  coins.Then(&wallet, [&] { trace += "second "; });
  coins.Resolve(3);
  coins.Resolve(4);
  coins.Reject("too late");
  name.Resolve("Ada");
  coins.Then(&wallet, [&](int value) { trace += Concat(" late ", value); });
  EXPECT_EQ(trace, "6 second Ada end late 3");
}

TEST_F(PromiseTest, ARejectionPassesToCatchAndIsLoggedOnlyWhenUnheard) {
  const Promise<int> mended =
      Promise<int>::Failed("heard").Then(&wallet, &Wallet::Double).Catch(&wallet, [](const std::string& why) {
        return int(why.size());
      });
  EXPECT_EQ(*mended.Value(), 5);
  Promise<>::Failed("lost").Then(&wallet, [] {});
  Promise<>::Failed("heard").Finally(&wallet, [] {});
  Step();
  EXPECT_EQ(Log::Recent().back(), "A promise was rejected and nobody heard it: lost");
}

TEST_F(PromiseTest, AContinuationMayDestroyItsOwnerAndThePromise) {
  auto owner = std::make_unique<Wallet>();
  auto promise = std::make_unique<Promise<int>>();
  promise->Then(owner.get(), [&] {
    owner.reset();
    promise.reset();
  });
  const Promise<int> follower = promise->Then(owner.get(), &Wallet::Double);
  promise->Resolve(1);
  EXPECT_TRUE(follower.IsRejected());
}

TEST_F(PromiseTest, AWaiterGoesOnWithTheValueOrWithNoneWhenTheAnswererHasGone) {
  const auto wait = [](std::function<Promise<int>()> ask, std::string& trace) -> Routine {
    const std::optional<int> value = co_await ask();
    trace += Concat(value.value_or(-1), " ");
  };
  GameObject& popup = GameObject::Create("popup");
  const Promise<int> answered;
  const auto owned = Promise<int>::OwnedBy(&popup);
  std::optional<Promise<int>> dropped(std::in_place);
  RunFor(&wallet, wait([&] { return answered; }, trace));
  RunFor(&wallet, wait([&] { return owned; }, trace));
  RunFor(&wallet, wait([&] { return *dropped; }, trace));
  Step();
  answered.Resolve(7);
  popup.Destroy();
  dropped.reset();
  EXPECT_EQ(trace, "7 -1 ");
  Step();
  EXPECT_EQ(trace, "7 -1 -1 ");
}

TEST_F(PromiseTest, AllOfKeepsTheOrderOfTheList) {
  const std::vector<Promise<int>> parts(2);
  const Promise<std::vector<int>> all = AllOf(parts);
  parts[1].Resolve(2);
  EXPECT_TRUE(all.IsPending());
  parts[0].Resolve(1);
  EXPECT_EQ(*all.Value(), std::vector({1, 2}));
  EXPECT_TRUE(AllOf({}).IsResolved());
  EXPECT_EQ(AllOf({Promise<>(), Promise<>::Failed("no")}).Reason(), "no");
}

TEST_F(PromiseTest, InTurnPassesOverInstantStepsWithoutNestingAndStopsAtARejection) {
  const Promise<> gate;
  int steps = 0;
  std::vector<PromiseStep> list(200'000, [&] { return ++steps == 5 ? gate : Promise<>::Done(); });
  list[199'990] = [] { return Promise<>::Failed("no"); };
  const Promise<> all = InTurn(list);
  EXPECT_EQ(steps, 5);
  gate.Resolve();
  EXPECT_EQ(steps, 199'990);
  EXPECT_EQ(all.Reason(), "no");
}

}  // namespace
