#include "game/startup/home/PopUpAutoOpenManager.h"
#include "tests/driver/RaceAndDuel.h"

#include <gmock/gmock.h>

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Text.h"
#include "engine/web/FakeWeb.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/contests/race/CarRaceEventStartCheck.h"
#include "game/liveops/contests/race/CarRaceLevelSidePanel.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/feed/NewsFeedEventBtnState.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/eventdata/EventFileManager.h"
#include "game/liveops/panel/EventPanel.h"
#include "game/ports/EventScreensPort.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Play.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/services/accounts/SharedCloud.h"

namespace {

constexpr char kRaceEvent[] = "CarRaceEvent";
constexpr char kRaceScreen[] = "CarRacePlayAreaPopup";
constexpr char kDuelEvent[] = "DavazuzevIvezaEvent";
constexpr char kDuelScreen[] = "DavazuzevIveza_PlayerAreaPopup";
constexpr char kDuelButton[] = "DavazuzevIveza_PlayerAreaPopup/play";

constexpr int kDuelPrice = DavazuzevIvezaController::kPrice;

int RacersCoins(Game& game) { return game.Prefs().GetInt(DBKeys::CoinStorage); }

void PassMinutes(Game& game, double minutes) { game.SetUtc(GameUtilities::Now().AddMinutes(minutes)); }

void CloseAllPopups(Game& game) {
  for (game.Advance(1); PopupManager::Instance->IsAnyPopupOpen(); game.Advance(1)) {
    for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
  }
}

TEST(LightningClash, IsFreeOnceCountsLevelsPaysOnceAndIsFreeAgainNextWeek) {
  const DataFolder data = Player().Level(63).Coins(0);
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kDuelEvent, InMarch(2));
    game.Prefs().Set("DavazuzevIvezaScore", 40);
    game.Tap("duelButton/face");
    game.UntilShows("Free!");
    EXPECT_TRUE(game.Shows("30m 00s")) << "so long he has to stay";
    game.Tap(kDuelButton);
    game.TapAt(game.PointOf(kDuelButton));
    game.Advance(2);
    EXPECT_TRUE(game.Shows("29m 5"));
    RaceAndDuel::PaceRival(700);
    game.Tap(kDuelButton);
    game.UntilPopup("LevelEnterPopup");
    game.Tap("LevelEnterPopup/play");
    game.UntilPopup("DavazuzevIveza_GamePlayStartPanel", 40);
    EXPECT_EQ(Clock::Scale(), 0);
    game.Back();
    game.Back();
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(Clock::Scale(), 1);
    EventPlay::WinAndGoHome(game);
    EventPlay::WinLevel(game);
    EventPlay::EnterLevel(game);
    LevelRoad::Win(game);
    game.Advance(2);
    EXPECT_EQ(game.Text("DavazuzevIvezaLevelSidePanel/own/score"), "3");
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kDuelEvent, InMarch(3));
    CloseAllPopups(game);
    game.Prefs().Set(DBKeys::CoinStorage, 249);
    EXPECT_TRUE(Scenes::Find("duelButton/mark"));
    game.Tap("duelButton/face");
    game.UntilShows("WIN");
    game.TapText("Claim");
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kDuelEvent, InMarch(3, 15));
    CloseAllPopups(game);
    EXPECT_EQ(RacersCoins(game), 499);
    // As on a further device of the player, which knows only from the notes in the cloud save that the free duel was
    // used.
    SPrefs::DeleteKey(DBKeys::IsActivateOnceKey);
    game.Prefs().Set(DBKeys::CoinStorage, kDuelPrice - 1);
    game.Tap("duelButton/face");
    game.Tap(kDuelButton);
    EXPECT_EQ(game.Text(Concat(kDuelScreen, "/price")), KovrinExtensionsMethods::ToFormat(kDuelPrice));
    game.UntilShows("You don't have enough coins!");
    game.Prefs().Set(DBKeys::CoinStorage, kDuelPrice);
    game.Tap(kDuelButton);
    EXPECT_EQ(RacersCoins(game), 0);
    EXPECT_TRUE(Payouts::IsPaid("DuelPrice")) << "of two devices that pay for it at once one gets it back";

    // The duel ends while its screen is open.
    game.Advance(2);
    game.Prefs().Set("DavazuzevIvezaScore", 51);
    PassMinutes(game, 30);
    game.UntilShows("WIN");
    game.Back();
    EventPlay::CollectReward(game);
    EXPECT_EQ(RacersCoins(game), 1000);
    EXPECT_FALSE(game.IsPopupOpen(kDuelScreen) || Scenes::Find("duelButton/mark"));
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kDuelEvent, InMarch(9));
    CloseAllPopups(game);
    game.Tap("duelButton/face");
    game.UntilShows("Free!");
  });
}

TEST(LightningClash, OneThatHisOtherDeviceHasBegunIsNotPaidForAgain) {
  Play({.data = Player().Level(63).Coins(5000)}, [](Game& game) {
    EventPlay::Arrive(game, kDuelEvent, InMarch(2));
    DavazuzevIvezaController& duel = *DavazuzevIvezaController::instance;
    duel.ActivateDavazuzevIveza();
    duel.SaveDataKey();
    const std::string begun = game.Prefs().GetText(DBKeys::DavazuzevIvezaDataKey);
    Preferences::Delete(DBKeys::DavazuzevIvezaDataKey);
    game.Open(kDuelScreen);
    EXPECT_EQ(game.Text(Concat(kDuelScreen, "/price")), KovrinExtensionsMethods::ToFormat(kDuelPrice));
    game.Prefs().Set(DBKeys::DavazuzevIvezaDataKey, begun);
    game.Tap(kDuelButton);
    game.Advance(1);
    EXPECT_EQ(RacersCoins(game), 5000);
    EXPECT_FALSE(game.Find(Concat(kDuelScreen, "/price")));
  });
}

TEST(LightningClash, TheRivalStopsAtTheEndAndATieLoses) {
  Play({.data = Player().Level(63)}, [](Game& game) {
    using enum DavazuzevIvezaController::EventState;
    EventPlay::Arrive(game, kDuelEvent, InMarch(2));
    DavazuzevIvezaController& duel = *DavazuzevIvezaController::instance;
    const struct {
      int levelTime, minutes, points, rivals;
      DavazuzevIvezaController::EventState state;
    } cases[] = {{60, 10, 0, 10, Running}, {150, 300, 13, 12, Win}, {150, 31, 12, 12, Loss},
                 {20, 31, 51, 50, Win},    {60, -5, 0, 0, Running}, {9999, 31, 0, 0, Loss}};
    for (const auto& row : cases) {
      duel.ClearDataKey();
      RaceAndDuel::PaceRival(row.levelTime);
      game.Prefs().Set("DavazuzevIvezaScore", row.points);
      PassMinutes(game, row.minutes + 0.01);
      EXPECT_EQ(duel.UpdateScore(), row.state) << row.levelTime << " " << row.minutes;
      EXPECT_EQ(duel.OppponentScore, row.rivals);
      EXPECT_EQ(EventScreensPort::Get().IsDuelRunning(), row.state == Running);
    }
    game.Get<EventPanel>()->DavazuzevIveza();
    game.UntilShows("LOSS");
    game.TapText("Continue");
    game.Advance(1);
    EXPECT_EQ(duel.UpdateScore(), NotActivate);
    PassMinutes(game, -20);
    EXPECT_LT(duel.TimeLeft(), TimeSpan::Zero()) << "the button would count it down";

    duel.davazuzevIvezaUsersClass->CurrentUser.UserID = "another";
    duel.SaveDataKey();
    EXPECT_FALSE(duel.HasDataKey());
    EXPECT_TRUE(game.Prefs().Has("DavazuzevIvezaDataKey"));
  });
}

TEST(LightningClash, WhileItsEventRunsLevelsCountUntilTheResultIsSeen) {
  Play({.data = Player().Level(63)}, [](Game& game) {
    EventPlay::Arrive(game, kDuelEvent, InMarch(2));
    RaceAndDuel::PaceRival(1700);
    EventPlay::CountWin();
    PassMinutes(game, 31);
    EventPlay::CountWin();
    EXPECT_EQ(DavazuzevIvezaController::instance->UpdateScore(), DavazuzevIvezaController::EventState::Win);
  });
}

TEST(LightningClash, IsPlayedToItsEndPastTheEventsLastMidnightAndItsPrizeWaits) {
  const DataFolder data = Player().Level(63).Coins(0);
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kDuelEvent, InMarch(3, 23, 45));
    RaceAndDuel::PaceRival(1700);
    EventPlay::CountWin();
    CloseAllPopups(game);
    game.Advance(2);
    EXPECT_THAT(Scenes::Find("duelButton/face/left/time")->Get<Text>()->Shown(), testing::StartsWith("29m "))
        << "the duel's, not the event's";
    game.Tap("duelButton/face");
    game.UntilPopup(kDuelScreen);
    game.SetUtc(InMarch(4, 0, 5));
    game.Advance(3);
    EXPECT_FALSE(game.Shows("Finished"));
    CloseAllPopups(game);
    EXPECT_THAT(Scenes::Find("duelButton/face/left/time")->Get<Text>()->Shown(),
                testing::MatchesRegex("(10|09)m [0-9]+s"));
    EventPlay::CountWin();
    PassMinutes(game, 30);
    EventPlay::CountWin();
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(5));
    CloseAllPopups(game);
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    game.Tap("duelButton/face");
    game.UntilShows("WIN");
    EXPECT_EQ(DavazuzevIvezaController::instance->CurrentScore, 2);
    game.TapText("Claim");
    EventPlay::CollectReward(game);
    EXPECT_EQ(RacersCoins(game), 250);
    EXPECT_FALSE(Scenes::Find("duelButton/face"));
  });
}

TEST(LightningClash, OpensOnceShowsAfterALossAndPaysThroughTheInbox) {
  const DataFolder data = SignedIn(Player().Level(64));
  Play({.data = data}, [](Game& game) {
    game.Prefs().Set("DavazuzevIvezaDataKey", std::string("{broken"));
    EventPlay::Arrive(game, kDuelEvent, InMarch(2));
    game.Advance(2);
    EXPECT_FALSE(game.IsPopupOpen(kDuelScreen)) << "there is none yet";
    EXPECT_FALSE(game.Prefs().Has("DavazuzevIvezaDataKey"));
    CloseAllPopups(game);

    RaceAndDuel::PaceRival(9999);
    EventPlay::EnterLevel(game);
    LevelRoad::RunOutOfMoves(game);
    for (game.Advance(1); game.IsPopupOpen("OutOfMovePopUp"); game.Advance(2)) game.Tap("OutOfMovePopUp/close");
    game.UntilPopup("LevelEnterPopup");
    game.Advance(1);
    EXPECT_EQ(game.Text("DavazuzevIvezaLevelSidePanel/own/score"), "0");
  });
  Play({.data = data, .after = 60}, [](Game& game) {
    EventPlay::Arrive(game, kDuelEvent, InMarch(2));
    game.UntilPopup(kDuelScreen);
    CloseAllPopups(game);
    PopUpAutoOpenManager::Instance->CheckAuto();
    game.Advance(2);
    EXPECT_FALSE(game.IsPopupOpen(kDuelScreen));
    CloseAllPopups(game);

    game.Prefs().Set("DavazuzevIvezaScore", 1);
    PassMinutes(game, 30);
    game.Until("the mark", [&] { return Scenes::Find("duelButton/mark") != nullptr; });
    EXPECT_TRUE(Scenes::Find("duelButton")->Get<NewsFeedEventBtnState>()->HasClaimAvailable());
    EventPlay::FindInInbox(game, "You won your duel!");
  });
}

TEST(LightningClash, StoresItsStateAndReportsEachDuel) {
  Play({.data = Player().Level(63)}, [](Game& game) {
    using namespace LightningStaticClass;
    const std::string pair = ConvertToJson(MatchMaking{5, "me", 63, "you", 61});
    EXPECT_EQ(GetMatchMaking_FromJson(pair).value().Opponent_StartLevel, 61);
    EXPECT_FALSE(GetMatchMaking_FromJson("{broken"));

    EventPlay::Arrive(game, kDuelEvent, InMarch(2));
    EXPECT_FALSE(IsOpenOnceInLevelScene());
    SetIsOpenOnceInLevelScene(true);
    DeleteIsOpenOnceInLevelScene();
    EXPECT_TRUE(IsOpenOnceInLevelScene()) << "its date stays";

    DavazuzevIvezaController& duel = *DavazuzevIvezaController::instance;
    RaceAndDuel::PaceRival(150);
    game.Prefs().Set("DavazuzevIvezaScore", 13);
    PassMinutes(game, 31);
    EXPECT_TRUE(duel.HasNewsFeedClaim());
    EXPECT_EQ(duel.GetOpponentUser()->DavazuzevIvezaScore, 12);
    duel.OnClaimed();
    EXPECT_FALSE(duel.HasNewsFeedClaim());

    duel.ClearDataKey();
    RaceAndDuel::PaceRival(150);
    PassMinutes(game, 31);
    game.Open(kDuelScreen);
    game.UntilShows("You lost the duel!");
    game.Back();
    EXPECT_EQ(EventPlay::Reported(game, "Multiplayer", "Target"), std::vector<std::string>{"Target_2"});

    game.SetUtc(InMarch(9));
    EXPECT_FALSE(IsOpenOnceInLevelScene());
  });
}

TEST(CarRace, OpensByItselfMovesWithALevelPaysTheSecondPlaceOnceAndBeginsAfresh) {
  const DataFolder data = Player().Level(42);
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kRaceEvent, InMarch(1));
    game.Tap("CarRaceInfoPopup/start");
    game.UntilPopup(kRaceScreen);
    RaceAndDuel::PaceRacers({150, 9000, 9000, 9000});
    game.Tap(Concat(kRaceScreen, "/close"));
    EventPlay::WinLevel(game);
    LevelRoad::OpenDoor(game);
    game.Advance(1);
    EXPECT_EQ(game.Text("CarRaceLevelSidePanel/row0/score"), "1/15");
    EXPECT_EQ(game.Text("CarRaceLevelSidePanel/row4/score"), "0/15");

    CarRaceController& race = *CarRaceController::instance;
    const DateTime start = DateTime::FromTicks(race.carRaceUsersClass->StartDate);
    for (const int seconds : {2249, 2251}) {
      game.SetUtc(start.AddSeconds(seconds));
      race.UpdateCarRaceUsers();
      EXPECT_EQ(race.GetFinishedUsersCount(), seconds > 2250);
    }
    PassMinutes(game, 1);
    game.Prefs().Set("Level", 57);
    race.UpdateCarRaceUsers();
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kRaceEvent, InMarch(2));
    game.UntilPopup(kRaceScreen);
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    game.Tap(Concat(kRaceScreen, "/lane3/prize"));
    game.UntilShows("150");
    game.Back();
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kRaceEvent, InMarch(2, 18));
    CloseAllPopups(game);
    EXPECT_TRUE(CarRaceController::IsWinToday());
    EXPECT_FALSE(game.Find("raceButton/mark"));
    game.Tap("raceButton/face");
    game.UntilShows("Claimed");
    game.Tap(Concat(kRaceScreen, "/close"));
    game.Advance(1);
    EXPECT_EQ(RacersCoins(game), 150);
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kRaceEvent, InMarch(8));
    game.Tap("CarRaceInfoPopup/close");
    game.Prefs().Set("Level", 58);
    CarRaceController& race = *CarRaceController::instance;
    race.UpdateCarRaceUsers();
    EXPECT_EQ(race.carRaceUsersClass->Player()->Gain(), 1);

    race.ClearDataKey();
    LevelRoad::OpenDoor(game);
    game.Tap("CarRaceLevelSidePanel/join");
    game.UntilPopup(kRaceScreen);
    game.Advance(1);
    EXPECT_EQ(game.Text(Concat(kRaceScreen, "/lane3/score")), "0");
    EXPECT_FALSE(game.IsPopupOpen("LevelEnterPopup"));
  });
}

TEST(CarRace, RacersStandByFinishThenByLevelsThenThePlayerFirst) {
  const auto racer = [](const char* id, int levels, int64_t finish) {
    CarRaceUser user;
    user.UserID = id;
    user.ReachScore = levels;
    user.FinishedDate = finish;
    return user;
  };
  CarRaceUsersClass race;
  race.eventGrpUsers = {racer("player", 15, 9), racer("tie", 15, 9), racer("ahead", 16, 9), racer("first", 15, 8),
                        racer("last", 14, 0)};
  std::string order;
  for (const CarRaceUser& user : race.Sorted()) order += user.UserID + " ";
  EXPECT_EQ(order, "first ahead player tie last ");
}

TEST(CarRace, BehindThreeBotsThereIsNoClaimAndTheRaceIsOfferedAgain) {
  Play({.data = Player().Level(42)}, [](Game& game) {
    EventPlay::Arrive(game, kRaceEvent, InMarch(1));
    game.Tap("CarRaceInfoPopup/close");
    EXPECT_TRUE(game.Prefs().Has("CarRaceDataKey"));
    RaceAndDuel::PaceRacers({150, 150, 150, 9000});
    PassMinutes(game, 38);
    CarRaceController::instance->UpdateCarRaceUsers();
    PassMinutes(game, 0.1);
    game.Prefs().Set("Level", 57);
    game.Tap("raceButton/face");
    game.UntilPopup(kRaceScreen);
    game.Advance(2);
    EXPECT_FALSE(game.Shows("Claim") || RewardClaimManger::IsClaimAvailable(AllEvents::Car_Race));
    game.Tap(Concat(kRaceScreen, "/close"));
    EXPECT_FALSE(game.Prefs().Has("CarRaceDataKey"));
    EXPECT_TRUE(CarRaceEventStartCheck::instance->IsCarRaceReadyToStart());
  });
}

TEST(CarRace, OpenWindowShowsWhoArrivedWhileThePhoneSlept) {
  Play({.data = Player().Level(42)}, [](Game& game) {
    EventPlay::Arrive(game, kRaceEvent, InMarch(1));
    CloseAllPopups(game);
    RaceAndDuel::PaceRacers({150, 150, 150, 150});
    game.Open(kRaceScreen);
    game.Advance(2);
    game.Background(60 * 60);
    game.Advance(1);
    EXPECT_EQ(game.Text(Concat(kRaceScreen, "/lane1/score")), "15");
    EXPECT_EQ(game.Text(Concat(kRaceScreen, "/lane3/score")), "0");
  });
}

TEST(CarRace, LastLevelWinsDespiteAKillAndTheEventsEnd) {
  const DataFolder data = Player().Level(42);
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, kRaceEvent, InMarch(3, 23, 50));
    CloseAllPopups(game);
    RaceAndDuel::PaceRacers({9000, 9000, 9000, 9000});
    CarRaceController& race = *CarRaceController::instance;
    race.carRaceUsersClass->Player()->startScore = 42 - 14;
    race.SaveDataKey();
    EventPlay::EnterLevel(game);
    Match3GameplayStateManager::Instance->CompleteLevel();
    game.Step();
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    game.SetUtc(InMarch(4, 8));
    GameSteps::GoHome(game);
    game.Advance(3);
    EXPECT_TRUE(CarRaceController::instance->CheckIsClaimedReward());
  });
}

TEST(CarRace, AnOldRaceGoesOnMayBeWonAndGivesWayOnceItIsClosed) {
  Play({.data = Player().Level(42).Coins(0)}, [](Game& game) {
    EventPlay::Arrive(game, kRaceEvent, InMarch(1));
    CloseAllPopups(game);
    RaceAndDuel::PaceRacers({2000, 2000, 2000, 2000});
    CarRaceController& race = *CarRaceController::instance;
    const auto reopen = [&](int level) {
      game.Prefs().Set("Level", level);
      EventPlay::Arrive(game, kRaceEvent, InMarch(8));
      CloseAllPopups(game);
      game.Open(kRaceScreen);
      game.UntilShows("The final standings!");
    };
    reopen(56);
    // Rivals drive for 8 hours at most. If they need more than 1,920 seconds for a level, they never reach the finish.
    EXPECT_EQ(race.GetFinishedUsersCount(), 0);
    EXPECT_EQ(race.carRaceUsersClass->eventGrpUsers[1].Gain(), 14);
    EXPECT_EQ(game.Text(Concat(kRaceScreen, "/lane3/score")), "14");
    EventPlay::CountWin();
    CloseAllPopups(game);
    reopen(57);
    game.TapText("Claim");
    EventPlay::CollectReward(game);
    EXPECT_EQ(RacersCoins(game), 300);
    game.Tap(Concat(kRaceScreen, "/close"));
    EXPECT_FALSE(race.LoadData());
  });
}

TEST(CarRace, IsDrivenToItsEndThoughTheNextRoundBegins) {
  Play({.data = Player().Level(42).Coins(0), .realEvents = true}, [](Game& game) {
    EventPlay::Arrive(game, kRaceEvent, InMarch(6, 23, 30));
    game.Tap("CarRaceInfoPopup/start");
    game.UntilPopup(kRaceScreen);
    RaceAndDuel::PaceRacers({300, 300, 300, 300});
    CloseAllPopups(game);
    const auto look = [&](int level) {
      game.Prefs().Set("Level", level);
      EventPlay::Arrive(game, kRaceEvent, InMarch(7, 0, level == 57 ? 20 : 5));
      EXPECT_FALSE(game.IsPopupOpen("CarRaceInfoPopup")) << "he is still racing";
      if (game.IsPopupOpen(kRaceScreen)) return;
      CloseAllPopups(game);
      game.Tap("raceButton/face");
      game.UntilPopup(kRaceScreen);
    };
    look(52);
    game.UntilShows("Beat 15 levels before the others to win great rewards!");
    EXPECT_FALSE(game.Shows("Finished"));
    game.Tap(Concat(kRaceScreen, "/close"));
    game.Advance(1);
    look(57);
    game.TapText("Claim");
    EventPlay::CollectReward(game);
    EXPECT_EQ(RacersCoins(game), 300);
    game.Tap(Concat(kRaceScreen, "/close"));
    game.Advance(1);
    EXPECT_TRUE(CarRaceEventStartCheck::instance->IsCarRaceReadyToStart()) << "the next race is waiting";
  });
}

TEST(CarRace, InvitationLeadsToANewRaceUnlessTheOldOneGoesOn) {
  enum Answer { Plays, Closes, IsKilled, WaitsForRivals };
  // The rivals' seconds for a level.
  constexpr int kArrives = 300;
  constexpr int kNeverArrives = 2000;
  struct Case {
    const char* what;
    int rivals;
    int wins;
    Answer answer;
    int winsAfterwards;
  };
  for (const auto& [what, rivals, wins, answer, winsAfterwards] :
       {Case{"play", kArrives, 3, Plays, 0}, Case{"close", kArrives, 3, Closes, 0},
        Case{"the game is killed", kArrives, 3, IsKilled, 0},
        Case{"rivals arrive during the invitation", kNeverArrives, 3, WaitsForRivals, 0},
        Case{"the prize is claimed", kNeverArrives, 15, Plays, 0},
        Case{"the race isn't finished", kNeverArrives, 3, Plays, 3}}) {
    SCOPED_TRACE(what);
    const DataFolder data = Player().Level(42);
    Play({.data = data}, [&, rivals = rivals, wins = wins](Game& game) {
      EventPlay::Arrive(game, kRaceEvent, InMarch(3));
      CloseAllPopups(game);
      RaceAndDuel::PaceRacers({rivals, rivals, rivals, rivals});
      game.Prefs().Set("Level", 42 + wins);
      CarRaceController::instance->UpdateCarRaceUsers();
      CarRaceController::instance->TakePrize();
    });
    const auto arrive = [](Game& game) { EventPlay::Arrive(game, kRaceEvent, InMarch(8)); };
    if (answer == IsKilled) {
      Play({.data = data}, [&](Game& game) {
        arrive(game);
        game.UntilPopup("CarRaceInfoPopup");
        game.Kill();
      });
    }
    Play({.data = data}, [&, answer = answer, winsAfterwards = winsAfterwards](Game& game) {
      arrive(game);
      game.UntilPopup("CarRaceInfoPopup");
      if (answer == WaitsForRivals) RaceAndDuel::PaceRacers({kArrives, kArrives, kArrives, kArrives});
      game.Tap(answer == Closes ? "CarRaceInfoPopup/close" : "CarRaceInfoPopup/start");
      if (answer != Closes) game.UntilPopup(kRaceScreen);
      game.Advance(1);
      CarRaceController& race = *CarRaceController::instance;
      ASSERT_TRUE(race.LoadData());
      EXPECT_EQ(race.IsTodaysData(), winsAfterwards == 0);
      EXPECT_EQ(race.carRaceUsersClass->Player()->Gain(), winsAfterwards);
    });
  }
}

// In the old version, rivals drove only while the player was playing.
TEST(CarRace, RaceFromAnOldVersionRestartsWithThePlayersLevels) {
  for (const auto& [level, rivalsLevels] : {std::pair(51, 12), {57, 12}, {51, 15}}) {
    Play({.data = Player().Level(42)}, [level = level, rivalsLevels = rivalsLevels](Game& game) {
      EventPlay::Arrive(game, kRaceEvent, InMarch(2));
      CloseAllPopups(game);
      CarRaceController& race = *CarRaceController::instance;
      RaceAndDuel::PaceRacers({300, 300, 300, 300});
      game.Prefs().Set("Level", level);
      race.UpdateCarRaceUsers();
      CarRaceUsersClass& stored = *race.carRaceUsersClass;
      stored.StartDate = InMarch(1).Ticks();
      for (CarRaceUser& racer : stored.eventGrpUsers) {
        if (racer.IsPlayer()) continue;
        racer.ReachScore = rivalsLevels;
        racer.FinishedDate = racer.IsAtFinish() ? InMarch(1, 20).Ticks() : 0;
      }
      game.Prefs().Set("CarRaceDataKey",
                       Strings::Replace(Json::Write(stored), "{\"StartDate\"", "{\"SecondsADay\":1800,\"StartDate\""));
      for (int look = 0; look < 2; ++look) {
        race.UpdateCarRaceUsers();
        game.SetUtc(InMarch(2, 12, 4));
      }
      EXPECT_EQ(race.carRaceUsersClass->Player()->Gain(), level - 42);
      EXPECT_EQ(race.CheckIsClaimedReward(), level == 57);
      const bool isDecided = level == 57 || rivalsLevels == 15;
      EXPECT_EQ(race.IsEventFinished(), isDecided);
      if (!isDecided) EXPECT_LE(race.carRaceUsersClass->eventGrpUsers[1].Gain(), 2);
    });
  }
}

TEST(CarRace, TheSidePanelSlidesAwayAndNotedReportsLastAWeek) {
  Play({.data = Player().Level(42)}, [](Game& game) {
    EventPlay::Arrive(game, kRaceEvent, InMarch(2));
    CloseAllPopups(game);
    game.Prefs().Set("CarRaceStartKey", "03/01/2027 09:00:00");
    game.Prefs().Set("CarRaceCompleteKey", "02/26/2027 09:00:00");
    EXPECT_TRUE(CarRaceController::IsStartEntryAlreadyAdded());
    EXPECT_FALSE(CarRaceController::IsCompleteEntryAlreadyAdded());

    LevelRoad::OpenDoor(game);
    game.Advance(1);
    const GameObject& join = *game.Find("CarRaceLevelSidePanel/join");
    const float inSight = join.Position().x;
    game.Get<CarRaceLevelSidePanel>()->CloseCarRaceLevelPanel();
    game.Advance(0.5);
    EXPECT_GT(join.Position().x, inSight);
  });
}

TEST(CarRace, ServedRewardsArePaidBesideTheLevelAndByTheTrophy) {
  Play({.data = Player().Level(42)}, [](Game& game) {
    game.Web().ServeText(Strings::Replace(EventFileManager::ServerUrl(), "{0}/{1}", "a/AllEventRewardFile"), R"([
      {"SheetName": "CarRace", "Data": [{"Rank": 1, "RewardType": "Coin", "RewardAmount": 777}]},
      {"SheetName": "DavazuzevIveza", "Data": [{"Rank": 1, "RewardType": "Coin", "RewardAmount": 1234}]}])");
    EventPlay::Arrive(game, kRaceEvent, InMarch(1));
    game.Until("the sheets", [] { return ABTestingEventsManager::instance->Isloaded; }, 600);
    CloseAllPopups(game);
    EXPECT_EQ(DavazuzevIvezaController::instance->RewardsOf(false).at(0).amount, 1234);
    EXPECT_EQ(CarRaceController::instance->RewardOf(2)->RewardsList.at(0).amount, 150);
    game.Prefs().Set(DBKeys::CoinStorage, 0);

    RaceAndDuel::PaceRacers({9000, 9000, 9000, 9000});
    game.Prefs().Set("Level", 57);
    LevelRoad::OpenDoor(game);
    game.UntilShows("First place!");
    game.Tap("CarRaceLevelSidePanel/join");
    EventPlay::CollectReward(game);
    EXPECT_EQ(RacersCoins(game), 777);
    EXPECT_EQ(game.Text("CarRaceLevelSidePanel/join"), "Play");
    CloseAllPopups(game);

    CarRaceController::instance->ClearDataKey();
    RaceAndDuel::PaceRacers({9000, 9000, 9000, 9000});
    game.Prefs().Set("Level", 72);
    game.Get<EventPanel>()->CarRace();
    game.Tap(Concat(kRaceScreen, "/cup"));
    game.Tap("CarRaceClaimPopup/take");
    game.Back();
    EventPlay::CollectReward(game);
    game.UntilShows("Claimed");
    EXPECT_EQ(RacersCoins(game), 2 * 777);
    game.Tap(Concat(kRaceScreen, "/cup"));
    game.UntilShows("First place will get these rewards!");
  });
}

}  // namespace
