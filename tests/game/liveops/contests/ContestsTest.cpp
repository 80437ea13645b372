#include <gmock/gmock.h>

#include <set>

#include "engine/objects/GameObject.h"
#include "engine/web/FakeWeb.h"
#include "game/core/time/PlausibleTime.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/common/ScoreCollectors.h"
#include "game/liveops/contests/league/StarLeagueController.h"
#include "game/liveops/contests/scores/CommonEventController.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/feed/NewsFeedEventBtnState.h"
#include "game/liveops/framework/eventdata/EventFileManager.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/BoardPlay.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/RaceAndDuel.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/services/accounts/SharedCloud.h"

namespace {

constexpr char kSpring[] = "SpringSeasonEvent";
constexpr char kBlast[] = "BlastFeverEvent";
constexpr char kLeague[] = "StarLeagueEvent";
constexpr char kSpringScreen[] = "SpringSeasonPlayAreaPopUp";
constexpr char kBlastScreen[] = "BlastFeverPlayAreaPopup";
constexpr char kLeagueScreen[] = "StarLeaguePlayAreaPopup";

int ContestCoins(Game& game) { return game.Prefs().GetInt(DBKeys::CoinStorage); }

int MinutesOfLives() { return (UnlockPort::Get().GetRemainingTime(UnlimitedTypeEnum::Life) + 30) / 60; }

// Goes to the main screen at that time. Unlike EventPlay::Arrive with an event's name, this doesn't switch the event
// on.
void ComeBack(Game& game, DateTime utc) { EventPlay::Arrive(game, "none", utc); }

TEST(SpringSeason, OpensByItselfScoresFromALevelPaysOnceAndBeginsAfresh) {
  const DataFolder data = Player().Level(60).Coins(0);
  Play({.data = data}, [](Game& game) {
    game.Prefs().Set("SpringScore", 99);
    EventPlay::Arrive(game, kSpring, InMarch(5));
    game.UntilPopup("SpringSeasonInfoPopUp");
    const Vec2 start = game.PointOf("SpringSeasonInfoPopUp/start");
    game.TapAt(start);
    game.TapAt(start);
    game.UntilPopup(kSpringScreen);
    EXPECT_EQ(MinutesOfLives(), 15);
    EXPECT_EQ(game.Prefs().GetInt("SpringScore"), 0);
    game.UntilShows("Score a point to join the contest");
    game.Tap(Concat(kSpringScreen, "/help"));
    game.UntilShows("Tap to continue");
    game.Tap("SpringSeasonHintPopUp/close");
    game.Tap(Concat(kSpringScreen, "/close"));

    EventPlay::EnterLevel(game);
    InGameEventsHandler::Instance->MultiColorBoosterUsed(DropItemType::RedColor, 500);
    LevelRoad::Win(game);
    EXPECT_EQ(game.Prefs().GetInt("SpringScore"), 500);
    game.Advance(2);
    game.Tap("LevelSuccessPopup/continue");
    game.UntilScene("MainScene", 30);
    game.UntilShows("+500", 30);
    EXPECT_EQ(game.Text("springButton/rank-badge"), "01");
    EXPECT_FALSE(RewardClaimManger::IsClaimAvailable(AllEvents::Spring_Season));
  });
  // On Tuesday the event is over, but its button stays for the prize.
  Play({.data = data}, [](Game& game) {
    ComeBack(game, InMarch(9));
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    GameObject::Spawn("events/dock-button", Scenes::Find("hud/running"))->Find("mark")->SetActive(true);
    game.Advance(1);
    game.UntilShows("The final standings!");
    EXPECT_TRUE(Scenes::Find("springButton/mark")) << "the prize of what is over stands before all other claims";
    game.Tap(Concat(kSpringScreen, "/claim"));
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kSpring, InMarch(12));
    EXPECT_EQ(ContestCoins(game), 300);
    game.UntilPopup("SpringSeasonInfoPopUp");
    EXPECT_FALSE(game.Prefs().Has("SpringDataKey") || game.Prefs().Has("SpringScore"));
    const int lives = MinutesOfLives();
    game.Tap("SpringSeasonInfoPopUp/start");
    EXPECT_EQ(MinutesOfLives(), lives + 15);
    game.UntilShows("No points yet");
    EXPECT_TRUE(SpringSeasonController::instance->IsTodaysData());
  });
}

TEST(BlastFever, StartsBesideTheLevelCountsRealBombsAndPaysOnClosing) {
  const DataFolder data = Player().Level(42);
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kBlast, InMarch(2));
    game.Tap("BlastFeverInfoPopUp/close");
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen(kBlastScreen));
    EXPECT_EQ(MinutesOfLives(), 15);
    EXPECT_TRUE(game.Prefs().Has("BlastDataKey"));

    BlastFeverController::instance->ClearDataKey();
    LevelRoad::OpenDoor(game);
    game.Tap("BlastFeverLevelSidePanel/join");
    EXPECT_TRUE(game.Prefs().Has("BlastDataKey"));
    EXPECT_EQ(MinutesOfLives(), 75);
    game.UntilPopup(kBlastScreen);
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("LevelEnterPopup"));
    game.Back();
    LevelRoad::OpenDoor(game);
    game.Advance(1);
    EXPECT_EQ(game.Text("BlastFeverLevelSidePanel/row0/name"), "You");

    EventPlay::WinLevel(game, [&] {
      for (const DropItemType kind : {DropItemType::Bomb, DropItemType::RocketVertical, DropItemType::Bomb}) {
        InGameEventsHandler::Instance->DropDestroyedCallbacks(kind);
      }
    });
    EXPECT_EQ(game.Prefs().GetInt("BlastScore"), 2);
    game.Prefs().Set("BlastScore", 300);
  });
  // The next round has begun, and the prize of the last one still waits.
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kBlast, InMarch(9));
    const int coins = ContestCoins(game);
    game.UntilPopup(kBlastScreen);
    game.Back();
    game.Back();
    EventPlay::CollectReward(game);
    EXPECT_EQ(ContestCoins(game), coins + 250);
    EXPECT_FALSE(game.IsPopupOpen(kBlastScreen));
    EXPECT_FALSE(game.Prefs().Has("BlastDataKey") || game.Prefs().Has("BlastScore"));
    EXPECT_FALSE(Scenes::Find("blastButton/mark"));
  });
}

TEST(BlastFever, ABombOnTheBoardCountsOnlyIfTheLevelIsWon) {
  Play({.data = Player().Level(42)}, [](Game& game) {
    game.SetUtc(InMarch(2));
    Board board(game, LevelPicture(R"(? ? ? ? ?
                                      ? ? B ? ?
                                      ? ? ? ? ?)")
                          .Refilled());
    game.Prefs().Set("Level", 42);
    game.TapAt(game.PointOf(Square{2, 1}));
    game.TapAt(game.PointOf(Square{2, 1}));
    game.Until("the bomb counts", [] { return BlastFeverScoreCollect::GetScoreAmount() > 0; });
    EXPECT_EQ(BlastFeverController::instance->PendingProgress(), 0) << "he is a guest";
    SpringScoreCollect::IncreaseScore(7);
    InGameEventsHandler::Instance->GameLossCallback();
    InGameEventsHandler::Instance->EventCollectCalled();
    EXPECT_FALSE(game.Prefs().Has("BlastScore") || game.Prefs().Has("SpringScore"));
  });
}

TEST(ScoreContests, OnlyAFirstPlaceWithPointsClaimsAndOnlyAfterTheEnd) {
  Play({.data = Player().Level(42)}, [](Game& game) {
    EventPlay::Arrive(game, kBlast, InMarch(2));
    game.Tap("BlastFeverInfoPopUp/close");
    CommonEventController& blast = *BlastFeverController::instance;
    const auto standAt = [&](int own, int rival) {
      for (EventUsers& user : blast._EventClass->eventGrpUsers) user.LevelTime = user.ReachScore = 0;
      blast._EventClass->eventGrpUsers[3].ReachScore = rival;
      game.Prefs().Set("BlastScore", own);
      blast.UpdateEventUsers();
      return std::pair(blast.GetMyRank(), blast.CheckIsClaimRewardAvalible());
    };
    EXPECT_EQ(standAt(9, 3), std::pair(0, false));
    game.SetUtc(InMarch(5));
    EXPECT_EQ(standAt(9, 9), std::pair(0, true));
    EXPECT_EQ(standAt(0, 0), std::pair(-1, false));
    EXPECT_EQ(standAt(8, 9), std::pair(1, false));
  });
}

TEST(ScoreContests, BotsPlayForTwoHoursAtMostUntilItsEndAndABadRecordIsReplaced) {
  Play({.data = Player().Level(42), .faults = Allow}, [](Game& game) {
    EventPlay::Arrive(game, kBlast, InMarch(2));
    CommonEventController& blast = *BlastFeverController::instance;
    blast.ActivateEvent(true);
    for (const auto& [start, moment, seconds] : {std::tuple(InMarch(2, 8), InMarch(2, 8, 40), 2400),
                                                 {InMarch(2, 8), InMarch(2, 20), 7200},
                                                 {InMarch(2, 23), InMarch(6), 3600}}) {
      blast._EventClass->StartDate = start.Ticks();
      for (EventUsers& user : blast._EventClass->eventGrpUsers) user.ReachScore = 0;
      game.SetUtc(moment);
      for (int refresh = 0; refresh < 40; ++refresh) blast.UpdateEventUsers();
      for (const EventUsers& user : blast._EventClass->eventGrpUsers) {
        const int levels = user.IsPlayer() ? 0 : seconds / user.LevelTime;
        // While the event runs, each update draws the rivals' points for a level again, and a score never falls. After
        // the end, every update draws the same points.
        EXPECT_GE(user.ReachScore, (moment == InMarch(6) ? 3 : 5) * levels) << seconds;
        EXPECT_LE(user.ReachScore, 5 * levels) << seconds;
      }
    }
    EXPECT_THAT(game.Prefs().GetText("BlastDataKey"), testing::HasSubstr(R"("StartScore":0,"EventScore":0,"Rank":0)"));

    blast._EventClass->AddBot(100);
    game.Prefs().Set("BlastDataKey", Json::Write(*blast._EventClass));
    blast.ActivateEvent(false);
    EXPECT_FALSE(blast.HasDataKey());
    for (const char* const text : {"{ broken", R"({"eventGrpUsers":[{}]})"}) {
      game.Prefs().Set("BlastDataKey", text);
      blast.ActivateEvent(true);
      EXPECT_TRUE(blast.CheckIsNotNull()) << text;
    }
    blast._EventClass->Player()->UserID = "another";
    blast.SaveDataKey();
    blast.ActivateEvent(true);
    EXPECT_TRUE(blast._EventClass->Player());
  });
}

// The scores must not change after the end. Otherwise players who have read that they won could find themselves beaten
// when they open the ranking.
TEST(ScoreContests, AfterItsEndEachLookFindsTheSameStandings) {
  Play({.data = Player().Level(42)}, [](Game& game) {
    EventPlay::Arrive(game, kBlast, InMarch(2));
    CommonEventController& blast = *BlastFeverController::instance;
    blast.ActivateEvent(true);
    game.SetUtc(InMarch(4));
    blast.UpdateEventUsers();
    const std::string standings = game.Prefs().GetText("BlastDataKey");
    for (int look = 0; look < 20; ++look) blast.UpdateEventUsers();
    EXPECT_EQ(game.Prefs().GetText("BlastDataKey"), standings);
  });
}

TEST(ScoreContests, AnEndedEventHasNoButtonUntilTheNextRoundAndItsScreenSaysSo) {
  Play({.data = Player().Level(42)}, [](Game& game) {
    EventPlay::Arrive(game, kBlast, InMarch(3));
    EXPECT_FALSE(game.Find("blastButton/face") || game.Find("fortuneButton/face"));
    game.Open(kBlastScreen);
    game.UntilShows("This event has ended. See you next time!");
    game.Tap("BlastFeverInfoPopUp/start");
    game.Advance(1);
    EXPECT_THAT(GameSteps::OpenPopups(), testing::IsEmpty());
    EXPECT_FALSE(game.Prefs().Has("BlastDataKey"));
    game.Background(TimeSpan::FromDays(2).TotalSeconds());
    game.Advance(1);
    EXPECT_TRUE(game.Find("fortuneButton/face"));
  });
}

TEST(ScoreContests, EndingAtHomeLeavesTheButtonWithItsMarkAndTheInboxLeadsToThePrize) {
  Play({.data = Player().Level(42)}, [](Game& game) {
    EventPlay::Arrive(game, kBlast, InMarch(2, 22, 50));
    game.Tap("BlastFeverInfoPopUp/close");
    game.Prefs().Set("BlastScore", 300);
    game.SetUtc(InMarch(3, 0, 5));
    game.Advance(1);
    EXPECT_TRUE(Scenes::Find("blastButton/mark"));
    EventPlay::FindInInbox(game, "You won Blast Fever!");
    Scenes::Find("blastButton")->Get<NewsFeedEventBtnState>()->Collect();
    game.UntilPopup(kBlastScreen);
    game.UntilShows("Claim");
  });
}

TEST(ScoreContests, AReportIsSentOnceInItsPeriod) {
  Play({.data = Player()}, [](Game& game) {
    ComeBack(game, InMarch(2));
    const EventReport::Guard daily{"StartKey", EventReport::Guard::Day}, weekly{"EndKey", EventReport::Guard::Week};
    game.Prefs().Set("EndKey", "not a date");
    for (const auto& [day, isDayDue, isWeekDue] :
         {std::tuple(2, true, true), {2, false, false}, {3, true, false}, {9, true, true}}) {
      game.SetUtc(InMarch(day, 13));
      EXPECT_EQ(daily.MarkSentIfDue(), isDayDue) << day;
      EXPECT_EQ(weekly.MarkSentIfDue(), isWeekDue) << day;
    }
  });
}

// Stops all rivals in the league, so that they win no more stars.
void SendLeagueBotsHome() {
  for (KeyLeagueUser& user : StarLeagueController::instance->keyLeagueUsersClass->eventGrpUsers) user.LevelTime = 0;
  StarLeagueController::instance->SaveDataKey();
}

TEST(StarLeague, StartsCountsWonLevelsPaysOnceAndBeginsAfresh) {
  const DataFolder data = SignedIn(Player().Level(48));
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kLeague, InMarch(4));
    game.Prefs().Set("StarLeagueScore", 7);
    game.Tap("leagueButton/face");
    game.Tap("StarLeagueInfoPopup/start");
    EXPECT_TRUE(game.Prefs().Has("StarLeagueDataKey"));
    game.Back();
    game.UntilPopup(kLeagueScreen);
    EXPECT_EQ(MinutesOfLives(), 30);
    KeyLeagueUsersClass& group = *StarLeagueController::instance->keyLeagueUsersClass;
    EXPECT_THAT(group.eventGrpUsers.size(), testing::AllOf(testing::Ge(15u), testing::Le(19u)));
    EXPECT_EQ(Scenes::Find("board/rows")->Children().size(), group.eventGrpUsers.size() + 1);
    EXPECT_EQ(group.Player()->Gain(), 1);
    SendLeagueBotsHome();
    game.Tap(Concat(kLeagueScreen, "/close"));

    game.Prefs().Set("StarLeagueScore", 10);
    EventPlay::WinLevel(game);
    EXPECT_EQ(game.Prefs().GetInt("StarLeagueScore"), 11);
    EXPECT_EQ(game.Text("leagueButton/rank-badge"), "1");
    EXPECT_FALSE(Scenes::Find("leagueButton/mark"));
    game.Prefs().Set(DBKeys::CoinStorage, 0);
  });
  Play({.data = data}, [](Game& game) {
    ComeBack(game, InMarch(7));
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    EXPECT_TRUE(Scenes::Find("leagueButton/mark"));
    // A player who is signed out must sign in to get the prize.
    game.Prefs().Set("IsLoggedInWithGoogle", 0);
    game.Tap("leagueButton/face");
    game.Tap("MiniLoginPopup/close");
    game.Prefs().Set("IsLoggedInWithGoogle", 1);
    game.Tap("leagueButton/face");
    game.Tap(Concat(kLeagueScreen, "/close"));
    EXPECT_EQ(ContestCoins(game), 400);
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kLeague, InMarch(11));
    const int coins = ContestCoins(game);
    EXPECT_FALSE(RewardClaimManger::IsClaimAvailable(AllEvents::Star_League));
    EXPECT_EQ(game.Text("leagueButton/rank-badge"), "-") << "the place is that of the last league";
    game.Tap("leagueButton/face");
    game.UntilPopup("StarLeagueInfoPopup");
    EXPECT_TRUE(game.Shows("Start"));
    EXPECT_EQ(ContestCoins(game), coins);
    EXPECT_FALSE(game.Prefs().Has("StarLeagueDataKey") || game.Prefs().Has("StarLeagueScore"));
  });
}

TEST(StarLeague, RankIsUpdatedOnReturnAndTheButtonGoesAfterAClaim) {
  const DataFolder data = SignedIn(Player().Level(48));
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kLeague, InMarch(4));
    game.Tap("leagueButton/face");
    game.Tap("StarLeagueInfoPopup/start");
    game.UntilPopup(kLeagueScreen);
    std::set<std::string> names;
    for (const KeyLeagueUser& user : StarLeagueController::instance->GetSortedParticipantDatas()) {
      EXPECT_TRUE(names.insert(user.DisplayName).second) << user.DisplayName;
    }
    game.Tap(Concat(kLeagueScreen, "/own"));
    game.UntilShows("The top five win prizes!");
    game.Prefs().Set("StarLeagueScore", 6);
    game.Tap(Concat(kLeagueScreen, "/close"));
    game.Advance(1);
    game.Background(1);
    EXPECT_EQ(game.Text("leagueButton/rank-badge"), "1");
    game.Background(TimeSpan::FromDays(2.4).TotalSeconds());
    EXPECT_NE(game.Text("leagueButton/rank-badge"), "1");
    game.Prefs().Set("StarLeagueScore", 99);
  });
  Play({.data = data}, [](Game& game) {
    ComeBack(game, InMarch(10, 23, 59));
    game.SetUtc(InMarch(11, 0, 5));
    game.Advance(65);
    game.Tap("leagueButton/face");
    game.Tap(Concat(kLeagueScreen, "/claim"));
    EventPlay::CollectReward(game);
    game.Advance(1);
    EXPECT_FALSE(game.Find("leagueButton/face"));
  });
}

TEST(StarLeague, PrizeNeedsFiveStarsAndATopFivePlace) {
  Play({.data = SignedIn(Player().Level(48))}, [](Game& game) {
    EventPlay::Arrive(game, kLeague, InMarch(4));
    StarLeagueController& league = *StarLeagueController::instance;
    league.ActivateKeyLeague();
    league.keyLeagueUsersClass->StartDate = InMarch(4, 0).Ticks();
    game.SetUtc(InMarch(7));
    league.UpdateStarLeagueUsers();
    const KeyLeagueUser& bot = league.keyLeagueUsersClass->eventGrpUsers[1];
    EXPECT_EQ(bot.ReachScore, 7200 / bot.LevelTime);

    SendLeagueBotsHome();
    const auto claims = [&](int stars, int ahead) {
      std::vector<KeyLeagueUser>& users = league.keyLeagueUsersClass->eventGrpUsers;
      for (int i = 1; i < int(users.size()); ++i) users[i].ReachScore = i <= ahead ? 99 : stars;
      game.Prefs().Set("StarLeagueScore", stars);
      league.UpdateStarLeagueUsers();
      return league.HasNewsFeedClaim();
    };
    EXPECT_FALSE(claims(4, 0));
    const auto showsReward = [&] { return league.RewardOf(*league.keyLeagueUsersClass->Player()) != nullptr; };
    EXPECT_FALSE(showsReward()) << "he came in first, and gets nothing";
    game.SetUtc(InMarch(5));
    EXPECT_TRUE(showsReward()) << "he can still win the missing star";
    game.SetUtc(InMarch(7));
    EXPECT_TRUE(claims(5, 4));
    EXPECT_FALSE(claims(50, 5));

    EXPECT_TRUE(claims(6, 2));
    const int coins = ContestCoins(game);
    game.Tap("leagueButton/face");
    game.Tap(Concat(kLeagueScreen, "/claim"));
    EventPlay::CollectReward(game);
    EXPECT_EQ(ContestCoins(game), coins + 150);
    EXPECT_FALSE(game.IsPopupOpen(kLeagueScreen) || game.Prefs().Has("StarLeagueDataKey"));
  });
}

TEST(Contests, LastLevelsPointsCountAfterAKillAndTheEventsEnd) {
  const auto bridge = [] { return InGameEventsHandler::Instance; };
  const struct {
    const char *event, *scoreKey;
    int day, dayAfter, least;
    std::function<void()> play;
  } events[] = {{"HenryFortuneEvent", HenryFortune::HenryFortuneCurrentProgress, 5, 9, 1,
                 [&] { bridge()->DropDestroyedCallbacks(DropItemType::GreenColor); }},
                {kSpring, "SpringScore", 5, 9, 500,
                 [&] {
                   SpringSeasonController::instance->ActivateEvent(true);
                   bridge()->MultiColorBoosterUsed(DropItemType::RedColor, 500);
                 }},
                {kBlast, "BlastScore", 2, 6, 1, [&] {
                   BlastFeverController::instance->ActivateEvent(true);
                   bridge()->DropDestroyedCallbacks(DropItemType::Bomb);
                 }}};
  for (const auto& event : events)
    for (const int dayBack : {event.day, event.dayAfter}) {
      SCOPED_TRACE(Concat(event.event, " ", dayBack));
      const DataFolder data = Player().Level(60);
      Play({.data = data}, [&](Game& game) {
        EventPlay::Arrive(game, event.event, InMarch(event.day));
        while (!GameSteps::OpenPopups().empty()) {
          game.Back();
          game.Advance(1);
        }
        EventPlay::EnterLevel(game);
        event.play();
        Match3GameplayStateManager::Instance->CompleteLevel();
        game.Step();
        const int points = game.Prefs().GetInt(event.scoreKey);
        EXPECT_GE(points, event.least);
        game.Prefs().Set("points before the kill", points);
        game.Step();
        game.Kill();
      });
      Play({.data = data}, [&](Game& game) {
        game.SetUtc(InMarch(dayBack));
        GameSteps::GoHome(game);
        game.Advance(1);
        EXPECT_EQ(game.Prefs().GetInt(event.scoreKey), game.Prefs().GetInt("points before the kill"));
      });
    }
}

TEST(Contests, LostGroupIsReplacedNextRoundButAWonOneWaits) {
  const struct {
    const char *event, *dataKey, *scoreKey;
    int day;
    void (*join)(), (*score)();
  } contests[] = {
      {kSpring, "SpringDataKey", "SpringScore", 5, [] { SpringSeasonController::instance->ActivateEvent(true); },
       [] { SpringScoreCollect::IncreaseScore(900); }},
      {kBlast, "BlastDataKey", "BlastScore", 2, [] { BlastFeverController::instance->ActivateEvent(true); },
       [] { BlastFeverScoreCollect::IncreaseScore(DropItemType::Bomb, 900); }},
      {kLeague, "StarLeagueDataKey", "StarLeagueScore", 4, [] { StarLeagueController::instance->ActivateKeyLeague(); },
       [] { StarLeagueScoreCollect::IncreaseScore(900); }}};
  for (const auto& contest : contests) {
    for (const int points : {2, 800}) {
      SCOPED_TRACE(Concat(contest.event, " ", points));
      Play({.data = SignedIn(Player().Level(60))}, [&](Game& game) {
        game.SetUtc(InMarch(contest.day));
        game.Step();
        contest.join();
        // These points were won in the round's last level, and the player hasn't been on the main screen since.
        game.Prefs().Set(contest.scoreKey, points);
        EventPlay::Arrive(game, contest.event, InMarch(contest.day + 7));
        contest.score();
        InGameEventsHandler::Instance->EventCollectCalled();
        EXPECT_EQ(game.Prefs().GetInt(contest.scoreKey), points == 2 ? 900 : points);
      });
    }
  }
}

TEST(Contests, WhoHasNeverScoredBeginsTheNextPeriodWithoutTheOldStandings) {
  const struct {
    const char *event, *popup, *screen;
    int day;
    void (*join)();
  } contests[] = {
      {kSpring, "SpringSeasonInfoPopUp", kSpringScreen, 5,
       [] { SpringSeasonController::instance->ActivateEvent(true); }},
      {kBlast, "BlastFeverInfoPopUp", kBlastScreen, 2, [] { BlastFeverController::instance->ActivateEvent(true); }},
      {kLeague, "StarLeagueInfoPopup", kLeagueScreen, 4, [] { StarLeagueController::instance->ActivateKeyLeague(); }}};
  for (const auto& contest : contests) {
    SCOPED_TRACE(contest.event);
    Play({.data = SignedIn(Player().Level(60))}, [&](Game& game) {
      game.SetUtc(InMarch(contest.day));
      game.Step();
      contest.join();
      EventPlay::Arrive(game, contest.event, InMarch(contest.day + 7));
      if (!game.IsPopupOpen(contest.popup)) game.Open(contest.popup);
      game.Advance(1);
      game.TapText("Start");
      game.UntilPopup(contest.screen);
      game.Advance(1);
      EXPECT_FALSE(game.Shows("The final standings!") || game.Shows("Finished"));
    });
  }
}

TEST(Contests, ClaimingAnOldPrizeStillOffersTheNextRound) {
  const DataFolder data = SignedIn(Player().Level(60));
  Play({.data = data}, [](Game& game) {
    game.SetUtc(InMarch(2));
    game.Step();
    BlastFeverController::instance->ActivateEvent(true);
    game.Prefs().Set("BlastScore", 900);
    game.SetUtc(InMarch(4));
    StarLeagueController::instance->ActivateKeyLeague();
    game.Prefs().Set("StarLeagueScore", 900);
    EventPlay::Arrive(game, kBlast, InMarch(9));
    for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
    game.Advance(1);
    LevelRoad::OpenDoor(game);
    game.Tap("BlastFeverLevelSidePanel/join");
    game.UntilPopup(kBlastScreen);
    game.Advance(1);
    game.Tap(Concat(kBlastScreen, "/claim"));
    EventPlay::CollectReward(game);
    game.Advance(1);
    EXPECT_TRUE(BlastFeverController::instance->IsFirstTimeOpen());
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kLeague, InMarch(11));
    game.Tap("leagueButton/face");
    game.Tap(Concat(kLeagueScreen, "/claim"));
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kLeague, InMarch(11, 15));
    game.Tap("leagueButton/face");
    game.UntilPopup("StarLeagueInfoPopup");
    EXPECT_TRUE(game.Shows("Start"));
  });
}

TEST(Contests, AfterTheEndAPrizeAloneKeepsTheButton) {
  const struct {
    const char *event, *button, *screen, *scoreKey;
    int lastDay;
    void (*join)();
    bool opensByItself;
  } contests[] = {{kLeague, "leagueButton/face", kLeagueScreen, "StarLeagueScore", 6,
                   [] { StarLeagueController::instance->ActivateKeyLeague(); }, false},
                  {kSpring, "springButton/face", kSpringScreen, "SpringScore", 6,
                   [] { SpringSeasonController::instance->ActivateEvent(true); }, true},
                  {kBlast, "blastButton/face", kBlastScreen, "BlastScore", 2,
                   [] { BlastFeverController::instance->ActivateEvent(true); }, true}};
  for (const auto& contest : contests) {
    for (const bool hasWon : {false, true}) {
      SCOPED_TRACE(Concat(contest.event, hasWon ? " won" : " lost"));
      const DataFolder data = SignedIn(Player().Level(60));
      Play({.data = data}, [&](Game& game) {
        EventPlay::Arrive(game, contest.event, InMarch(contest.lastDay));
        contest.join();
        game.Prefs().Set(contest.scoreKey, hasWon ? 900 : 2);
        game.Advance(1);
      });
      Play({.data = data}, [&](Game& game) {
        ComeBack(game, InMarch(contest.lastDay + 1));
        EXPECT_EQ(bool(Scenes::Find(contest.button)), hasWon);
        EXPECT_EQ(game.IsPopupOpen(contest.screen), hasWon && contest.opensByItself);
      });
    }
  }
}

TEST(Contests, UnconfirmedClockHoldsPrizesButWindowsCanClose) {
  Play({.data = SignedIn(Player().Level(63).Coins(0))}, [](Game& game) {
    EventPlay::Arrive(game, "DavazuzevIvezaEvent", InMarch(2));
    for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
    BlastFeverController::instance->ActivateEvent(true);
    StarLeagueController::instance->ActivateKeyLeague();
    RaceAndDuel::PaceRacers({9000, 9000, 9000, 9000});
    RaceAndDuel::PaceRival(150);
    for (const char* const key : {"BlastScore", "StarLeagueScore", "DavazuzevIvezaScore"}) game.Prefs().Set(key, 900);
    game.Prefs().Set("Level", 78);
    BlastFeverController::instance->UpdateEventUsers();
    EventPlay::SetClockByHand(game);

    for (const auto& [screen, event, day] :
         {std::tuple("DavazuzevIveza_PlayerAreaPopup", AllEvents::Lightning_Clash, 3),
          {"CarRacePlayAreaPopup", AllEvents::Car_Race, 3},
          {kBlastScreen, AllEvents::Blast_Fever, 7},
          {kLeagueScreen, AllEvents::Star_League, 7}}) {
      game.SetUtc(InMarch(day));
      game.Open(screen);
      game.Tap(Concat(screen, "/close"));
      game.Advance(1);
      EXPECT_FALSE(game.IsPopupOpen(screen)) << screen;
      EXPECT_TRUE(RewardClaimManger::IsClaimAvailable(event)) << screen;
      EXPECT_EQ(ContestCoins(game), 0) << screen;
      for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
      game.Advance(1);
    }
  });
}

TEST(Contests, ContestBegunByAFastClockIsNotWonEarly) {
  Play({.data = SignedIn(Player().Level(60))}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(16));
    CommonEventController& blast = *BlastFeverController::instance;
    StarLeagueController& league = *StarLeagueController::instance;
    blast.ActivateEvent(true);
    RaceAndDuel::PaceRacers({150, 150, 150, 150});
    game.Prefs().Set("BlastScore", 3);
    game.SetUtc(InMarch(18));
    league.ActivateKeyLeague();
    game.Prefs().Set("StarLeagueScore", 99);

    game.SetUtc(InMarch(2));
    game.Until("the server has told the time", PlausibleTime::IsConfirmed);
    blast.UpdateEventUsers();
    league.UpdateStarLeagueUsers();
    EXPECT_FALSE(blast.HasNewsFeedClaim() || league.HasNewsFeedClaim());
    CarRaceController::instance->UpdateCarRaceUsers();
    game.SetUtc(InMarch(2, 13));
    CarRaceController::instance->UpdateCarRaceUsers();
    EXPECT_EQ(CarRaceController::instance->GetFinishedUsersCount(), 4);
  });
}

TEST(Contests, AWindowThatWasPutAwayInOneRoundIsBuiltAnewInTheNext) {
  constexpr double kWeek = 7 * 24 * 3600;
  Play({.data = SignedIn(Player().Level(63))}, [](Game& game) {
    CheckEventActivateDeActivate::SetActivateFirstNextTime("CarRaceEvent");
    EventPlay::Arrive(game, "BlastFeverEvent", InMarch(1));
    for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
    RaceAndDuel::PaceRacers({9000, 9000, 9000, 9000});
    game.Open("CarRacePlayAreaPopup");
    game.Background(kWeek);
    game.Advance(2);
    EXPECT_EQ(game.Text("CarRacePlayAreaPopup/timer/time"), "Finished") << "that race is not the one which runs";
    PopupManager::Instance->FindOpen("CarRacePlayAreaPopup")->Close();
    game.Advance(1);
  });
}

TEST(Contests, OpenRankingShowsHowTheRivalsPlayedWhileThePhoneSlept) {
  const std::tuple<const char*, const char*, const char*, const char*, int> rankings[] = {
      {kBlast, kBlastScreen, "prizeCard/place", "BlastScore", 1},
      {kLeague, kLeagueScreen, "own/yourPlace", "StarLeagueScore", 4}};
  for (const auto& [event, screen, place, points, day] : rankings) {
    SCOPED_TRACE(event);
    Play({.data = SignedIn(Player().Level(63))}, [&](Game& game) {
      EventPlay::Arrive(game, event, InMarch(day));
      for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
      game.Advance(1);
      game.Open(screen);
      game.Prefs().Set(points, 7);
      PopupManager::Instance->OpenPopups().back()->Close();
      game.Advance(1);
      game.Open(screen);
      EXPECT_EQ(game.Text(place), "Your rank: 1");
      game.Background(3 * 3600);
      EXPECT_NE(game.Text(place), "Your rank: 1");
    });
  }
}

TEST(Contests, OpenRankingLeadsToTheNextRoundsStartAndGift) {
  const std::tuple<const char*, const char*, const char*, int> rankings[] = {
      {kBlast, kBlastScreen, "BlastFeverInfoPopUp", 1}, {kLeague, kLeagueScreen, "StarLeagueInfoPopup", 4}};
  for (const auto& [event, screen, start, day] : rankings) {
    SCOPED_TRACE(event);
    Play({.data = SignedIn(Player().Level(63))}, [&](Game& game) {
      EventPlay::Arrive(game, event, InMarch(day));
      for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
      game.Advance(1);
      game.Open(screen);
      game.Background(7.0 * 24 * 3600);
      game.UntilPopup(start);
      game.Advance(1);
      const int minutes = MinutesOfLives();
      game.TapText("Start");
      game.UntilPopup(screen);
      game.Advance(1);
      EXPECT_GT(MinutesOfLives(), minutes);
      EXPECT_FALSE(game.Shows("Finished"));
    });
  }
}

TEST(Contests, ServedPrizesArePaidAndReported) {
  Play({.data = SignedIn(Player().Level(60))}, [](Game& game) {
    game.Web().ServeText(Strings::Replace(EventFileManager::ServerUrl(), "{0}/{1}", "a/AllEventRewardFile"), R"([
      {"SheetName": "SpringSeason", "Data": [{"Rank": 1, "RewardType": "Coin", "RewardAmount": 11}]},
      {"SheetName": "LikeFever", "Data": [{"Rank": 1, "RewardType": "Coin", "RewardAmount": 220}]},
      {"SheetName": "KeyLeague", "Data": [{"Rank": 1, "RewardType": "Coin", "RewardAmount": 3300},
                                          {"Rank": 9, "RewardType": "Coin", "RewardAmount": 1}]}])");
    ComeBack(game, InMarch(2));
    game.Until("the sheets", [] { return ABTestingEventsManager::instance->Isloaded; }, 600);
    SpringSeasonController::instance->ActivateEvent(true);
    BlastFeverController::instance->ActivateEvent(true);
    StarLeagueController& league = *StarLeagueController::instance;
    league.ActivateKeyLeague();
    EXPECT_EQ(league.GetIndexOfKeyLeagueUser(league.keyLeagueUsersClass->eventGrpUsers[7].UserID), 7);
    for (const char* const key : {"SpringScore", "BlastScore", "StarLeagueScore"}) game.Prefs().Set(key, 900);
    game.SetUtc(InMarch(7));
    SpringSeasonController::instance->UpdateEventUsers();
    BlastFeverController::instance->UpdateEventUsers();

    for (const auto& [screen, report, prize] : {std::tuple(kSpringScreen, "Spring Season", 11),
                                                {kBlastScreen, "Like Fever", 220},
                                                {kLeagueScreen, "Key League", 3300}}) {
      game.Prefs().Set(DBKeys::CoinStorage, 0);
      game.Open(screen);
      game.Tap(Concat(screen, "/claim"));
      EventPlay::CollectReward(game);
      EXPECT_EQ(ContestCoins(game), prize);
      EXPECT_THAT(EventPlay::Reported(game, report, "Target"), testing::ElementsAre("Target_1")) << report;
      EXPECT_THAT(EventPlay::Reported(game, report, "Event_Complete"), testing::ElementsAre("1")) << report;
    }
    EXPECT_EQ(league.RewardOf(2)->items.front().amount, 250);
  });
}

TEST(StarLeague, ClosingTheStartPopupOfflineKeepsTheGroup) {
  Play({.data = SignedIn(Player().Level(48))}, [](Game& game) {
    EventPlay::Arrive(game, kLeague, InMarch(4));
    StarLeagueController::instance->ActivateKeyLeague();
    game.Prefs().Set("StarLeagueScore", 3);
    game.Tap("leagueButton/face");
    game.UntilPopup("StarLeagueInfoPopup");
    game.SetOnline(false);
    game.Tap("StarLeagueInfoPopup/start");
    game.Advance(0.5);
    EXPECT_FALSE(game.IsPopupOpen(kLeagueScreen));
    game.Back();
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("StarLeagueInfoPopup"));
    EXPECT_TRUE(game.Prefs().Has("StarLeagueDataKey"));
    EXPECT_EQ(game.Prefs().GetInt("StarLeagueScore"), 3);
  });
}

}  // namespace
