#include <gtest/gtest.h>

#include "engine/objects/Strings.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/liveops/boosterevents/BoosterRush.h"
#include "game/liveops/framework/bridge/DailyHunt.h"
#include "game/services/accounts/cloudsave/DataToWriteOnServer.h"
#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"
#include "game/services/accounts/cloudsave/KnownCopy.h"
#include "tests/game/liveops/Calendar.h"

namespace {

constexpr char kHuntField[] = "GameOtherStringDataPrefixLiveEvent_Daily_Hunt";
constexpr char kStreakField[] = "GameOtherStringDataPrefixLiveEvent_Booster_Rush";
constexpr int kToday = 3;
constexpr int kFull = 999;

struct Hunt {
  bool operator==(const Hunt&) const = default;

  int day = kToday;
  int progress = 0;
  bool isPaid = false;
};

std::ostream& operator<<(std::ostream& out, const Hunt& hunt) {
  return out << hunt.progress << (hunt.isPaid ? ", paid," : "") << " on day " << hunt.day;
}

void Store(Game& game, const Hunt& hunt) {
  game.Prefs().Set("DailyHuntDateKey", InMarch(hunt.day).ToText("yyyy-MM-dd"));
  game.Prefs().Set(DBKeys::DailyHuntCurrentProgress, hunt.progress);
  game.Prefs().Set(DBKeys::DailyHuntGiftCollectedInfosKey, int(hunt.isPaid));
}

Hunt StoredHunt(Game& game) {
  const std::string date = game.Prefs().GetText("DailyHuntDateKey");
  return {DateTime::Parse(date).value_or(DateTime()).Day(), game.Prefs().GetInt(DBKeys::DailyHuntCurrentProgress),
          game.Prefs().GetInt(DBKeys::DailyHuntGiftCollectedInfosKey) == 1};
}

Fields Copied(const char* field) { return {{field, DataToWriteOnServer::GetGameOtherStringData().at(field)}}; }

TEST(SharedEvents, TheSideThatHasChangedHoldsAndOfTwoTheFurtherOne) {
  const struct {
    const char* what;
    // What the copy held when this device last knew it.
    std::optional<Hunt> known;
    Hunt own;
    Hunt theirs;
    Hunt joined;
    bool isPaidHere = false;
  } cases[] = {
      {"gathered there", Hunt{3, 2}, {3, 2}, {3, 4}, {3, 4}},
      {"gathered here", Hunt{3, 2}, {3, 4}, {3, 2}, {3, 4}},
      {"gathered on both", Hunt{3, 2}, {3, 3}, {3, 4}, {3, 5}},
      {"as much on both", Hunt{3, 2}, {3, 4}, {3, 4}, {3, 6}},
      {"a guest with less", {}, {3, 3}, {3, 4}, {3, 4}},
      {"a guest with more", {}, {3, 5}, {3, 4}, {3, 5}},
      {"paid there", Hunt{3, 2}, {3, kFull}, {3, 20, true}, {3, 20, true}},
      {"paid here", Hunt{3, 2}, {3, 20, true}, {3, kFull}, {3, 20, true}},
      {"played there yesterday", Hunt{2, 2}, {3, 1}, {2, 4}, {3, 1}},
      {"played here yesterday, and full", Hunt{2, 2}, {2, kFull}, {3, 1}, {3, 1}, true},
      {"left full there, where it has been paid since", Hunt{2, kFull}, {2, kFull}, {3, 1}, {3, 1}},
      {"a clock that was ahead there", Hunt{3, 2}, {3, 2}, {9, 1}, {3, 2}},
      {"a clock that was ahead here", Hunt{3, 2}, {9, 1}, {3, 3}, {3, 3}},
  };
  Play({.data = Player().Level(64)}, [&](Game& game) {
    game.SetUtc(InMarch(kToday));
    Manor::GoHome(game);
    game.Advance(1);
    for (const auto& each : cases) {
      KnownCopy::Forget();
      Preferences::Delete("GivenOnce");
      if (each.known) {
        Store(game, *each.known);
        KnownCopy::NoteShares(Copied(kHuntField));
      }
      Store(game, each.theirs);
      const Fields theirs = Copied(kHuntField);
      Store(game, each.own);
      const int coins = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
      Preferences::Delete("EventPaymentsToShow");
      FirebaseDatabaseOperations::WriteOnlineDataToLocal({theirs});
      EXPECT_EQ(StoredHunt(game), each.joined) << each.what;
      EXPECT_EQ(!game.Prefs().GetText("EventPaymentsToShow").empty(), each.isPaidHere) << each.what;
      EXPECT_GE(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), coins) << each.what;
    }
  });
}

TEST(SharedEvents, AStreakThatWasLostOnOneDeviceIsLostAndNothingForeignComesIn) {
  Play({.data = Player().Level(64)}, [&](Game& game) {
    Manor::GoHome(game);
    const auto setStreak = [&](int wins) { game.Prefs().Set(BoosterRush::BoosterRushWinStreak, wins); };
    setStreak(0);
    const Fields lost = Copied(kStreakField);
    setStreak(5);
    KnownCopy::NoteShares(Copied(kStreakField));
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({lost});
    EXPECT_EQ(game.Prefs().GetInt(BoosterRush::BoosterRushWinStreak), 0);

    const std::string foreign = R"({"numbers":{"BoosterRushWinStreak":7,"CoinsStorage":9999}})";
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({{{kStreakField, foreign}}});
    EXPECT_EQ(game.Prefs().GetInt(BoosterRush::BoosterRushWinStreak), 7);
    EXPECT_LT(game.Prefs().GetInt("CoinsStorage"), 9999);
    for (const char* const broken : {"", "{broken", "[]", "7"}) {
      FirebaseDatabaseOperations::WriteOnlineDataToLocal({{{kStreakField, broken}}});
      EXPECT_EQ(game.Prefs().GetInt(BoosterRush::BoosterRushWinStreak), 7) << broken;
    }
  });
}

}  // namespace
