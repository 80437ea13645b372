#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/services/accounts/cloudsave/ClaimsMerge.h"
#include "game/services/accounts/cloudsave/DataToWriteOnServer.h"
#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/cloudsave/SavedValues.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "game/shell/payouts/Payouts.h"
#include "tests/driver/Play.h"
#include "tests/driver/Player.h"

// How a device merges its own entries with those that another device has written to the cloud save.

namespace {

TEST(TwoDevices, TodaysRewardIsTakenOnceAndTheCalendarGoesOn) {
  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    // The two devices have synced before.
    Fields saved = DataToWriteOnServer::GetGlobalData();
    SharedBalances::AddTo(saved, ProgressDocuments::GlobalData, {});
    SharedBalances::Take(saved);
    const struct {
      const char* what;
      int ownDay, ownStreak, ownClaimed;
      int theirDay, theirStreak, theirClaimed;
      int streak, claimed;
    } cases[] = {
        {"taken here, offline", 0, 5, 1, 0, 5, 0, 5, 1}, {"taken there", 0, 5, 0, 0, 5, 1, 5, 1},
        {"a new device", 0, 0, 0, -1, 5, 1, 5, 1},       {"a day that the copy has not seen", 0, 6, 0, -1, 5, 1, 6, 0},
        {"an old copy", 0, 1, 1, -9, 40, 1, 1, 1},
    };
    for (const auto& each : cases) {
      const auto ticks = [](int day) { return Concat(GameUtilities::Now().AddDays(day).Ticks()); };
      game.Prefs().Set("TodayDateStore", ticks(each.ownDay));
      game.Prefs().Set("DailyRewardCurrentStreak", each.ownStreak);
      game.Prefs().Set("DailyRewardClaimed", each.ownClaimed);
      FirebaseDatabaseOperations::WriteOnlineDataToLocal(
          {{{"GameOtherStringDataPrefixTodayDateStore", ticks(each.theirDay)},
            {"GameOtherIntDataPrefixDailyRewardCurrentStreak", each.theirStreak},
            {"GameOtherIntDataPrefixDailyRewardClaimed", each.theirClaimed}}});
      EXPECT_EQ(game.Prefs().GetInt("DailyRewardCurrentStreak"), each.streak) << each.what;
      EXPECT_EQ(game.Prefs().GetInt("DailyRewardClaimed"), each.claimed) << each.what;
    }
  });
}

TEST(TwoDevices, WhatEitherHasClaimedIsClaimedAndTheLongerPassStays) {
  using namespace ClaimsMerge;
  const auto achievement = [](const char* claims, int progress = 2) {
    return Concat(R"({"StartDate":"03/01/2026 00:00:00","achivementProgressDatas":[{"type":3,"CurrentProgress":)",
                  progress, R"(,"Claimed":[)", claims, "]}]}");
  };
  EXPECT_EQ(MergeAchievements(achievement("true,false,false"), achievement("false,true,false")),
            achievement("true,true,false"));
  EXPECT_EQ(MergeAchievements(achievement("true,false", 9), achievement("true,false", 14)),
            achievement("true,false", 14));
  // Progress that a claim has used up must not come back from the other device.
  EXPECT_EQ(MergeAchievements(achievement("true,false", 1), achievement("false,false", 12)),
            achievement("true,false", 1));
  EXPECT_EQ(MergeAchievements(achievement("false,false", 12), achievement("true,false", 1)),
            achievement("true,false", 1));
  EXPECT_EQ(MergeAchievements(achievement("true,false"), "{broken"), achievement("true,false"));
  // The earlier start date holds, because the notes of claimed prizes contain it.
  const std::string later = Strings::Replace(achievement("true,false"), "03/01/2026", "03/09/2026");
  EXPECT_EQ(MergeAchievements(later, achievement("true,false")), achievement("true,false"));
  EXPECT_EQ(MergeAchievements("", achievement("true,false")), achievement("true,false"));

  EXPECT_EQ(MergeMarks("|68|", "|69|"), "|68|69|");
  EXPECT_EQ(MergeMarks("/b/a", "/c/a"), MergeMarks("/c/a", "/b/a"));
  EXPECT_EQ(MergeMarks("/b/a", "/a/b/c"), "/a/b/c");
  EXPECT_EQ(MergeMarks("", "True"), "True");

  EXPECT_EQ(MergeEpisodeGifts(R"({"Item1":"2","Item2":[]})", R"({"Item1":"1","Item2":[1,2,3]})"),
            R"({"Item1":"2","Item2":[]})");
  EXPECT_EQ(MergeEpisodeGifts(R"({"Item1":"1","Item2":[1,3]})", R"({"Item1":"1","Item2":[1,2]})"),
            R"({"Item1":"1","Item2":[1,2,3]})");

  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    const auto pass = [](const char* kind, const char* bought, const char* claimed) {
      return Concat(R"({"OfferType":")", kind, R"(","VIPOfferPurchaseDay":")", bought,
                    R"(","lastDailyRewardCollectedDayTime":")", claimed, R"("})");
    };
    const std::string weekly = pass("Weekly", "03/03/2026 00:00:00", "03/04/2026 10:00:00");
    const std::string monthly = pass("Monthly", "03/02/2026 00:00:00", "03/02/2026 00:00:00");
    const std::string over = pass("Monthly", "", "");
    EXPECT_EQ(MergeVipPasses(weekly, monthly), pass("Monthly", "03/02/2026 00:00:00", "03/04/2026 10:00:00"));
    EXPECT_EQ(MergeVipPasses(weekly, over), weekly);
    EXPECT_EQ(MergeVipPasses(over, weekly), weekly);
    EXPECT_EQ(MergeVipPasses("", monthly), monthly);
  });
}

// Two devices that have merged each other's entries must write the same text. Otherwise each takes the other's save for
// a change, and they answer each other for as long as both are open.
TEST(TwoDevices, EndUpWithTheSameText) {
  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    const auto today = [](int second) { return Concat(GameUtilities::Now().Date().AddSeconds(second).Ticks()); };
    const struct {
      const char* key;
      const char* marker;
      std::string one, other;
    } cases[] = {
        {"TodayDateStore", ProgressDocuments::OtherStringMarker, today(1), today(2)},
        {"SeasonPassCollectedRewardsIDs", ProgressDocuments::OtherStringMarker, "a#1$a#3", "a#1$a#2"},
        {"E_1_MainTaskUnlocks", ProgressDocuments::UnlocksMarker,
         R"([{"MainTaskID":2,"MaxColumnUnlocked":1},{"MainTaskID":5,"MaxColumnUnlocked":1}])",
         R"([{"MainTaskID":2,"MaxColumnUnlocked":1},{"MainTaskID":4,"MaxColumnUnlocked":1}])"},
    };
    for (const auto& each : cases) {
      const auto merge = [&](const std::string& own, const std::string& theirs) {
        game.Prefs().Set(each.key, own);
        FirebaseDatabaseOperations::WriteOnlineDataToLocal(
            {{{Concat(each.marker, each.key), theirs}, {"GameOtherIntDataPrefixDailyRewardClaimed", 0}}});
        return game.Prefs().GetText(each.key);
      };
      const std::string first = merge(each.one, each.other);
      EXPECT_EQ(merge(each.other, first), first) << each.key;
    }
  });
}

// The tablet has an earlier version of the game. It keeps its own moment at which the day began, and its own end of a
// wait that is over. So the phone must take these over, or the two games would answer each other's saves forever.
TEST(TwoDevices, TheUpdatedOneFollowsTheOther) {
  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    const DateTime today = GameUtilities::Now().Date();
    const std::pair<const char*, DateTime> cases[] = {{"TodayDateStore", today}, {"SpinnerTimer", today.AddDays(-2)}};
    for (const auto& [key, moment] : cases) {
      for (const auto& [own, theirs] : {std::pair(1, 2), std::pair(2, 1)}) {
        const std::string tablets = Concat(moment.AddSeconds(theirs).Ticks());
        game.Prefs().Set(key, Concat(moment.AddSeconds(own).Ticks()));
        FirebaseDatabaseOperations::WriteOnlineDataToLocal(
            {{{Concat(ProgressDocuments::OtherStringMarker, key), tablets},
              {"GameOtherIntDataPrefixDailyRewardClaimed", 0}}});
        EXPECT_EQ(game.Prefs().GetText(key), tablets) << key;
      }
    }
  });
}

// One device saves, and the other one merges that and saves the result. The first device must keep that result.
// Otherwise two open games would save by turns forever.
TEST(TwoDevices, SettleOnEachValueAfterOneExchange) {
  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    const auto hoursAgo = [](int hours) { return Concat(GameUtilities::Now().AddHours(-hours).Ticks()); };
    // Two texts for each way of merging, as two devices may have them.
    const struct {
      std::string_view key;
      std::string one, other;
    } samples[] = {
        {Payouts::Key, R"([{"gift":"a","by":"phone","paid":5}])", R"([{"gift":"a","by":"tablet","paid":4}])"},
        {Payouts::OlderKey, R"({"phone":{"a":[[1,9000000000,2]]}})", R"({"tablet":{"a":[[1,9000000000,2]]}})"},
        {DBKeys::UnlockedCharacterString, R"(["7","68"])", R"(["9","7"])"},
        {DBKeys::CatName, "Tom", "Tim"},
        {"AchievementDataKey", R"({"achivementProgressDatas":[{"type":1,"CurrentProgress":5,"Claimed":[true,false]}]})",
         R"({"achivementProgressDatas":[{"type":1,"CurrentProgress":7,"Claimed":[false,true]}]})"},
        {DBKeys::EpisodeCompletedRewardInfos, R"({"Item1":"1","Item2":[1,3]})", R"({"Item1":"1","Item2":[2,1]})"},
        {"OwedEpisodeCompletions", "[1,3]", "[2,1]"},
        {"SpinnerOwedSpins", "2ab1cd", "1ef"},
        {DBKeys::vipOfferPlayerDataKey, R"({"EndDate":"03/09/2026 00:00:00","DailyRewardDate":"03/02/2026 00:00:00"})",
         R"({"EndDate":"03/08/2026 00:00:00","DailyRewardDate":"03/03/2026 00:00:00"})"},
        {"IntroducedQuests", "|68|3|", "|69|3|"},
        {ProgressDocuments::SeenTeamChatKey, "5:170", "5:169"},
        {"SpinnerTimer", hoursAgo(50), hoursAgo(30)},
        {DBKeys::lastWelcomeBackRewardDate, hoursAgo(50), hoursAgo(30)},
        {DBKeys::LastGameOpenDate, hoursAgo(50), hoursAgo(30)},
        {DBKeys::SeasonPassCollectedRewardsIDs, "1a$2a", "3a$1a"}};
    for (const SavedValues::Value& value : SavedValues::All()) {
      // These are merged by SharedBalances and EventsMerge.
      if (value.merge == SavedValues::Sum || value.merge == SavedValues::WithItsRound) continue;
      std::pair<FieldValue, FieldValue> stored(1, 2);
      if (value.place.isText) {
        const auto sample = std::ranges::find_if(samples, [&](const auto& each) {
          return std::ranges::find(SavedValues::All(), each.key, &SavedValues::Value::key)->merge == value.merge;
        });
        ASSERT_NE(sample, std::end(samples)) << "add two texts for " << value.key;
        stored = {sample->one, sample->other};
      }
      for (const auto& [first, second] : {stored, std::pair(stored.second, stored.first)}) {
        const FieldValue saved = value.Merged(second, first);
        EXPECT_EQ(value.Merged(first, saved).Text(), saved.Text())
            << value.key << ": " << first.Text() << " and " << second.Text();
      }
    }
  });
}

}  // namespace
