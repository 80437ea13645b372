#include <gmock/gmock.h>

#include "engine/device/System.h"
#include "engine/inject/Container.h"
#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"
#include "engine/ui/Text.h"
#include "engine/web/FakeWeb.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/eventdata/ABTestingEventsManager.h"
#include "game/liveops/framework/eventdata/EventFileManager.h"
#include "game/liveops/lava/FrozenQuestController.h"
#include "game/liveops/lava/FrozenQuestEventTimer.h"
#include "game/liveops/lava/FrozenQuestInfoPopUp.h"
#include "game/liveops/lava/FrozenQuestMainPopUp.h"
#include "game/liveops/lava/FrozenQuestMainPopUpAnimations.h"
#include "game/liveops/lava/FrozenQuestMatchmakingPopUp.h"
#include "game/liveops/lava/FrozenQuestPlayerUI.h"
#include "game/liveops/panel/EventPanel.h"
#include "game/liveops/shelf/CreatePlayerPoses.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/shell/turns/Turns.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tests/screens/LavaRoad.h"

namespace {

using namespace LavaRoad;
using enum FrozenQuestEventState;

FrozenQuestEventState LavaState() { return Quest().frozenQuestEventState; }
int LavaStreak() { return FrozenQuestEvent::Record().currentLevelStreak; }
int LavaCoins(Game& game) { return game.Prefs().GetInt(DBKeys::CoinStorage); }
Player LavaPlayer() { return SignedIn(Player().Level(42).Coins(0)); }

void CountLavaWins(int wins) {
  for (int i = 0; i < wins; ++i) EventPlay::CountWin();
}

TEST(LavaQuest, ItsCardAmongTheInboxsNewsLeadsToIt) {
  Play({.data = LavaPlayer()}, [](Game& game) {
    OpenCycle(game);
    game.Tap("inboxButton");
    game.Advance(1);
    game.Tap("newsTab");
    game.UntilShows("Let's find other players!");
    game.Advance(0.5);
    EXPECT_TRUE(Scenes::Find("go Lava_Quest")) << "beside its line";
    game.Tap("view");
    game.UntilPopup("FrozenQuestInfoPopUp");
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("NewsFeedPopUp"));
  });
}

TEST(LavaQuest, IsJoinedClimbedAndPaysOnceWhateverIsKilled) {
  const DataFolder data = LavaPlayer();
  Play({.data = data}, [](Game& game) {
    OpenCycle(game);
    game.Tap("lavaButton/face");
    game.UntilShows("10,000");
    game.Tap("FrozenQuestInfoPopUp/start");
    game.UntilShows("100/100");
    game.Back();
    game.Advance(1.5);
    game.Tap("FrozenQuestMatchmakingPopUp/continue");
    for (const char* const words : {"one stone further", "you're out", "last stone"}) {
      game.UntilShows(words);
      game.Back();
      game.Advance(0.5);
      game.Tap("FrozenQuestMainPopUp/shade");
    }
    game.Advance(1);
    EXPECT_EQ(game.Text("FrozenQuestMainPopUp/message"), "Win 7 levels to complete the challenge!");
    EXPECT_EQ(game.Text("FrozenQuestMainPopUp/timer/time"), "23h 59m");
    game.Back();
    LeaveTenAtTheTop();

    EventPlay::EnterLevel(game);
    LevelRoad::Win(game);
    game.Advance(2);
    game.Tap("LevelSuccessPopup/continue");
    game.UntilPopup(kBoard, 40);
    EXPECT_EQ(game.Text("FrozenQuestMainPopUp/levels/number"), "0/7");
    game.UntilShows("1/7");
    const int playersAfterOneWin = Quest().GetTotalPlayersLeft(1);
    game.UntilShows(Concat(playersAfterOneWin, "/100"));
    game.Prefs().Set("PlayersSeen", playersAfterOneWin);
    game.Advance(2);
    EXPECT_TRUE(game.Find("FrozenQuestMainPopUp/figure9/pin"));
    EXPECT_FALSE(game.Find("FrozenQuestMainPopUp/figure10/pin"));
  });
  Play({.data = data}, [](Game& game) {
    Arrive(game, InMarch(4, 14));
    game.Tap("lavaButton/face");
    game.UntilShows("1/7");
    EXPECT_EQ(game.Text("FrozenQuestMainPopUp/players/number"), Concat(game.Prefs().GetInt("PlayersSeen"), "/100"));
    game.Tap("FrozenQuestMainPopUp/help");
    game.UntilShows("3/4/2027 - 3/5/2027");
    game.Advance(1);
    game.Back();
    game.Advance(0.5);
    game.Back();
    CountLavaWins(7);
    EXPECT_EQ(LavaStreak(), 7);
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    // If the player leaves during the last climb, the result and its prize are shown at once.
    game.Tap("lavaButton/face");
    game.Advance(1.5);
    game.Back();
    EXPECT_EQ(LavaState(), EVENT_RESULT_DECLARED);
    game.UntilShows("You are sharing the reward with 9 other winners!");
    game.Advance(1);
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    game.SetUtc(InMarch(4, 15));
    GameSteps::GoHome(game);
    game.UntilPopup(kResult, 20);
    game.Advance(4);
    game.Back();
    EXPECT_EQ(game.Text("FrozenQuestResultPopUp/coins/amount"), "1,000");
    EXPECT_EQ(LavaCoins(game), 0);
    game.TapAt({900, 500});
    game.TapAt({900, 500});
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    Arrive(game, InMarch(4, 16));
    EXPECT_EQ(LavaState(), EVENT_FINISHED);
    PlayFor(game, 20 * 60);
    EXPECT_EQ(LavaState(), READY_TO_START_EVENT);
    EXPECT_EQ(LavaStreak(), 0);
    EXPECT_EQ(LavaCoins(game), 1000);
  });
}

TEST(LavaQuest, TheInvitationCountsItsCycleDownAndTheLastLevelIsEnoughToBeInvited) {
  Play({.data = LavaPlayer()}, [](Game& game) {
    OpenCycle(game);
    PlayFor(game, 23.9 * 3600);
    game.Prefs().Set("Level", LevelBeyondTheLast() - 1);
    Quest().UpdateEventState();
    ASSERT_EQ(LavaState(), READY_TO_START_EVENT);
    game.Tap("lavaButton/face");
    game.UntilPopup("FrozenQuestInfoPopUp");
    game.Advance(1);
    const std::string left = game.Text("FrozenQuestInfoPopUp/timer/time");
    game.Advance(1);
    EXPECT_NE(game.Text("FrozenQuestInfoPopUp/timer/time"), left);
    EXPECT_EQ(game.Text("FrozenQuestInfoPopUp/start"), "Play");
    game.Advance(0.11 * 3600);
    EXPECT_EQ(game.Text("FrozenQuestInfoPopUp/timer/time"), "Finished");
    EXPECT_EQ(game.Text("FrozenQuestInfoPopUp/start"), "Finished");
    ClosePopups(game);
    PopupManager::Instance->Show("FrozenQuestInfoPopUp");
    EXPECT_EQ(game.Text("FrozenQuestInfoPopUp/start"), "Finished");
    game.Background(31 * 60);
    Quest().InitializeBasicEvent();
    EXPECT_EQ(game.Text("FrozenQuestInfoPopUp/start"), "Play");
  });
}

TEST(LavaQuest, ACycleLastsADayAlsoWhereTheClocksAreChanged) {
  Play({.data = LavaPlayer()}, [](Game& game) {
    Device device = Device::Current();
    device.timeZone = "Asia/Jerusalem";
    Device::Change(device);
    Arrive(game, InMarch(25));
    PlayFor(game, 20 * 60);
    ASSERT_EQ(LavaState(), READY_TO_START_EVENT);
    game.Advance(2);
    EXPECT_EQ(Scenes::Find("lavaButton/face/left/time")->Get<Text>()->Shown(), "23h 59m");
  });
}

TEST(LavaQuest, WinsCountFromTheOpeningOfTheCycleAndPayWhoeverNeverJoined) {
  Play({.data = LavaPlayer()}, [](Game& game) {
    OpenCycle(game);
    CountLavaWins(2);
    InGameEventsHandler::Instance->GameLossCallback();
    EXPECT_EQ(LavaState(), READY_TO_START_EVENT);
    EXPECT_EQ(LavaStreak(), 2);
    CountLavaWins(6);
    EXPECT_EQ(LavaStreak(), 7);
    ASSERT_TRUE(Quest().CanPlayEventWinAnimation());
    const int share = Quest().GetEventReward().amount;
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    game.Tap("lavaButton/face");
    game.UntilPopup(kResult, 30);
    game.Advance(4);
    game.TapAt({900, 500});
    EventPlay::CollectReward(game);
    EXPECT_EQ(LavaCoins(game), share);
    EXPECT_EQ(LavaState(), EVENT_FINISHED);
  });
}

TEST(LavaQuest, ReportsEachPressOnItsInvitationAndEachCycleThatCloses) {
  Play({.data = LavaPlayer()}, [](Game& game) {
    OpenCycle(game);
    const auto reported = [&](const char* what) { return EventPlay::Reported(game, "Lava Quest", what).size(); };
    game.SetUtc(InMarch(5, 12, 21));
    game.Advance(3);
    EXPECT_EQ(LavaState(), EVENT_FINISHED) << "nobody has joined";
    EXPECT_EQ(reported("Event_Complete"), 1u);
    FrozenQuestController::Instance->OnButtonClick_Play();
    game.UntilShows("Finished");
    EXPECT_EQ(reported("Event_Complete"), 2u);
    EXPECT_EQ(reported("Event_Start"), 0u);
    game.Advance(1);
    game.Tap("FrozenQuestInfoPopUp/start");
    game.Advance(1);
    EXPECT_EQ(reported("Event_Start"), 1u);
    EXPECT_FALSE(FrozenQuestEvent::Record().HasJoined());
  });
}

TEST(LavaQuest, WinIsShownBeforeAnyVillagersRemark) {
  Play({.data = LavaPlayer()}, [](Game& game) {
    OpenCycle(game);
    Quest().OnCheckForNewMatchMakingData();
    CountLavaWins(6);
    EventPlay::EnterLevel(game);
    LevelRoad::Win(game);
    game.Advance(2);
    game.Tap("LevelSuccessPopup/continue");
    bool hasTalked = false;
    const auto isTold = [&] {
      hasTalked |= Turns::IsSpeaking(TurnOf::Remark);
      return game.IsPopupOpen(kBoard);
    };
    game.Until("he hears of it", isTold, 40);
    EXPECT_FALSE(hasTalked);
  });
}

TEST(LavaQuest, StartsAfterTwoMinutesAndEndsWithALostLevel) {
  Play({.data = LavaPlayer()}, [](Game& game) {
    Arrive(game, InMarch(4));
    game.Background(2 * 60 - 0.9 - Clock::SinceStart());
    Quest().InitializeBasicEvent();
    EXPECT_EQ(LavaState(), NONE);
    game.Advance(2);
    ClosePopups(game);
    ASSERT_EQ(LavaState(), READY_TO_START_EVENT);

    // The lava quest must not depend on the win streak of other events.
    game.Prefs().Set("StreakCount", 9);
    Quest().OnCheckForNewMatchMakingData();
    game.Prefs().Set("StreakCount", 0);
    Quest().InitializeBasicEvent();
    EXPECT_EQ(LavaState(), EVENT_ONGOING);
    EXPECT_EQ(LavaStreak(), 0);
    CountLavaWins(2);
    EXPECT_EQ(LavaStreak(), 2);

    EventPlay::EnterLevel(game);
    LevelRoad::RunOutOfMoves(game);
    while (game.IsPopupOpen("OutOfMovePopUp")) {
      game.Tap("OutOfMovePopUp/close");
      game.Advance(1);
    }
    game.UntilPopup("LevelEnterPopup");
    EXPECT_TRUE(Quest().CanPlayEventLoseAnimation());
    game.Advance(1);
    game.Back();
    game.UntilScene("MainScene", 40);
    // After a lost level, other events may open their windows first.
    for (int second = 0; second < 30 && !game.IsPopupOpen(kBoard); ++second) {
      if (!GameSteps::OpenPopups().empty()) PopupManager::Instance->HideActivePopup();
      game.Advance(1);
    }
    game.UntilShows("You lost! Better luck next time!");
    game.Until("he has sunk", [&] { return !game.Find("FrozenQuestMainPopUp/figure0/pin"); }, 20);
    game.Tap("FrozenQuestMainPopUp/close");
    EXPECT_EQ(LavaState(), EVENT_FINISHED);
    EXPECT_EQ(LavaStreak(), 2);
    PlayFor(game, 29 * 60);
    EXPECT_EQ(LavaState(), EVENT_FINISHED);
    PlayFor(game, 60);
    EXPECT_EQ(LavaState(), READY_TO_START_EVENT);
  });
}

TEST(LavaQuest, IsAnnouncedOnceItCanBeJoined) {
  Play({.data = SignedIn(Player().Level(30))}, [](Game& game) {
    Arrive(game, InMarch(4));
    game.Prefs().Set("Level", 31);
    const auto comeHome = [&] {
      LoadingManager::Instance->LoadMainScene();
      GameSteps::GoHome(game);
    };
    comeHome();
    game.Advance(6);
    EXPECT_FALSE(game.IsPopupOpen("FrozenQuestInfoPopUp")) << "there is no button yet";
    PlayFor(game, 20 * 60);
    comeHome();
    game.UntilPopup("FrozenQuestInfoPopUp");
  });
}

TEST(LavaQuest, TheClockEndsACycleButNeverCostsAWin) {
  Play({.data = LavaPlayer()}, [](Game& game) {
    OpenCycle(game);
    Quest().OnCheckForNewMatchMakingData();
    LeaveTenAtTheTop();
    CountLavaWins(7);
    InGameEventsHandler::Instance->GameLossCallback();
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    FrozenQuestMainPopUp::Open(false);
    game.SetUtc(InMarch(6, 20));
    for (int i = 0; i < 2; ++i) Quest().InitializeBasicEvent();
    EXPECT_FALSE(game.IsPopupOpen(kBoard)) << "it would show the old run with the new countdown";
    EXPECT_EQ(LavaState(), READY_TO_START_EVENT);
    EXPECT_EQ(LavaCoins(game), 1000);

    EXPECT_EQ(Scenes::Find("lavaButton/face/left/time")->Get<Text>()->Shown(), "04h 00m") << "to join";

    // A run goes on after Saturday, the last day of the schedule, but only until its own 24 hours are over.
    Quest().OnCheckForNewMatchMakingData();
    game.SetUtc(InMarch(7, 19, 59));
    Quest().InitializeBasicEvent();
    EXPECT_EQ(LavaState(), EVENT_ONGOING);
    game.Advance(66);
    EXPECT_TRUE(Quest().CanPlayEventLoseAnimation());
    ClosePopups(game);
    EXPECT_FALSE(game.IsPopupOpen(kBoard)) << "he is told when he comes home";
    Quest().OnCheckForEventFinished();
    PlayFor(game, 3600);
    EXPECT_EQ(LavaState(), EVENT_FINISHED);
  });
}

TEST(LavaQuest, TheLastWinCountsThoughThePhoneClosesItsEndingAndTheRunIsOverSince) {
  const DataFolder data = LavaPlayer();
  Play({.data = data}, [](Game& game) {
    OpenCycle(game);
    Quest().OnCheckForNewMatchMakingData();
    CountLavaWins(6);
    EventPlay::EnterLevel(game);
    Match3GameplayStateManager::Instance->CompleteLevel();
    game.Step();
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    game.SetUtc(InMarch(6, 20));
    GameSteps::GoHome(game);
    game.Advance(1);
    EXPECT_EQ(LavaStreak(), 7);
    EXPECT_TRUE(Quest().CanPlayEventWinAnimation());
  });
}

TEST(LavaQuest, ARunStaysWithItsPlayerWhenAnotherOneTakesTheDevice) {
  Play({.data = LavaPlayer()}, [](Game& game) {
    OpenCycle(game);
    Quest().OnCheckForNewMatchMakingData();
    CountLavaWins(6);
    Container::Process().Get<DataDeletion>()->ClearDevice();
    game.UntilScene("MainScene", 40);
    EventPlay::CountWin();
    EXPECT_FALSE(game.Prefs().Has(DBKeys::FrozenQuestEvent));
  });
}

TEST(LavaQuest, ABrokenRecordCountsAsNoneAndAGuestHearsThatHeHasToSignIn) {
  Play({.data = Player().Level(42).With(DBKeys::FrozenQuestEvent, "{broken")}, [](Game& game) {
    Arrive(game, InMarch(4));
    EXPECT_EQ(LavaState(), NONE);
    EXPECT_FALSE(game.Prefs().Has(DBKeys::FrozenQuestEvent));
    PlayFor(game, 20 * 60);
    Scenes::FindOne<EventPanel>(true)->LavaQuest();
    game.UntilShows("Please sign in");
    EXPECT_FALSE(game.IsPopupOpen("FrozenQuestInfoPopUp"));
  });
}

TEST(LavaQuest, TheFieldOnlyShrinksAndLeavesTenToFourteen) {
  Play({.data = LavaPlayer()}, [](Game& game) {
    GameSteps::GoHome(game);
    const FrozenQuestData& data = Quest().frozenQuestData;
    for (int seed = 0; seed < 300; ++seed) {
      ASSERT_THAT(data.GetTotalPlayersLeft(seed, 7), testing::AllOf(testing::Ge(10), testing::Le(14)));
      ASSERT_EQ(data.GetTotalPlayersLeft(seed, 0), 100);
      for (int wins = 0; wins < 7; ++wins) {
        ASSERT_GT(data.GetTotalPlayersLeft(seed, wins), data.GetTotalPlayersLeft(seed, wins + 1)) << seed;
      }
    }
  });
}

TEST(LavaQuest, AServedPrizeIsShownAndSharedUnlessItsSheetIsEmpty) {
  const std::pair<const char*, int> sheets[] = {{R"([{"Rank":1,"RewardType":"Coin","RewardAmount":6000}])", 600},
                                                {"[]", 1000}};
  for (const auto& sheet : sheets) {
    Play({.data = LavaPlayer()}, [&](Game& game) {
      game.Web().ServeText(Strings::Replace(EventFileManager::ServerUrl(), "{0}/{1}", "a/AllEventRewardFile"),
                           Concat(R"([{"SheetName":"LavaQuest","Data":)", sheet.first, "}]"));
      OpenCycle(game);
      game.Until("the event file", [] { return ABTestingEventsManager::instance->Isloaded; }, 600);
      Scenes::FindOne<EventPanel>(true)->LavaQuest();
      game.UntilShows(sheet.second == 600 ? "6,000" : "10,000");
      LeaveTenAtTheTop();
      EXPECT_EQ(Quest().GetEventReward().amount, sheet.second);
    });
  }
}

TEST(LavaQuest, ADeveloperStepsThroughARunWhichIsReported) {
  Play({.data = LavaPlayer()}, [](Game& game) {
    OpenCycle(game);
    int calls = 0;
    const Callback<> count(Forever(), [&calls] { ++calls; });
    PopupManager::Instance->Show<FrozenQuestInfoPopUp>()->ShowPanel(count, true);
    game.Advance(1);
    game.Tap("FrozenQuestInfoPopUp/start");
    game.UntilShows("100/100");
    EXPECT_EQ(calls, 1);
    game.Advance(2);
    System::SetDevelopmentBuild(true);
    Scenes::FindOne<FrozenQuestMatchmakingPopUp>()->Tst_Animation();
    game.UntilShows("50/100");
    ClosePopups(game);

    FrozenQuestMainPopUp::Open(false);
    FrozenQuestMainPopUp& board = *Scenes::FindOne<FrozenQuestMainPopUp>();
    board.AddTestWin();
    game.Advance(10);
    EXPECT_EQ(game.Text("FrozenQuestMainPopUp/levels/number"), "1/7");
    auto& animations = *Scenes::FindOne<FrozenQuestMainPopUpAnimations>();
    animations.Tst_PlayerTranslateToNextCheckpoint(4, 5);
    // A development build sends no analytics events.
    System::SetDevelopmentBuild(false);
    game.Advance(11);
    System::SetDevelopmentBuild(true);
    animations.Tst_PlayerLoseEventAnimation(7);
    game.Until("he has sunk", [&] { return !game.Find("FrozenQuestMainPopUp/figure0/pin"); }, 20);
    EXPECT_THAT(EventPlay::Reported(game, "Lava Quest", "Event_Start_Level"), testing::ElementsAre("42"));
    EXPECT_THAT(EventPlay::Reported(game, "Lava Quest", "Target"), testing::ElementsAre("Target_6"));

    auto& tool = GameObject::Create("poses", &board.Object()).Add<CreatePlayerPoses>();
    for (const int figure : {1, 2}) tool.profileTransforms.push_back(&board.frozenQuestPlayerUIs[figure]->Object());
    tool.MakePlayerPoses();
    EXPECT_NEAR(tool.Object().Find("PlayerProfilePos_1")->Position().x, tool.profileTransforms[1]->Position().x, 0.1);
    ClosePopups(game);

    Quest().AddEventMinutes(-24 * 60);
    EXPECT_TRUE(Quest().CanPlayEventLoseAnimation());
    Quest().ClearData();
    FrozenQuestEventTimer::instance->InitTest();
    EXPECT_EQ(LavaState(), READY_TO_START_EVENT);
    for (int attempt = 0; attempt < 5 && calls < 2; ++attempt, game.Advance(2))
      FrozenQuestEventTimer::CheckServerTime(count);
    EXPECT_EQ(calls, 2);
  });
}

}  // namespace
