#include <gtest/gtest.h>

#include "engine/objects/Fault.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/store/DBKeys.h"
#include "game/ports/AccountPort.h"
#include "game/ports/AchievementsPort.h"
#include "game/ports/AdsPort.h"
#include "game/ports/AnalyticsPort.h"
#include "game/ports/BoardEventsPort.h"
#include "game/ports/BoosterRushPort.h"
#include "game/ports/CommunityPort.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/DailyRewardsPort.h"
#include "game/ports/DeliveryPort.h"
#include "game/ports/DevToolsPort.h"
#include "game/ports/EventDataPort.h"
#include "game/ports/EventOffersPort.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/ports/EventScreensPort.h"
#include "game/ports/FriendsPort.h"
#include "game/ports/HudPort.h"
#include "game/ports/LevelEventsPort.h"
#include "game/ports/LevelPlayPort.h"
#include "game/ports/LevelProgressPort.h"
#include "game/ports/LevelReportPort.h"
#include "game/ports/LivesPort.h"
#include "game/ports/MansionPort.h"
#include "game/ports/MiniGamesPort.h"
#include "game/ports/PanelBadgesPort.h"
#include "game/ports/ProfilePort.h"
#include "game/ports/RewardPort.h"
#include "game/ports/SavedStoryPort.h"
#include "game/ports/SeasonPassPort.h"
#include "game/ports/ServerClockPort.h"
#include "game/ports/SessionStartPort.h"
#include "game/ports/ShopPort.h"
#include "game/ports/StoryPort.h"
#include "game/ports/TaskGoalsPort.h"
#include "game/ports/TeamsPort.h"
#include "game/ports/TutorialPort.h"
#include "game/ports/UnlockPort.h"
#include "game/startup/loading/QuitHelper.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"
#include "tools/driver/AutoPlay.h"

namespace {

#define EXPECT_PROVIDED(Port) EXPECT_TRUE(Port::IsProvided())

void ExpectAllProvided() {
  EXPECT_PROVIDED(AccountPort);
  EXPECT_PROVIDED(AchievementsPort);
  EXPECT_PROVIDED(AdsPort);
  EXPECT_PROVIDED(BoosterRushPort);
  EXPECT_PROVIDED(CommunityPort);
  EXPECT_PROVIDED(TeamsPort);
  EXPECT_PROVIDED(CutscenePort);
  EXPECT_PROVIDED(AnalyticsPort);
  EXPECT_PROVIDED(LevelReportPort);
  EXPECT_PROVIDED(DailyRewardsPort);
  EXPECT_PROVIDED(DeliveryPort);
  EXPECT_PROVIDED(DevToolsPort);
  EXPECT_PROVIDED(EventDataPort);
  EXPECT_PROVIDED(FriendsPort);
  EXPECT_PROVIDED(HudPort);
  EXPECT_PROVIDED(LevelPlayPort);
  EXPECT_PROVIDED(LevelProgressPort);
  EXPECT_PROVIDED(LivesPort);
  EXPECT_PROVIDED(MansionPort);
  EXPECT_PROVIDED(MiniGamesPort);
  EXPECT_PROVIDED(ProfilePort);
  EXPECT_PROVIDED(RewardPort);
  EXPECT_PROVIDED(SavedStoryPort);
  EXPECT_PROVIDED(SeasonPassPort);
  EXPECT_PROVIDED(EventOffersPort);
  EXPECT_PROVIDED(SessionStartPort);
  EXPECT_PROVIDED(ShopPort);
  EXPECT_PROVIDED(StoryPort);
  EXPECT_PROVIDED(TutorialPort);
  EXPECT_PROVIDED(UnlockPort);
  EXPECT_PROVIDED(BoardEventsPort);
  EXPECT_PROVIDED(LevelEventsPort);
  EXPECT_PROVIDED(EventScreensPort);
  EXPECT_PROVIDED(PanelBadgesPort);
  EXPECT_PROVIDED(ServerClockPort);
  EXPECT_PROVIDED(EventPeriodsPort);
  EXPECT_PROVIDED(TaskGoalsPort);
}

TEST(Ports, AllAreProvidedAfterTheStartAndAfterARestartAndALevelIsPlayed) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    GameSteps::GoHome(game);
    ExpectAllProvided();

    QuitHelper::RestartGame("test");
    GameSteps::GoHome(game);
    ExpectAllProvided();
    UnlockPort::Get().Activate(UnlimitedTypeEnum::Life, 1800, 0, 0);
    EXPECT_NEAR(UnlockPort::Get().GetRemainingTime(UnlimitedTypeEnum::Life), 1800, 1);

    GameSteps::EnterLevel(game, 12);
    ExpectAllProvided();
    EXPECT_TRUE(UnlockPort::Get().IsBoosterUnlocked(Match3BoosterType::Mallet));
    AutoPlay::Win(game);
    game.UntilPopup("LevelSuccessPopup", 120);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::Level), 13);
  });
}

TEST(Ports, OneThatNobodyProvidesIsAFaultInTheRunningGame) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    LivesPort::Provide(nullptr);
    LivesPort::Get();
    EXPECT_EQ(Fault::Take(), std::vector<std::string>{"LivesPort was asked, but nobody provides it"});
  });
}

}  // namespace
