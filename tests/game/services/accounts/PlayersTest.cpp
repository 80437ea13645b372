#include <gmock/gmock.h>

#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/fortune/FortuneSave.h"
#include "game/ports/StoryPort.h"
#include "game/services/accounts/players/AllUsersListener.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/Presence.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/AllTeamsListener.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/services/accounts/teams/HelperFunctions.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "tests/game/services/accounts/Village.h"

namespace Village {
namespace {

using testing::ElementsAre;

Document Own(Game& game) { return game.Cloud().Peek(PathOf("57")); }

int WrongShapeLines() {
  return std::ranges::count_if(Log::Recent(), [](const auto& line) { return line.find("wrong shape") != line.npos; });
}

TEST(PlayerRecord, IsMadeOnlyWhenTheStoreSaysThatThereIsNone) {
  Enter(SignedIn(), [](Game& game) {
    game.Cloud().FailNext("Get");
    EXPECT_FALSE(LoadRecord(game));
    EXPECT_FALSE(Own(game).IsFound());
    EXPECT_TRUE(LoadRecord(game));
    EXPECT_THAT(Own(game)["DisplayName"].Text(), testing::MatchesRegex("UserN[0-9]{3}"));
    EXPECT_EQ(Own(game).GetFields().size(), 61u);
    EXPECT_EQ(AllUsers::GetUserDetail("57"), CurrentUser::User());

    const int64_t version = Own(game).version;
    game.Cloud().FailNext("Get");
    EXPECT_FALSE(LoadRecord(game));
    EXPECT_EQ(Own(game).version, version);
  });
}

TEST(PlayerRecord, IsMadeByTheNextLoadWhenTheStoreHasNotTakenIt) {
  const auto body = [](Game& game) {
    Operator().At(PathOf("57")).Delete();
    game.Step(4);
    CurrentUser::Initialize();
    game.Cloud().FailNext("Set");
    EXPECT_FALSE(LoadRecord(game));
    EXPECT_FALSE(CurrentUser::IsCurrentUserLoaded()) << "nobody could update it";
    EXPECT_TRUE(LoadAll(game));
    EXPECT_TRUE(Own(game).IsFound());
    EXPECT_EQ(CurrentUser::User()->ID, "57");
  };
  Enter(SignedIn(), body, true);
}

// The player is at level 3. From level 11 on, the teams load the record too.
TEST(PlayerRecord, IsLoadedAsSoonAsTheNetworkIsBack) {
  Play({.data = SignedIn()}, [](Game& game) {
    game.SetOnline(false);
    LevelRoad::GoHome(game);
    game.Advance(10);
    EXPECT_FALSE(CurrentUser::IsCurrentUserLoaded());
    game.SetOnline(true);
    game.Advance(10);
    EXPECT_EQ(CurrentUser::User()->ID, "57");
  });
}

TEST(PlayerRecord, IsMadeOnceByTwoLoadsThatOverlap) {
  Enter(SignedIn(), [](Game& game) {
    UserManager::CreateOrUpdateCurrentUserDetails({Forever(), [](bool) {
                                                     CurrentUser::User()->Help = 3;
                                                     UserManager::UpdateUserToServer(CurrentUser::User());
                                                   }});
    game.Advance(0.3);
    EXPECT_TRUE(LoadRecord(game));
    EXPECT_EQ(Own(game)["Help"], 3);
  });
}

TEST(PlayerRecord, ASecondDeviceTakesWhatItLacksAndErasesNothing) {
  Enter(SignedIn().With("SetCompleted", 5).With("ZodiacSigns", 9).With("CurrentUser_TeamID", "other"), [](Game& game) {
    Write(game, "57",
          {{"Slogan", "Tea"},
           {"SetCompleted", 3},
           {"CardFound", 8},
           {"ZodiacSigns", 7},
           {"TeamID", kTeam},
           {"BoosterHarvestActiveCellID", 4},
           {"AchievementDataKey", "{\\\"a\\\":1}"},
           {"IsNoADPurchase", true}});
    ASSERT_TRUE(LoadRecord(game));
    EXPECT_EQ(CurrentTeam::Team()->TeamName, "Bun Voyage");
    for (const auto& [key, value] : {std::pair{"SetCompleted", 5},
                                     {"CardFound", 8},
                                     {"ZodiacSigns", 7},
                                     {"SpoonHarvestActiveCellID", 4},
                                     {"NoAds_PurchasedKey", 1}}) {
      EXPECT_EQ(SPrefs::GetInt(key), value) << key;
    }
    SPrefs::DeleteKey("Login_UserName");
    Operator().At(PathOf("57")).Update({{"ViewedUsers", "9"}});
    UserManager::UpdatedUserIfRequire();
    game.Step(4);
    EXPECT_EQ(SPrefs::GetString("AchievementDataKey"), "{\"a\":1}");
    EXPECT_EQ(SPrefs::GetString("Login_UserName"), "Annabel");
    const Fields wanted = {{"Slogan", "Tea"}, {"SetCompleted", 5},  {"DisplayName", "Annabel"},
                           {"TeamID", kTeam}, {"ViewedUsers", "9"}, {"BoosterHarvestActiveCellID", 4}};
    for (const auto& [key, value] : wanted) EXPECT_EQ(Own(game)[key], value) << key;

    const int64_t version = Own(game).version;
    SPrefs::SetString("Login_UserID", "58");
    UserManager::UpdatedUserIfRequire();
    game.Step(4);
    EXPECT_EQ(Own(game).version, version);
  });
}

TEST(PlayerRecord, RejectedFieldDoesNotBlockTheOthers) {
  Enter(SignedIn(), [](Game& game) {
    ASSERT_TRUE(LoadRecord(game));
    const auto update = [&](int cards) {
      LBUserDetail& player = *CurrentUser::User();
      player.Gender = std::string(40, 'x');
      player.Slogan = "Hello\u202Eall";
      player.CardFound = cards;
      UserManager::UpdateUserToServer(CurrentUser::User());
      game.Advance(2);
    };
    update(3);
    EXPECT_EQ(Own(game)["CardFound"], 3);
    EXPECT_EQ(Own(game)["Slogan"], "Hello all");
    EXPECT_FALSE(game.IsPopupOpen("SaveTroublePopup"));
    // From now on, updates leave out the rejected field at once.
    game.Cloud().FailNext("Merge", 99);
    update(4);
    EXPECT_EQ(Own(game)["CardFound"], 4);
  });
}

TEST(PlayerRecord, TakesANameThatTheDatabaseHasNotHeardYet) {
  Enter(SignedIn().With("Login_UserName", "Guest"), [](Game& game) {
    const auto load = [&](const char* stored) {
      Write(game, "57", {{"DisplayName", stored}});
      EXPECT_TRUE(LoadRecord(game));
      EXPECT_EQ(SPrefs::GetString("Login_UserName"), Own(game)["DisplayName"].Text());
      return SPrefs::GetString("Login_UserName");
    };
    EXPECT_EQ(load("Annabel"), "Annabel");
    SPrefs::SetString("Login_UserName", "Ben");
    EXPECT_EQ(load("Annabel"), "Ben");
    EXPECT_EQ(load("His other phone's"), "His other phone's");
  });
}

TEST(PlayerRecord, AHarvestThatAnotherDeviceGathersMeanwhileIsTakenAndNotWrittenOver) {
  const auto body = [](Game& game) {
    LoadRecord(game);
    ASSERT_TRUE(LoadAll(game));
    const std::string week = "2026-03-09 00:00:00";
    SPrefs::SetString("HarvestEndDate", week);
    SPrefs::SetInt("HarvestActiveCellID", 2);
    const struct {
      int cell, count;
      std::string week;
      std::pair<int, int> held;
    } cases[] = {{2, 37, week, {2, 37}}, {1, 39, week, {2, 37}}, {3, 5, week, {3, 5}}, {1, 0, "2026-03-16", {3, 5}}};
    for (const auto& each : cases) {
      Write(game, "57",
            {{"HarvestActiveCellID", each.cell},
             {"HarvestCurrentProgress", each.count},
             {"cookingHarvestSaveData", each.week},
             {"BoosterDishHarvestPurchaseDate", week},
             {"LastUpdateTime", Clock::Utc().Unix() + 9}});
      game.Advance(1);
      UserManager::UpdatedUserIfRequire();
      game.Advance(1);
      EXPECT_EQ(std::pair(SPrefs::GetInt("HarvestActiveCellID"), SPrefs::GetInt(DBKeys::HarvestCurrentProgress)),
                each.held);
      EXPECT_EQ(std::pair(Own(game)["HarvestActiveCellID"].Int(), Own(game)["HarvestCurrentProgress"].Int()),
                each.held);
      EXPECT_EQ(SPrefs::GetString(DBKeys::CoinDishHarvestPurchaseDate), week);
    }
  };
  Enter(SignedIn(), body, true);
}

TEST(PlayerRecord, WhatIsChosenAndGatheredOnAnotherDeviceIsTakenAndNotWrittenOver) {
  const auto body = [](Game& game) {
    LoadRecord(game);
    ASSERT_TRUE(LoadAll(game));
    const auto play = [&](const char* name, int avatar, int fortune) {
      SPrefs::SetString("Login_UserName", name);
      SPrefs::SetInt("AvtarKey", avatar);
      SPrefs::SetInt("ZodiacSigns", avatar);
      SPrefs::SetInt("HenryFortuneCurrentProgress", fortune);
      FortuneSave::Save();
      UserManager::UpdatedUserIfRequire();
      game.Advance(1);
    };
    const auto expect = [&](const char* name, int avatar, int fortune) {
      EXPECT_EQ(SPrefs::GetString("Login_UserName"), name);
      EXPECT_EQ(SPrefs::GetInt("AvtarKey"), avatar);
      EXPECT_EQ(SPrefs::GetInt("HenryFortuneCurrentProgress"), fortune);
      EXPECT_EQ(Own(game)["DisplayName"], name);
      EXPECT_EQ(Own(game)["AvtarPic"], avatar);
      EXPECT_EQ(Own(game)["ZodiacSigns"], avatar);
      EXPECT_NE(Own(game)["ChefFortuneData"].Text().find(Concat("\"score\":", fortune)), std::string::npos);
    };
    play("Annabel", 3, 18);
    expect("Annabel", 3, 18);

    const int64_t asked = Clock::Utc().Ticks();
    const std::string day = Clock::Utc().ToText("MM/dd/yyyy");
    const std::string pass = Concat(R"({"OfferType":"Monthly","VIPOfferPurchaseDay":")", day,
                                    R"( 00:00:00","lastDailyRewardCollectedDayTime":")", day, R"( 00:00:00"})");
    const auto other = [&](const char* name, int avatar, int fortune) {
      Write(game, "57",
            {{"DisplayName", name},
             {"AvtarPic", avatar},
             {"ZodiacSigns", avatar},
             {"IsNoADPurchase", true},
             {"TeamLifeTime", asked},
             {"vipOfferPlayerDataKeyNew", pass},
             {"ChefFortuneData", Concat(R"({"level":0,"score":)", fortune, "}")},
             {"LastUpdateTime", Clock::Utc().Unix() + 9}});
      game.Advance(1);
      UserManager::UpdatedUserIfRequire();
      game.Advance(1);
    };
    other("Berta", 5, 43);
    expect("Berta", 5, 43);
    EXPECT_EQ(SPrefs::GetInt("NoAds_PurchasedKey"), 1);
    EXPECT_TRUE(VIPOfferManager::Instance->IsVIPOfferPurchased());
    EXPECT_EQ(SPrefs::GetString("AskHeart_Timer"), Concat(asked)) << "he would ask the team for lives again";
    other("Berta", 5, 20);
    expect("Berta", 5, 43);
    play("Clara", 7, 50);
    expect("Clara", 7, 50);

    // The player has chosen these offline, and the record is read before they are written.
    for (const char* const key : {"AvtarKey", "ZodiacSigns"}) SPrefs::SetInt(key, 9);
    LoadRecord(game);
    game.Advance(1);
    expect("Clara", 9, 50);

    Write(game, "57", {{"IsVIP", false}});
    LoadRecord(game);
    game.Advance(1);
    EXPECT_TRUE(SPrefs::GetBool(DBKeys::IsVIP)) << "he has a pass, of which his record does not know yet";
  };
  Enter(SignedIn(), body, true);
}

TEST(PlayerRecord, ANewNameReachesTheOtherOpenDeviceBeforeTheTeamsUnlock) {
  const auto body = [](Game& game) {
    LoadRecord(game);
    for (const char* const name : {"Berta", "Clara"}) {
      Write(game, "57", {{"DisplayName", name}, {"AvtarPic", 5}, {"Gender", "Female"}});
      game.Advance(2);
      for (const char* const key : {"Login_UserName", "GamePlayerName"}) EXPECT_EQ(SPrefs::GetString(key), name);
      EXPECT_EQ(SPrefs::GetInt("AvtarKey"), 5);
      EXPECT_EQ(SPrefs::GetString("Gender"), "Female");
      // The player opens the community window, but the server doesn't answer.
      game.Cloud().FailNext("Get", 99);
      EXPECT_FALSE(LoadAll(game));
      game.Cloud().FailNext("Get", 0);
    }
    EXPECT_FALSE(AllUsersListener::IsRequested());
  };
  Enter(SignedIn(), body, true);
}

TEST(PlayerRecord, AWriteKeepsWhatAnotherDeviceHasJustChanged) {
  Enter(SignedIn(), [](Game& game) {
    Write(game, "57", {});
    ASSERT_TRUE(LoadRecord(game));
    EXPECT_EQ(Own(game)["ReachLevel"], 20) << "this device has not heard yet that the player is beyond level 3";
    Operator().At(PathOf("57")).Update({{"Slogan", "Tea"}});
    SPrefs::SetInt("Level", 21);
    UserManager::UpdatedUserIfRequire();
    game.Step(4);
    EXPECT_EQ(Own(game)["Slogan"], "Tea");
    EXPECT_EQ(Own(game)["ReachLevel"], 21);
  });
}

struct StoryWithAnEnd final : Tracked, StoryPort {
  StoryWithAnEnd() { StandIn(this); }
  bool IsStoryOver() const override { return isOver; }

  bool isOver = false;
};

// The profile shows one less than the record's number as "Rooms done".
TEST(PlayerRecord, CountsTheLastRoomOnceTheStoryIsOver) {
  Enter(SignedIn().With("ActiveEpisodeNo", 5), [](Game& game) {
    StoryWithAnEnd story;
    ASSERT_TRUE(LoadRecord(game));
    for (const int reached : {5, 6}) {
      story.isOver = reached == 6;
      UserManager::UpdatedUserIfRequire();
      game.Step(4);
      EXPECT_EQ(Own(game)["ReachTruck"], reached);
    }
  });
}

// The player uses another device while this one sleeps, has no network or can't reach the server.
TEST(PlayerRecord, AfterAnAbsenceItIsReadBeforeItIsWritten) {
  const std::pair<std::function<void(Game&)>, std::function<void(Game&)>> absences[] = {
      {[](Game& game) { game.SetInBackground(true); }, [](Game& game) { game.SetInBackground(false); }},
      {[](Game& game) { game.SetOnline(false); }, [](Game& game) { game.SetOnline(true); }},
      {[](Game& game) {
         game.Cloud().FailNext("Update");
         SPrefs::SetInt("Level", 20);
         UserManager::UpdatedUserIfRequire();
       },
       [](Game&) {}}};
  for (const auto& [leave, comeBack] : absences) {
    const auto body = [&](Game& game) {
      LoadRecord(game);
      ASSERT_TRUE(LoadAll(game));
      leave(game);
      game.Cloud().FailNext("Listen", 9);
      const int64_t later = Clock::Utc().Unix() + 9;
      Write(game, "57", {{"DisplayName", "Berta"}, {"ChefFortuneData", R"({"score":43})"}, {"LastUpdateTime", later}});
      comeBack(game);
      SPrefs::SetInt("Level", 21);
      UserManager::UpdatedUserIfRequire();
      game.Advance(2);
      EXPECT_EQ(Own(game)["DisplayName"], "Berta");
      EXPECT_EQ(SPrefs::GetString("Login_UserName"), "Berta");
      EXPECT_EQ(SPrefs::GetInt("HenryFortuneCurrentProgress"), 43);
      EXPECT_EQ(Own(game)["ReachLevel"], 21);
    };
    Enter(SignedIn(), body, true);
  }
}

TEST(PlayerRecord, AfterASleepNobodyIsShownOnlineWithAnOldLevel) {
  const auto body = [](Game& game) {
    LoadRecord(game);
    ASSERT_TRUE(LoadAll(game));
    game.Background(600);
    SPrefs::SetInt("Level", 21);
    game.Cloud().FailNext("Get", 99);
    game.Advance(60);
    EXPECT_EQ(Own(game)["ReachLevel"], 3);
    EXPECT_FALSE(Presence::IsOnline(*UserManager::ToRecord(Own(game))));
    game.Cloud().FailNext("Get", 0);
    game.Advance(30);
    EXPECT_EQ(Own(game)["ReachLevel"], 21);
    EXPECT_TRUE(Presence::IsOnline(*UserManager::ToRecord(Own(game))));
  };
  Enter(SignedIn(), body, true);
}

// The player joined this week's contest before signing in.
TEST(PlayerRecord, ContestPointsOfAnEarlierPeriodDoNotComeBack) {
  for (const int daysAgo : {0, 14}) {
    Enter(SignedIn().With("SpringSeasonEvent_EndDay", "Weekly").With("SpringScore", 3), [&](Game& game) {
      const int64_t written = Clock::Utc().AddDays(-daysAgo).Unix();
      const int64_t joined = Clock::Utc().Ticks();
      SPrefs::SetString("SpringDataKey", Concat(R"({"StartDate":)", joined, "}"));
      SPrefs::SetString("CarRaceDataKey", "{}");
      Write(game, "57", {{"SpringScore", 300}, {"CarRaceScore", 5}, {"LastUpdateTime", written}});
      EXPECT_TRUE(LoadRecord(game));
      EXPECT_EQ(SPrefs::GetInt("SpringScore"), daysAgo == 0 ? 300 : 3);
      EXPECT_EQ(SPrefs::GetString("CarRaceDataKey"), "{}");

      SPrefs::SetString("SpringDataKey", Concat(R"({"StartDate":)", Clock::Utc().AddDays(-14).Ticks(), "}"));
      UserManager::UpdatedUserIfRequire();
      game.Step(4);
      EXPECT_EQ(Own(game)["SpringScore"], 0);
    });
  }
}

TEST(PlayerRecord, APassBoughtBeforeTheSignInStays) {
  const std::string monthly =
      R"({"OfferType":"Monthly","VIPOfferPurchaseDay":"03/01/2026 00:00:00","lastDailyRewardCollectedDayTime":""})";
  Enter(SignedIn().With("vipOfferPlayerDataKeyNew", monthly), [&](Game& game) {
    Write(game, "57", {{"vipOfferPlayerDataKeyNew", R"({"OfferType":"Daily","VIPOfferPurchaseDay":""})"}});
    EXPECT_TRUE(LoadRecord(game));
    EXPECT_EQ(SPrefs::GetString("vipOfferPlayerDataKeyNew"), monthly);
  });
}

TEST(PlayerRecord, LeavesItsTeamOnlyWhenTheTeamIsGone) {
  Enter(SignedIn(), [](Game& game) {
    Write(game, "57", {{"TeamID", "gone"}});
    EXPECT_TRUE(AnswerOf(game, [&](Callback<bool> done) {
      UserManager::CreateOrUpdateCurrentUserDetails(done);
      game.Cloud().FailNext("Get");
    }));
    EXPECT_EQ(Own(game)["TeamID"].Text(), "gone");
    EXPECT_TRUE(LoadRecord(game));
    EXPECT_EQ(Own(game)["TeamID"].Text(), "");
  });
}

TEST(PlayerRecord, IsForgottenOnlyOnceItsDocumentIsGone) {
  Enter(SignedIn().With("SpringScore", 4), [](Game& game) {
    const auto remove = [](Callback<bool> done) { UserManager::DeleteUserRecord("57", done); };
    Write(game, "57", {{"TeamID", kTeam}});
    LoadRecord(game);
    game.Cloud().FailNext("Do", 99);
    EXPECT_FALSE(AnswerOf(game, remove));
    EXPECT_TRUE(CurrentUser::IsCurrentUserLoaded() && SPrefs::HasKey("SpringScore"));
    game.Cloud().FailNext("Do", 0);
    EXPECT_TRUE(AnswerOf(game, remove));
    EXPECT_FALSE(Own(game).IsFound() || CurrentUser::IsCurrentUserLoaded());
    EXPECT_FALSE(SPrefs::HasKey("SpringScore") || SPrefs::HasKey("Login_UserID"));
  });
}

TEST(PlayerRecord, EscapesAreResolved) {
  EXPECT_EQ(PlayerTexts::Unescape(R"(a\"\\\n\x41\u00e4\ud83d\ude00\uZ\)"), "a\"\\\nAä😀uZ\\");
}

TEST(TeamMembers, OnlyUnknownOnesAreReadAndEveryLoadAnswers) {
  Enter(SignedIn(), [](Game& game) {
    const auto load = [&](const LoadTeamUsersFromFirebase::Ids& ids) {
      return AnswerOf(game,
                      [&](Callback<bool> done) { LoadTeamUsersFromFirebase::Instance->LoadUsersData(ids, done); });
    };
    Write(game, "odd", {{"ReachLevel", "many"}, {"Help", int64_t(1) << 50}, {"DisplayName", ""}});
    EXPECT_TRUE(load({}));
    EXPECT_TRUE(load({kNeighbour, "", "nobody"}));
    EXPECT_TRUE(load({kNeighbour, "odd"}));
    EXPECT_EQ(APIHandler::THIS->FirebaseReadRequestCount, 3);
    EXPECT_EQ(AllUsers::GetUserDetail("odd")->ReachLevel, 0);
    EXPECT_THAT(AllUsers::GetUserDetail("odd")->DisplayName, testing::StartsWith("User"));
    EXPECT_EQ(WrongShapeLines(), 1);
    game.Cloud().FailNext("Get");
    EXPECT_FALSE(load({"90000002", "90000003"}));
    game.SetOnline(false);
    EXPECT_FALSE(load({"90000004"}));
  });
}

TEST(TeamMembers, AreReadWhenALeaderAdmitsThePlayer) {
  const auto body = [](Game& game) {
    Write(game, "57", {});
    EXPECT_TRUE(LoadAll(game));
    AllUsers::Users().erase(kNeighbour);
    Operator().At(PathOf("57")).Update({{"TeamID", kTeam}, {"LastUpdateTime", Clock::Utc().Unix() + 60}});
    game.Until("the member is loaded", [] { return AllUsers::GetUserDetail(kNeighbour) != nullptr; });
  };
  Enter(SignedIn(), body, true);
}

TEST(TeamMembers, AChangeCountsThoughTheNetworkFailsRightAfterIt) {
  const auto body = [](Game& game) {
    Write(game, "57", {{"TeamID", kTeam}});
    EXPECT_TRUE(LoadAll(game));
    Operator().At(PathOf(kNeighbour)).Update({{"TeamID", ""}, {"LastUpdateTime", Clock::Utc().Unix() + 60}});
    game.Step();
    game.SetOnline(false);
    game.Advance(1);
    EXPECT_EQ(AllUsers::GetUserDetail(kNeighbour)->TeamID, "") << "the listener reports it only once";
  };
  Enter(SignedIn(), body, true);
}

// Runs the test on the main screen, but without loaded players and teams. For that, the player signs in only there.
void EnterUnloaded(const std::function<void(Game&)>& body) {
  const auto signIn = [body](Game& game) {
    game.Prefs().Set("IsLoggedInWithGoogle", 1);
    for (const char* const key : {"Login_UserID", "UserUniqueIDForDataSave"}) game.Prefs().Set(key, std::string("57"));
    body(game);
  };
  Enter(Player().Level(3), signIn, true);
}

TEST(Leaderboards, LoadCompletelyAfterAFailedAttempt) {
  const auto body = [](Game& game) {
    LoadRecord(game);
    game.Cloud().FailNext("Get");
    EXPECT_FALSE(LoadAll(game));
    EXPECT_FALSE(ProcessInputBlocker::Instance->IsProcessLoadingOpen());
    ASSERT_TRUE(LoadAll(game));
    EXPECT_FALSE(ProcessInputBlocker::Instance->IsProcessLoadingOpen());
    const std::vector<UserPtr> best = AllUsers::GetGlobalUsersList();
    EXPECT_EQ(best.size(), 100u);
    EXPECT_TRUE(std::ranges::is_sorted(best, std::greater(), &LBUserDetail::ReachLevel));
    EXPECT_GE(AllUsers::GetLocalUsersList().size(), 30u);
    EXPECT_EQ(AllTeams::GetTopGlobalTeam().size(), 30u);
    EXPECT_EQ(WrongShapeLines(), 0);
    EXPECT_EQ(HelperFunctions::GetNearerUsers(50, 5, {})->size(), 5u);
    const std::vector<std::string> suggested = *HelperFunctions::GetNearerUsers(25, 5, {});
    std::vector<std::string> firstInStore;
    for (const auto& [id, user] : AllUsers::Users()) {
      if (firstInStore.size() < 5 && std::abs(user->ReachLevel - 25) < 100) firstInStore.push_back(id);
    }
    EXPECT_THAT(suggested, testing::UnorderedElementsAreArray(firstInStore));

    const int64_t soon = Clock::Utc().Unix() + 9;
    Write(game, "far", {{"ReachLevel", 150}, {"TeamID", "x"}, {"LastUpdateTime", soon}});
    Write(game, "near", {{"ReachLevel", 50}, {"TeamID", "x"}, {"IsActive", true}, {"LastUpdateTime", soon}});
    Write(game, "near", {{"ReachLevel", 51}, {"TeamID", "x"}, {"LastUpdateTime", soon}});
    game.Advance(1);
    EXPECT_FALSE(AllUsers::GetUserDetail("far"));
    EXPECT_TRUE(AllUsers::IsUserOnline("near"));
    game.Advance(400);
    EXPECT_FALSE(AllUsers::IsUserOnline("near"));

    Write(game, "57", {{"TeamID", kTeam}, {"LastUpdateTime", soon}});
    game.Advance(1);
    EXPECT_EQ(CurrentTeam::Team()->TeamID, kTeam);
    Operator().At(PathOf("57")).Delete();
    game.Advance(1);
    EXPECT_FALSE(CurrentUser::IsCurrentUserLoaded());
    EXPECT_EQ(CurrentTeam::Team()->TeamID, "");
  };
  EnterUnloaded(body);
}

// After a long pause, the database only sends the players who have changed last.
TEST(Leaderboards, PlayersWhoAreMissingInALongListOfNewsAreNotReadOneByOne) {
  const auto change = [](int first, int count) {
    std::vector<std::string> players;
    for (int id = first; id < first + count; ++id) {
      players.push_back(Concat("\"", PathOf(Concat(id)), R"(": { "DisplayName": "Ann", "ReachLevel": 20, )",
                               R"("LastUpdateTime": )", Clock::Utc().Unix() + 60, " }"));
    }
    FakeCloud::Current().SeedText(Concat("{", Strings::Join(players, ","), "}"));
  };
  const auto body = [&](Game& game) {
    LoadRecord(game);
    ASSERT_TRUE(LoadAll(game));
    change(70000000, 250);
    game.Until("they are loaded", [] { return AllUsers::GetUserDetail("70000249") != nullptr; });
    game.SetInBackground(true);
    game.Advance(60);
    change(71000000, 1100);
    game.SetInBackground(false);
    constexpr int kMany = 999;
    game.Cloud().FailNext("Get", kMany);
    game.Until("some of the others", [] { return AllUsers::Users().size() > 400; }, 60);
    game.Advance(5);
    int left = 0;
    while (game.Cloud().TakeFailure("Get")) ++left;
    EXPECT_LT(kMany - left, 20);
  };
  Enter(SignedIn(), body, true);
}

TEST(Leaderboards, ALoadThatOvertakesAFailingOneDoesNotCallThemLoaded) {
  const auto body = [](Game& game) {
    LoadRecord(game);
    game.Cloud().SetDelay(3);
    AllUsersListener::WaitUserListenig(1, {});
    EXPECT_FALSE(AnswerOf(game, [&](Callback<bool> done) {
      APIHandler::THIS->LoadAllUser(done);
      game.Advance(0.5);
      game.Cloud().FailNext("Get");
    }));
    game.Cloud().SetDelay(0);
    bool ended = false;
    APIHandler::THIS->LoadUserAndTeamsIfNotLoaded_UsingTask(false).Then(Forever(), [&] { ended = true; });
    game.Until("the load's end", [&] { return ended; });
    EXPECT_TRUE(APIHandler::IsLoadedUsersAndTeams());
    EXPECT_EQ(AllUsers::GetGlobalUsersList().size(), 100u);
  };
  EnterUnloaded(body);
}

TEST(Leaderboards, StepsThatRunAtOnceAnswerEachFailureOrOneSuccess) {
  const auto answers = [](const std::vector<APIHandler::Step>& steps) {
    std::string heard;
    APIHandler::AppandActions({Forever(), [&](bool success) { heard += success ? "+" : "-"; }}, steps);
    return heard;
  };
  Enter(SignedIn(), [&](Game&) {
    const APIHandler::Step good = [](Callback<bool> done) { done(true); };
    const APIHandler::Step bad = [](Callback<bool> done) { done(false); };
    EXPECT_EQ(answers({good, nullptr, good}), "+");
    EXPECT_EQ(answers({bad, good, bad}), "--");
    EXPECT_EQ(answers({nullptr}), "");
  });
}

TEST(PlayerRecord, IsFoundByItsExactNameAndThenByItsSocialId) {
  Enter(SignedIn(), [](Game& game) {
    Write(game, "a", {{"FBUserID", "f1"}});
    Write(game, "b", {{"DisplayName", "annabel"}});
    size_t found = 0;
    UserManager::GetUsersFromServerByName("Annabel").Then(
        Forever(), [&](const std::optional<std::vector<UserPtr>>& users) { found = users->size(); });
    game.Step(4);
    EXPECT_EQ(found, 1u);
    EXPECT_EQ(UserManager::GetUserFromFBUserId("f1")->ID, "a");
    UserManager::LoadUserIfNotLoaded("b");
    game.Step(4);
    EXPECT_TRUE(AllUsers::GetUserDetail("b"));
    EXPECT_FALSE(UserManager::GetUserFromFBUserId(""));
  });
}

TEST(TeamStore, ADocumentOfAWrongShapeGivesDefaultsAndOneLine) {
  Enter(SignedIn(), [](Game& game) {
    game.Cloud().SeedText(R"({"FBLeaderBoardNew/LeaderBoard/LBTeam/odd":
        {"Member": 2, "TeamUserIDs": "1,2", "TeamScore": "many", "TeamIcon": 99999999999}})");
    AllTeamsListener::TeamsListening();
    game.Until("the teams", AllTeams::isTeamsLoaded);
    EXPECT_EQ(AllTeams::GetTopGlobalTeam().back(), "odd");
    EXPECT_EQ(WrongShapeLines(), 1);
  });
}

TEST(TeamStore, KeepsItsOrderAndKnowsWhoMayJoin) {
  Enter(SignedIn(), [](Game&) {
    const auto add = [](std::string id, int members, int score, int level = 0) {
      const Fields team = {{"TeamID", id},       {"Member", members},      {"TeamUserIDs", "1"},
                           {"TeamScore", score}, {"RequiredLevel", level}, {"Country", id == "c" ? "india" : "India"}};
      AllTeams::AddOrUpdateTeamToAllTeam(std::make_shared<TeamDetail>(team, id));
    };
    add("a", 30, 1);
    add("b", 29, 7, 10);
    add("c", 5, 7);
    add("d", 6, 9, 11);
    add("a", 0, 99);
    AllTeams::SortAllTeams();
    EXPECT_THAT(AllTeams::GetTopGlobalTeam(), ElementsAre("d", "b", "c", "a"));
    EXPECT_THAT(AllTeams::GetTopLocalTeam(), ElementsAre("d", "b", "a"));
    SPrefs::SetInt(DBKeys::Level, 10);
    EXPECT_THAT(AllTeams::GetJoinableTeams(5), ElementsAre(AllTeams::GetTeamDetail("b")));
    EXPECT_FALSE(AllTeams::GetTeamMembersIds("b"));
    EXPECT_TRUE(AllTeams::IsCurrentInterval("Race", Clock::Utc().AddDays(0.9).Ticks(), true));
    EXPECT_FALSE(AllTeams::IsCurrentInterval("Race", Clock::Utc().AddDays(1.5).Ticks(), true));
  });
}

}  // namespace
}  // namespace Village
