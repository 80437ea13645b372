#include <gmock/gmock.h>

#include "engine/files/ContentFiles.h"
#include "engine/objects/GameObject.h"
#include "engine/run/Setup.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/events/AllEventCollectionEffectManager.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/boosterevents/BoosterRush.h"
#include "game/liveops/contests/league/StarLeagueController.h"
#include "game/liveops/contests/scores/CommonEventController.h"
#include "game/liveops/daily/GiftOfDay.h"
#include "game/liveops/dailytasks/DailyTaskSO.h"
#include "game/liveops/dailytasks/IncreaseDailyTaskProgress.h"
#include "game/liveops/feed/NewsFeedsCell.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/GrannyMissions.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/starters/EventsStarterController.h"
#include "game/liveops/panel/ButtonRail.h"
#include "game/liveops/panel/EventPanel.h"
#include "game/liveops/teamevents/tournament/TeamTournamentController.h"
#include "game/liveops/teamevents/treasure/TeamTreasureController.h"
#include "game/services/monetisation/freerewards/FreeCoinLogic.h"
#include "game/shell/screens/userpanel/UserPanel.h"
#include "tests/driver/RaceAndDuel.h"
#include "tests/driver/TeamEventPlay.h"
#include "tests/game/liveops/Calendar.h"
#include "tools/driver/Screens.h"

namespace {

using testing::StartsWith;

// Days of March 2027, whose 1st is a Monday. Each event runs on at least one of the 1st, 3rd and 5th.
constexpr int kMonday = 1;
constexpr int kWednesday = 3;
constexpr int kThursday = 4;
constexpr int kFriday = 5;
constexpr int kSaturday = 6;
constexpr int kSunday = 7;

struct EventWay {
  AllEvents event;
  // The names of the event's popups begin with this.
  const char* screen;
  // On which days among the 1st, 3rd and 5th of March the event runs.
  std::string_view days = "135";
};

constexpr EventWay kEventWays[] = {{AllEvents::Daily_Reward, "DailyReward"},
                                   {AllEvents::PlayTime_Reward, "PlayTime"},
                                   {AllEvents::Spinner, "JackpotSpiner"},
                                   {AllEvents::Grannys_Mission, "GranyMission", "13"},
                                   {AllEvents::Henerys_Fortune, "HenryFortune", "5"},
                                   {AllEvents::Daily_Quest, "DailyTask"},
                                   {AllEvents::Cafe_Pass, "SeasonPass"},
                                   {AllEvents::Booster_Harvest, "BoosterHarvest"},
                                   {AllEvents::Daily_Hunt, "DailyHunt"},
                                   {AllEvents::Secret_Hat, "SecretHat"},
                                   {AllEvents::Endless_Treasure, "EndlessTreasure"},
                                   {AllEvents::Achievements, "Achievement"},
                                   {AllEvents::Car_Race, "CarRace", "13"},
                                   {AllEvents::Lightning_Clash, "DavazuzevIveza", "3"},
                                   {AllEvents::Team_Quest, "TeamQuest", "3"},
                                   {AllEvents::Star_League, "StarLeague", "5"},
                                   {AllEvents::Lava_Quest, "FrozenQuest", "5"},
                                   {AllEvents::Team_Treasure, "TeamTreasure", "1"},
                                   {AllEvents::Team_Tournament, "TeamTournament", "5"},
                                   {AllEvents::Blast_Fever, "BlastFever", "1"},
                                   {AllEvents::Spring_Season, "SpringSeason", "5"},
                                   {AllEvents::Booster_Rush, "BoosterRush", "1"}};

// A player who is signed in, and whose level unlocks all events.
Player Veteran() {
  return Player()
      .Level(64)
      .With("IsLoggedInWithGoogle", 1)
      .With("Login_UserID", "57")
      .With("UserUniqueIDForDataSave", "57")
      .With("Login_UserName", "Poppy");
}

void ClearScreen(Game& game) {
  for (int round = 0; round < 20; ++round) {
    game.Advance(0.7);
    if (!PopupManager::Instance->IsPopupInQueueOrOpen() && GameSteps::OpenPopups().empty()) return;
    PopupManager::Instance->HideActivePopup();
  }
  FAIL() << "popups keep coming";
}

// Goes to the main screen on that day of March, as a member of a team. Events appear at once, without their usual
// delay.
void ArriveOn(Game& game, int day) {
  game.SetUtc(InMarch(day));
  for (const std::filesystem::path file : ContentFiles::List("collections/schedules", ".json")) {
    CheckEventActivateDeActivate::SetActivateFirstNextTime(file.stem().string());
  }
  GameSteps::GoHome(game);
  game.Advance(2);
  ClearScreen(game);
  APIHandler::THIS->LoadAllUser({});
  game.Until("players and teams", APIHandler::IsLoadedUsersAndTeams);
  game.Advance(1.1);
  if (CurrentUser::User()->TeamID != TeamEventPlay::kTeam) TeamMembership::Move(TeamEventPlay::kTeam);
  game.Until("his team", [] { return CurrentUser::User()->TeamID == TeamEventPlay::kTeam; });
  // The lava quest opens only after some minutes of play.
  if (day == kThursday || day == kFriday) game.Background(20 * 60);
  game.Advance(1);
  ClearScreen(game);
}

// Taps the event's cell in the inbox: `kind` is "go", or "collect" for a prize that waits. Returns the popups that it
// opens, or "no cell".
std::string FollowCell(Game& game, const std::string& kind, AllEvents event) {
  PopupManager::Instance->Show("NewsFeedPopUp");
  game.Advance(0.7);
  std::string opened = "no cell";
  for (NewsFeedsCell* const cell : Scenes::FindAll<NewsFeedsCell>(true)) {
    if (cell->Object().Name() != Concat(kind, " ", EnumName(event))) continue;
    cell->Click();
    game.Advance(1.5);
    opened = Strings::Join(GameSteps::OpenPopups(), ",");
    break;
  }
  ClearScreen(game);
  return opened;
}

void ExpectGoCells(Game& game, int day) {
  for (const EventWay& way : kEventWays) {
    const bool runs = way.days.find(char('0' + day)) != way.days.npos;
    EXPECT_THAT(FollowCell(game, "go", way.event), StartsWith(runs ? way.screen : "no cell"))
        << EnumName(way.event) << " on day " << day;
  }
}

void ExpectClaims(Game& game, int day, std::initializer_list<AllEvents> events) {
  for (const AllEvents event : events) {
    EXPECT_TRUE(RewardClaimManger::IsClaimAvailable(event)) << EnumName(event);
    const EventWay& way = *std::ranges::find(kEventWays, event, &EventWay::event);
    const bool runs = way.days.find(char('0' + day)) != way.days.npos;
    EXPECT_THAT(FollowCell(game, "collect", event), StartsWith(runs ? way.screen : "no cell")) << EnumName(event);
  }
}

// Whether tests/screens/ has further states of the event's popups, such as a prize that waits. `./test --pictures`
// draws these states in all languages.
bool HasFurtherStates(std::string_view screen) {
  return std::ranges::any_of(Screens::All(), [&](const Screens::State& state) {
    return state.name.starts_with(screen) && state.name.find('/') != state.name.npos;
  });
}

// Expects that the tests have their own copy of the file, so that they still pass after a change in content/.
void ExpectCopyForTests(const std::filesystem::path& file) {
  const std::filesystem::path copy = "tests/data/events" / file;
  EXPECT_TRUE(std::filesystem::exists(Setup::ProjectFolder() / copy)) << "the tests want a copy of their own: " << copy;
}

TEST(AllEvents, EachHasTestDataAndAllItsScreenStates) {
  const std::filesystem::path schedules = "collections/schedules";
  for (const auto& file : std::filesystem::directory_iterator(Setup::ProjectFolder() / "content" / schedules))
    ExpectCopyForTests(schedules / file.path().filename());
  for (const LiveEvent& event : LiveEvents::All()) {
    if (event.service) ExpectCopyForTests(Concat("templates/", event.service, ".json"));
  }
  for (const EventWay& way : kEventWays) {
    EXPECT_TRUE(HasFurtherStates(way.screen))
        << way.screen << ": show its other states, such as a prize that waits, by SCREEN in tests/screens/";
  }
}

// True if the event can have a prize that waits, but the inbox has no text for it. The prize's card would have an empty
// line.
bool LacksClaimWords(const LiveEvent& event) {
  const Json::Node inbox = ContentFiles::ReadJson("templates/NewsFeed/NewsFeed.json");
  const Json::Node& cells = inbox["components"]["NewsFeedPopupController"]["feedData"]["newsFeedCellDatas"];
  return event.hasClaim && std::ranges::any_of(cells, [&](const Json::Node& cell) {
           return cell.Text("Name", "") == EnumName(event.id) && !cell.Has("ClaimDescription");
         });
}

bool RunsOn(const Json::Node& schedule, int day) {
  if (schedule.Text("timerType", "") != "Weekly") return true;
  const int first = CheckEventActivateDeActivate::GetDayFromString(schedule.Text("WeeklyStartDay", ""));
  const int last = CheckEventActivateDeActivate::GetDayFromString(schedule.Text("WeeklyEndDay", ""));
  const auto daysFrom = [](int from, int to) { return EventsStarterController::GetDayDifference(from, to); };
  return daysFrom(first, day) <= daysFrom(first, last);
}

TEST(AllEvents, LevelPopupsHaveRoomForAllEventsOfADay) {
  Play({}, [](Game& game) {
    constexpr size_t kPlaces = 5;
    game.Step();
    const std::vector<AllEvents> counting = InGameEventsHandler::Instance->CountingEvents();
    for (int day = 0; day < 7; ++day) {
      std::vector<std::string> running;
      for (const std::string& file : ContentFiles::List("collections/schedules", ".json")) {
        const Json::Node schedule = ContentFiles::ReadJson(file);
        const auto isOne = [&](AllEvents event) { return EnumName(event) == schedule.Text("MyEventType", ""); };
        if (std::ranges::any_of(counting, isOne) && RunsOn(schedule, day)) running.push_back(file);
      }
      EXPECT_LE(running.size(), kPlaces) << "LevelSuccessPopup and rewards/loss-board leave out what is more, on day "
                                         << day << ": " << testing::PrintToString(running);
    }
  });
}

TEST(AllEvents, EachHasItsNameAndItsWayFromTheInbox) {
  Play({}, [](Game& game) {
    game.Step();
    for (const LiveEvent& event : LiveEvents::All()) {
      // The free coins are claimed in the shop, so the inbox has no cell for them.
      if (event.id == AllEvents::Free_coin) continue;
      EXPECT_TRUE(Terms::Has(LiveEvents::NameOf(event.id))) << "no term names it: " << LiveEvents::NameOf(event.id);
      EXPECT_NE(std::ranges::find(kEventWays, event.id, &EventWay::event), std::end(kEventWays))
          << EnumName(event.id) << ": give it an entry in NewsFeed.json, and say above where that leads";
      EXPECT_FALSE(LacksClaimWords(event)) << EnumName(event.id) << " has no ClaimDescription in NewsFeed.json";
    }
  });
}

TEST(AllEvents, EachThatRunsHasAGoCellThatLeadsToItsScreen) {
  for (const int day : {kMonday, kWednesday, kFriday}) {
    Play({.data = Veteran()}, [&](Game& game) {
      ArriveOn(game, day);
      EXPECT_FALSE(game.Shows("Finished")) << "what is over takes no place from what runs";
      ExpectGoCells(game, day);
    });
  }
}

TEST(AllEvents, TheInboxNamesThemInThePlayersLanguage) {
  for (const int day : {kMonday, kFriday}) {
    Play({.data = Veteran(), .language = "ja"}, [&](Game& game) {
      ArriveOn(game, day);
      PopupManager::Instance->Show("NewsFeedPopUp");
      game.Advance(0.7);
      for (const NewsFeedsCell* const cell : Scenes::FindAll<NewsFeedsCell>(true)) {
        const std::string name = cell->Object().Find("heading")->Get<Text>()->Shown();
        EXPECT_TRUE(std::ranges::any_of(name, [](char letter) { return letter < 0; })) << name;
      }
    });
  }
}

TEST(AllEvents, EndedEventsKeepTheirButtonOnlyForAPrize) {
  Play({.data = Player().Level(52).With("BoosterRushWinStreak", 2)}, [](Game& game) {
    game.SetUtc(InMarch(kFriday));
    GameSteps::GoHome(game);
    game.Advance(2);
    ClearScreen(game);
    for (const char* const button : {"granny", "rushButton", "raceButton", "blastButton", "duelButton"}) {
      EXPECT_FALSE(game.Find(Concat(button, "/face"))) << button;
    }
    game.Prefs().Set("GranyMissionCurrentProgress", 999);
    BridgeSignals::OnClaimChanged.Raise(AllEvents::Grannys_Mission);
    game.Tap("granny/face");
    game.Advance(1);
    EXPECT_THAT(Strings::Join(GameSteps::OpenPopups(), ","), StartsWith("GranyMission"));
  });
}

TEST(AllEvents, AWindowThatIsOpenWhenItsEventEndsOffersNothingMore) {
  for (const auto& [lastDay, windows] :
       {std::pair<int, std::vector<std::string>>{kWednesday, {"CarRaceInfoPopup", "DavazuzevIveza_PlayerAreaPopup"}},
        {kSaturday, {"SpringSeasonInfoPopUp", "StarLeagueInfoPopup", "TeamTournamentInfoPopUp"}}}) {
    Play({.data = Veteran()}, [&, day = lastDay, names = windows](Game& game) {
      ArriveOn(game, day);
      game.SetUtc(InMarch(day, 23, 58));
      const auto buttonOf = [&](const std::string& window) {
        GameObject* const popup = &PopupManager::Instance->FindOpen(window)->Object();
        return popup->Find(window.starts_with("Dav") ? "play/label" : "start/label")->Get<Text>()->Shown();
      };
      for (const std::string& window : names) {
        PopupManager::Instance->Show(window);
        game.Advance(0.5);
        EXPECT_THAT(buttonOf(window), testing::AnyOf("Play", "Start")) << window;
      }
      // The event has ended at midnight.
      game.SetUtc(InMarch(day + 1, 0, 0, 10));
      game.Advance(1.5);
      for (const std::string& window : names) {
        EXPECT_EQ(buttonOf(window), "Finished") << window;
        PopupManager::Instance->FindOpen(window)->OnEscapePressed();
        game.Advance(1);
        EXPECT_FALSE(game.IsPopupOpen(window)) << window;
      }
      for (const char* const group :
           {"CarRaceDataKey", "SpringDataKey", "StarLeagueDataKey", "DavazuzevIvezaDataKey"}) {
        EXPECT_FALSE(game.Prefs().Has(group)) << group;
      }
    });
  }
}

TEST(AllEvents, AfterTheLastLevelNothingIsOfferedThatIsPlayedInLevels) {
  Play({.data = Player().Level(LevelBeyondTheLast()).With(DBKeys::GranyMissionCurrentProgress, 25)}, [](Game& game) {
    EventPlay::Arrive(game, "CarRaceEvent", InMarch(kMonday));
    game.Advance(3);
    EXPECT_FALSE(game.Find("raceButton/face") || game.Find("huntButton/face") || game.IsPopupOpen("CarRaceInfoPopup"));
    // The pass stays open for its prizes, and explains why no more keys come. It can only be bought if the player has
    // reached some of its prizes.
    for (const int keys : {0, 999}) {
      game.Prefs().Set(DBKeys::SeasonPassCollectedKeysCount, keys);
      game.Tap("passButton/face");
      game.UntilShows("You've won every level! New ones are already in the oven.");
      EXPECT_EQ(bool(game.Find("SeasonPassUIPanel/activate")), keys > 0);
      game.Tap("SeasonPassUIPanel/close");
      game.Advance(1);
    }
    game.Advance(1);
    // After a waiting prize is claimed, Granny's mission must not lead to a level either, because there is none left.
    game.Tap("granny/face");
    for (const char* const button : {"GranyMissionPopUp/continue", "RibbonRewardScreen/done"}) game.Tap(button);
    game.UntilPopup("ComingSoonLevelPopup");
    EXPECT_FALSE(game.Find("LevelEnterPopup"));
  });
  // Booster Rush has no button after the last level either. Its streak can still grow, but only in the day's extra
  // level.
  Play({.data = Player().Level(LevelBeyondTheLast()).With(BoosterRush::BoosterRushWinStreak, 3)}, [](Game& game) {
    EventPlay::Arrive(game, "BoosterRushEvent", InMarch(kMonday));
    EXPECT_FALSE(game.Find("rushButton/face"));
  });
}

TEST(AllEvents, RankingsOpenAfterTheLastLevelIfThereArePoints) {
  const struct {
    AllEvents event;
    const char* button;
    const char* score;
    void (*join)();
    void (*update)();
  } cases[] = {{AllEvents::Star_League, "leagueButton/face", "StarLeagueScore",
                [] { StarLeagueController::instance->ActivateKeyLeague(); },
                [] { StarLeagueController::instance->UpdateStarLeagueUsers(); }},
               {AllEvents::Spring_Season, "springButton/face", "SpringScore",
                [] { SpringSeasonController::instance->ActivateEvent(true); },
                [] { SpringSeasonController::instance->UpdateEventUsers(); }},
               {AllEvents::Team_Tournament, "tournamentButton/face", "TeamTournamentScore",
                [] { TeamTournamentController::instance->ActivateTeamTournament(); },
                [] { TeamTournamentController::instance->UpdateOwnTeam(); }}};
  Play({.data = Veteran().Level(LevelBeyondTheLast())}, [&](Game& game) {
    ArriveOn(game, kFriday);
    for (const auto& each : cases) {
      game.Prefs().Set(each.score, 0);
      each.join();
      for (const int points : {0, 7}) {
        game.Prefs().Set(each.score, points);
        each.update();
        BridgeSignals::OnClaimChanged.Raise(each.event);
        EXPECT_EQ(bool(game.Find(each.button)), points > 0) << each.button;
      }
    }
  });
}

TEST(AllEvents, EventsAreOfferedWhileALevelIsLeftToPlay) {
  const struct {
    AllEvents event;
    int lastDay;
    const char* button;
    const char* screen;
  } cases[] = {{AllEvents::Car_Race, kWednesday, "raceButton/face", "CarRaceInfoPopup"},
               {AllEvents::Lightning_Clash, kWednesday, "duelButton/face", "DavazuzevIveza_PlayerAreaPopup"},
               {AllEvents::Star_League, kSaturday, "leagueButton/face", "StarLeagueInfoPopup"},
               {AllEvents::Spring_Season, kSaturday, "springButton/face", "SpringSeasonInfoPopUp"},
               {AllEvents::Team_Tournament, kSaturday, "tournamentButton/face", "TeamTournamentInfoPopUp"},
               {AllEvents::Daily_Hunt, kSaturday, "huntButton/face", "DailyHuntPopUp"}};
  for (const int left : {1, 0}) {
    Play({.data = Veteran().Level(LevelBeyondTheLast() - left)}, [&](Game& game) {
      int day = 0;
      for (const auto& each : cases) {
        if (std::exchange(day, each.lastDay) != each.lastDay) ArriveOn(game, each.lastDay);
        game.SetUtc(InMarch(each.lastDay, 23, 40));
        game.Background(0);
        game.Advance(1);
        const GameObject* const button = Scenes::Find(Concat("hud/", each.button));
        EXPECT_EQ(button && button->IsActiveInTree(), left == 1) << each.button;
        EXPECT_EQ(FollowCell(game, "go", each.event), left == 1 ? each.screen : "no cell") << each.button;
        ClearScreen(game);
      }
    });
  }
}

TEST(AllEvents, PastTheLastLevelNoDuelIsSold) {
  Play({.data = Veteran().Level(LevelBeyondTheLast())}, [](Game& game) {
    ArriveOn(game, kWednesday);
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 5000);
    const int coins = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
    Scenes::FindOne<EventPanel>()->DavazuzevIveza();
    game.UntilShows("You've won every level! New ones are already in the oven.");
    game.Tap("DavazuzevIveza_PlayerAreaPopup/play");
    game.Advance(2);
    EXPECT_FALSE(game.IsPopupOpen("DavazuzevIveza_PlayerAreaPopup") || game.Prefs().Has("DavazuzevIvezaDataKey"));
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), coins);
  });
}

TEST(AllEvents, TheInboxAsksAGuestToSignInAsTheButtonDoes) {
  Play({.data = Player().Level(49)}, [](Game& game) {
    TeamEventPlay::ComeHome(game, "StarLeagueEvent", InMarch(kFriday));
    ClearScreen(game);
    EXPECT_EQ(FollowCell(game, "go", AllEvents::Star_League), "MiniLoginPopup");
  });
}

TEST(AllEvents, EachClaimIsKnownAndHasACollectCellWhileItsEventRuns) {
  using enum AllEvents;
  const DataFolder data = Veteran().With("ProgressDictKey", R"({"COMPLETE_LEVELS":10})");
  Play({.data = data}, [](Game& game) {
    ArriveOn(game, kMonday);
    GlobalTimerScript::SetTimer(GiftOfDay::GiftOfDayRewardTimer, 24 * 60);
    for (const AllEvents event : {Booster_Harvest, Grannys_Mission, Booster_Rush, Henerys_Fortune, Daily_Hunt,
                                  Daily_Quest, PlayTime_Reward, Car_Race, Blast_Fever, Team_Treasure}) {
      EXPECT_EQ(FollowCell(game, "collect", event), "no cell") << EnumName(event);
    }
    FollowCell(game, "go", Daily_Quest);
    for (int kind = 0; kind <= 16; ++kind) IncreaseDailyTaskProgress::DailyTaskProgress(DailyTaskType(kind), 9999);
    for (const char* const key :
         {DBKeys::HarvestCurrentProgress, DBKeys::GranyMissionCurrentProgress, "HenryFortuneCurrentProgress",
          DBKeys::DailyHuntCurrentProgress, "BoosterRushWinStreak", DBKeys::SeasonPassCollectedKeysCount}) {
      game.Prefs().Set(key, 999);
    }
    game.Prefs().Set(DBKeys::DailyRewardClaimed, 0);
    GameTimeRecord::TimeSinceStart = 600;
    GlobalTimerScript::SetTimer(FreeCoinLogic::kKey);
    game.Advance(1);
    EXPECT_TRUE(RewardClaimManger::IsClaimAvailable(Free_coin));
    ExpectClaims(game, kMonday,
                 {Daily_Quest, Booster_Harvest, Grannys_Mission, Booster_Rush, Cafe_Pass, Secret_Hat, Daily_Reward,
                  PlayTime_Reward, Daily_Hunt, Spinner, Achievements});

    RaceAndDuel::PaceRacers({999999, 999999, 999999, 999999});
    RaceAndDuel::PaceRival(999999);
    BlastFeverController::instance->ActivateEvent(true);
    StarLeagueController::instance->ActivateKeyLeague();
    TeamTreasureController::Instance->ActivateTeamTreasure();
    for (const char* const key : {"BlastScore", "StarLeagueScore", "DavazuzevIvezaScore", "TeamTreasureScore"}) {
      game.Prefs().Set(key, 9999);
    }
    game.Prefs().Set("Level", 80);
    CarRaceController::instance->UpdateCarRaceUsers();
    TeamTreasureController::Instance->UpdatedMembers();
  });
  Play({.data = data}, [](Game& game) {
    ArriveOn(game, kFriday);
    ExpectClaims(game, kFriday, {Car_Race, Blast_Fever, Team_Treasure, Lightning_Clash, Henerys_Fortune});
    SpringSeasonController::instance->ActivateEvent(true);
    TeamTournamentController::instance->ActivateTeamTournament();
    for (const char* const key : {"SpringScore", "TeamTournamentScore"}) game.Prefs().Set(key, 99999);
    TeamTournamentController::instance->UpdatedMembersAndTeams();
  });
  Play({.data = data}, [](Game& game) {
    ArriveOn(game, kSunday);
    ExpectClaims(game, kSunday, {Spring_Season, Team_Tournament, Star_League});
  });
}

TEST(AllEvents, ThePanelsOfEventsAndOfThePlayerLeadToFilledScreens) {
  Play({.data = Veteran()}, [](Game& game) {
    ArriveOn(game, kThursday);
    EventPanel& panel = *Scenes::FindOne<EventPanel>();
    const std::pair<void (EventPanel::*)(), const char*> entries[] = {{&EventPanel::LavaQuest, "FrozenQuestInfo"},
                                                                      {&EventPanel::TeamQuest, "TeamQuestEventInfo"},
                                                                      {&EventPanel::CarRace, "CarRacePlayArea"},
                                                                      {&EventPanel::DavazuzevIveza, "Davazuzev"}};
    for (const auto& [entry, screen] : entries) {
      (panel.*entry)();
      game.Advance(1.5);
      panel.DailyHunt();
      EXPECT_THAT(GameSteps::OpenPopups(), testing::ElementsAre(StartsWith(screen)));
      ClearScreen(game);
    }

    const std::pair<std::vector<std::string>, const char*> tiles[] = {
        {{"freeCoins", "wheelCard/buy"}, "JackpotSpinerPopUp"},
        {{"freeCoins", "playTimeCard/buy"}, "PlayTimeRewardController"},
        {{"dailyReward"}, "DailyRewardInitilizer"},
        {{"playTime"}, "PlayTimeRewardController"},
        {{"dailyTasks"}, "DailyTaskMaster"},
        {{"tiles/wheel"}, "JackpotSpinerPopUp"},
        {{"inbox"}, "NewsFeedPopUp"},
        {{"tiles/achievements"}, "AchievementPopup"},
        {{"tiles/boosters"}, "BoosterBagpackPopUp"}};
    for (const auto& [taps, screen] : tiles) {
      UserPanel::instance->ShowPanel();
      for (const std::string& tap : taps) game.Tap(tap);
      game.UntilPopup(screen);
      ClearScreen(game);
    }
  });
}

TEST(AllEvents, TheLevelsWindowHasThePanelOfTheFirstContestThatRunsAndNoneOffline) {
  for (const auto& [day, panel] :
       {std::pair(kMonday, "CarRaceLevelSidePanel"), {kFriday, "SpringSeasonLevelSidePanel"}}) {
    Play({.data = Veteran()}, [&](Game& game) {
      ArriveOn(game, day);
      for (const bool isOnline : {false, true}) {
        game.SetOnline(isOnline);
        game.Advance(6);
        ClearScreen(game);
        LevelRoad::OpenDoor(game);
        game.Advance(1);
        EXPECT_EQ(game.Find(panel) != nullptr, isOnline) << panel;
        ClearScreen(game);
      }
    });
  }
}

TEST(AllEvents, EarningsShowOnALossAndFlyToTheirButtonsAfterAWin) {
  Play({.data = Veteran()}, [](Game& game) {
    ArriveOn(game, kMonday);
    BlastFeverController::instance->ActivateEvent(true);
    EventPlay::EnterLevel(game);
    GrannyMissions::currentDropType = DropItemType::RedColor;
    for (const auto& [piece, count] :
         {std::pair(DropItemType::BlueColor, 2), {DropItemType::RedColor, 3}, {DropItemType::Bomb, 5}}) {
      for (int i = 0; i < count; ++i) InGameEventsHandler::Instance->DropDestroyedCallbacks(piece);
    }
    game.Advance(1);
    game.Tap("gear");
    game.Tap("exit");
    for (int page = 0; page < 4 && (game.Advance(1), !game.Find("eventItems")); ++page)
      game.Tap("LevelQuitPopup/leave");
    std::string lost;
    for (int place = 0; place < 3; ++place) lost += game.Text(Concat("eventItems/place", place, "/amount"));
    EXPECT_EQ(lost, "+3+5+1") << "the harvest keeps what is in its basket";
    EXPECT_FALSE(game.Find("eventItems/place3"));
    ClearScreen(game);

    LevelRoad::Win(game);
    game.Advance(2);
    game.Tap("LevelSuccessPopup/continue");
    game.UntilScene("MainScene", 40);
    game.Until("the flights", [] { return AllEventCollectionEffectManager::instance->isPlayingJumpAnimaiton; }, 40);
    std::map<std::string, int> landed;
    int folded = 0;
    for (EventTargetDestination& goal : AllEventCollectionEffectManager::instance->eventCollectablePosition) {
      goal.eventAction.Add(goal.movePosition, [&, button = goal.movePosition](int amount) {
        landed[button->Name()] = amount;
        const ButtonRail* const rail = button->GetAbove<ButtonRail>();
        if (!rail || !rail->Hides(*button)) return;
        ++folded;
        EXPECT_NEAR(button->Position().x, rail->Opener().Position().x, 0.05);
        EXPECT_NEAR(button->Position().y, rail->Opener().Position().y, 0.05);
      });
    }
    game.Advance(1.5);
    game.Until("their end", [] { return !AllEventCollectionEffectManager::instance->isPlayingJumpAnimaiton; });
    const std::map<std::string, int> earned = {
        {"harvestButton", 2}, {"granny", 3}, {"blastButton", 5}, {"passButton", 1}};
    EXPECT_EQ(landed, earned);
    EXPECT_GT(folded, 0);
  });
}

// If the game can't read one of these records, it must log exactly one line.
constexpr const char* kEventRecords[] = {"CarRaceDataKey",        "BlastDataKey",         "SpringDataKey",
                                         "DavazuzevIvezaDataKey", "StarLeagueDataKey",    "TeamTreasureDataKey",
                                         "TeamTournamentDataKey", "FrozenQuestEvent",     "PlayTimeRemainingRewards",
                                         "ProgressDictKey",       "TeamQuestUnsentRecord"};
constexpr const char* kEventTexts[] = {
    "TeamQuestUnsentRecord_57",
    // HarvestEndDate isn't one of kEventRecords, because the game doesn't always log a line about it: the player's
    // public record can restore it first.
    "HarvestEndDate", "AchievementDataKey", "ProgressDateDictKey", "DailyHuntDateKey", "DateStringForDailyTask",
    "LoadPrefab0", "PickPlateTime", "SpinnerOwedSpins", "ChefEndlessTreasureEventStatus",
    "ChefEndlessTreasureEventTimerKey", "ChefEndlessTreasureRunStart", "SeasonPassPurchaseIDs",
    "SeasonPassCollectedRewardsIDs", "SeasonPassCompleteTime", "LastWinClaimDate_CarRace"};
constexpr const char* kEventNumbers[] = {"HarvestActiveCellID",
                                         "BoosterHarvestActiveCellID",
                                         "SpoonHarvestActiveCellID",
                                         "GranyMissionCurrentLevel",
                                         "HenryFortuneCurrentLevelProgress",
                                         "ChefFortuneCapCounter",
                                         "ChefFortuneCurrentChestCounter",
                                         "totalSaleOfferCollectedRewardCount",
                                         "totalSpoonTreasureCollectedRewardCount",
                                         "BoosterRushWinStreak",
                                         "DailyRewardDayIndex",
                                         "PickPlateRestartCounter",
                                         "SeasonPassCollectedKeyCount"};

TEST(AllEvents, ADamagedStateGivesAFreshOneAndOneLineAndAllGoOn) {
  const struct {
    std::string text;
    int number;
    int day;
    // False if the game may take the text for an empty record, and then logs nothing.
    bool isReported;
  } damages[] = {{R"({"StartDate":6393,"eventGrpUsers":[{"UserID":"5)", -7, kWednesday, true},
                 {"", 0, kFriday, false},
                 {"[true,\"cake\"]", 99999, kFriday, true},
                 {R"({"StartDate":-5,"CurrentUserID":"57","eventGrpUsers":[{}]})", 26, kWednesday, false}};
  for (const auto& damage : damages) {
    SCOPED_TRACE(damage.text);
    const DataFolder data = Veteran();
    Play({.data = data}, [&](Game& game) { ArriveOn(game, damage.day); });
    Play({.data = data}, [&](Game& game) {
      for (const char* const key : kEventRecords) game.Prefs().Set(key, damage.text);
      for (const char* const key : kEventTexts) game.Prefs().Set(key, damage.text);
      for (const char* const key : kEventNumbers) game.Prefs().Set(key, damage.number);
      const Complaints log;
      ArriveOn(game, damage.day);
      ExpectGoCells(game, damage.day);
      EventPlay::WinLevel(game);
      for (const std::string key : kEventRecords) {
        const auto lines = std::ranges::count_if(log.lines, [&](auto& line) { return line.find(key) != line.npos; });
        EXPECT_TRUE(lines == 1 || (lines == 0 && !damage.isReported)) << key << ": " << lines << " lines";
      }
    });
  }
}

}  // namespace
