#include <gmock/gmock.h>

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "game/liveops/common/BotHandler.h"
#include "game/liveops/common/ScoreCollectors.h"
#include "game/liveops/common/WildcardButtonController.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/EventPlay.h"
#include "tests/game/liveops/Calendar.h"

namespace {

using testing::AnyOf;
using testing::Each;

TEST(Bots, TheirPaceLiesAroundThePlayers) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    std::vector<int> times = BotHandler::GetBotTimers(14, 180, 360);
    EXPECT_THAT(times, Each(testing::AllOf(testing::Ge(210), testing::Le(579))));
    EXPECT_EQ(std::set(times.begin(), times.begin() + 13).size(), 13u);
    EXPECT_TRUE(BotHandler::GetBotTimers(-1, 180, 360).empty());

    for (const int pace : {100, 0}) {
      times = BotHandler::GetBotTimersNew(4, 30, pace, 120);
      EXPECT_THAT((std::array{times[0], times[2]}), Each(AnyOf(120, 130, 140)));
      EXPECT_THAT((std::array{times[1], times[3]}), Each(AnyOf(170, 190, 200, 210, 230, 250)));
    }
    times = BotHandler::GetBotTimersNew(4, 30, 300, 120);
    EXPECT_THAT(times, Each(testing::AllOf(testing::Ge(300), testing::Le(490))));
    EXPECT_EQ(std::set(times.begin(), times.end()).size(), 4u);

    EXPECT_EQ(BotHandler::GetBotScore(10000, 150, 7200), 48);
    EXPECT_EQ(BotHandler::GetBotScore(299.9, 150, 28800), 1);
    EXPECT_EQ(BotHandler::GetBotScore(-20, 150, 28800), 0);
    IBotData bot;
    EXPECT_EQ(BotHandler::GenerateBotData(bot, 150, 0, 3).UserID.size(), 9u);
    EXPECT_FALSE(bot.DisplayName.empty());
    IBotData player;
    player.TakePlayersLook();
    const std::vector<NameFaces>& suiting = APIHandler::THIS->teamModuleScriptable->NameFacesList;
    for (int i = 0; i < 200; ++i) {
      ASSERT_NE(BotHandler::GenerateBotData(bot, 150, 0, 0).Avtar, player.Avtar);
      for (const NameFaces& row : suiting) {
        if (std::ranges::count(Strings::Split(row.names, ' '), bot.DisplayName) > 0)
          ASSERT_THAT(row.faces, testing::Contains(bot.Avtar)) << bot.DisplayName;
      }
    }
  });
}

TEST(ScoreCollectors, AWinInTheLevelSceneCountsWhereItsGateIsOpen) {
  Play({.data = Player().Level(60)}, [](Game& game) {
    EventPlay::Arrive(game, "DavazuzevIvezaEvent", InMarch(5));
    // On this day, the tournament runs. So does the duel, whatever its schedule says. The star league hasn't been
    // switched on, and the player has no team.
    CheckEventActivateDeActivate::SetTimerType("DavazuzevIvezaEvent", TimerType::None);
    CheckEventActivateDeActivate::SetActivateTime("DavazuzevIvezaEvent", 0);
    TeamTournamentScoreCollect::IsEventActiveAndUnlocked = true;
    EventPlay::WinLevel(game);
    EXPECT_EQ(game.Prefs().GetInt("DavazuzevIvezaScore"), 1);
    EXPECT_EQ(game.Prefs().GetInt("StarLeagueScore"), 0);
    EXPECT_EQ(game.Prefs().GetInt("TeamTournamentScore"), 0);

    game.Prefs().Set("CurrentUser_TeamID", "7");
    TeamTournamentScoreCollect::IsEventActiveAndUnlocked = true;
    TeamTresureScoreCollect::IsEventActiveAndUnlocked = false;
    EventPlay::CountWin();
    EXPECT_EQ(game.Prefs().GetInt("TeamTournamentScore"), 1);
    EXPECT_EQ(game.Prefs().GetInt("TeamTreasureScore"), 0);
  });
}

TEST(EventHints, APressWhileOneStillOpensClosesItAsSoonAsItMay) {
  Play({.data = Player().Level(60)}, [](Game& game) {
    GameSteps::GoHome(game);
    const auto show = [&](float seconds) {
      PopupManager::Instance->Show("StarLeagueHintPopup");
      game.Advance(seconds);
    };
    const auto isOpen = [&] {
      game.Advance(0.7);
      return game.IsPopupOpen("StarLeagueHintPopup");
    };
    show(0.1);
    game.Back();
    EXPECT_FALSE(isOpen());
    show(0.1);
    game.TapAt({960, 800});
    EXPECT_TRUE(isOpen()) << "the second half of a double tap";
    game.Back();
    game.Advance(0.5);
    show(0.4);
    game.TapAt({960, 800});
    EXPECT_FALSE(isOpen());
  });
}

TEST(ActionButton, ShowsOneAtATimeAndActsOnce) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    GameObject& place = *PopupManager::Instance->DefaultContainer();
    int presses = 0;
    const auto show = [&](const char* label) {
      WildcardButtonController::instance->ShowUserActionPopup({&place, [&] { ++presses; }}, place, label);
      game.Advance(0.3);
    };
    show("One");
    show("Two");
    EXPECT_FALSE(game.Shows("Two"));
    const Vec2 point = game.PointOf("action-button");
    game.TapAt(point);
    game.TapAt(point);
    EXPECT_EQ(presses, 1);
    game.Advance(1);
    show("Three");
    EXPECT_TRUE(game.Shows("Three"));
  });
}

}  // namespace
