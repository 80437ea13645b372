#include "engine/files/Preferences.h"
#include "tests/engine/cloud/CloudTest.h"
#include "tests/support/ChildProcess.h"

namespace {

const std::string kBallast(50'000, 'x');

const DeedKind kCount("test.count",
                      [](Deed& deed) { deed.Merge("game/counter", {{"n", deed["n"]}, {"ballast", kBallast}}); });

class TwoProcessesTest : public CloudTest {
 protected:
  TwoProcessesTest() { setup.cloud.documentFile = shared.Path() / "documents.db"; }
  void SetUp() override {}

  // Returns a function for ChildProcess. It runs `play` in another game, which has its own data folder but the same
  // database.
  std::function<int()> Game(std::function<void()> play) {
    return [this, play] {
      setup.dataFolder = shared.Path() / "other";
      StartAnew();
      play();
      return HasFailure() ? 1 : 0;
    };
  }

  // Two games call this at the same time, with `side` 0 and 1. They count to 20 in turns, and each learns from its
  // listener that it is its turn.
  void TakeTurns(int side) {
    constexpr int kTurns = 20;
    const DocumentRef counter = Documents::At("game/counter");
    int count = 0;
    Listening listening = counter.Listen(this, [&](const DocumentChanges& changes) {
      count = changes.Single()["n"].Int();
      if (count < kTurns && count % 2 == side) counter.Set({{"n", count + 1}});
    });
    StepUntil([&] { return count == kTurns; });
    listening.Stop();
  }

  // Adds 1 to "n" in all documents of "row", in one transaction. The documents are large, so that the commit takes some
  // time.
  CloudResult RaiseRow(int length) {
    return Await(Documents::Transact([length](Transaction& t) {
      const int n = t.Get(Documents::At("row/0"))["n"].Int();
      for (int i = 0; i < length; ++i) {
        t.Set(Documents::In("row").At(Concat(i)), {{"n", n + 1}, {"ballast", std::string(2000, char('a' + n % 26))}});
      }
    }));
  }

  TempFolder shared;
};

TEST_F(TwoProcessesTest, TheyFollowEachOthersChanges) {
  ChildProcess other(Game([&] { TakeTurns(1); }));
  setup.workers = true;
  StartAnew();
  TakeTurns(0);
  EXPECT_EQ(other.Wait(), 0);
}

TEST_F(TwoProcessesTest, TransactionsLoseNoUpdate) {
  const auto raise = [&] {
    for (int done = 0; done < 100;) done += RaiseRow(1) == CloudResult::Done;
  };
  ChildProcess other(Game(raise));
  StartAnew();
  raise();
  EXPECT_EQ(other.Wait(), 0);
  EXPECT_EQ(Fake().Peek("row/0")["n"].Int(), 200);
}

TEST_F(TwoProcessesTest, AKillLeavesATransactionWholeOrUndone) {
  constexpr size_t kLength = 30;
  for (int round = 0; round < 8; ++round) {
    app.reset();
    ChildProcess other(Game([&] {
      RaiseRow(kLength);
      ChildProcess::SayReady();
      while (true) RaiseRow(kLength);
    }));
    ASSERT_TRUE(other.WaitUntilReady());
    StartAnew();
    std::this_thread::sleep_for(std::chrono::milliseconds(3 * round));
    other.Kill();

    const DocumentList row = Await(Documents::In("row").Get());
    ASSERT_EQ(row.documents.size(), kLength);
    for (const Document& document : row) EXPECT_EQ(document["n"].Int(), row.documents[0]["n"].Int());
    EXPECT_EQ(RaiseRow(kLength), CloudResult::Done);
  }
}

TEST_F(TwoProcessesTest, KillLeavesNoWriteThatTheLocalStoreLacks) {
  const auto transact = [this](int n) {
    Await(Documents::Transact([n](Transaction& t) {
      Preferences::SetInt("counted", n);
      t.Set(Documents::At("game/counter"), {{"n", n}, {"ballast", kBallast}});
    }));
  };
  const auto perform = [this](int n) {
    Preferences::SetInt("counted", n);
    Await(Documents::Do(kCount({{"n", n}})));
  };
  for (int round = 0; round < 16; ++round) {
    app.reset();
    ChildProcess other(Game([&] {
      Documents::SetUser("ann");
      for (int n = Preferences::GetInt("counted") + 1;; ++n) {
        round % 2 == 0 ? transact(n) : perform(n);
        ChildProcess::SayReady();
      }
    }));
    ASSERT_TRUE(other.WaitUntilReady());
    std::this_thread::sleep_for(std::chrono::milliseconds(2 * round));
    other.Kill();
    setup.dataFolder = shared.Path() / "other";
    StartAnew();
    const int written = Fake().Peek("game/counter")["n"].Int();
    EXPECT_GE(Preferences::GetInt("counted"), written) << round;
    EXPECT_GE(written + 1, Preferences::GetInt("counted")) << round;
  }
}

}  // namespace
