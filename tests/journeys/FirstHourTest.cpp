#include <gmock/gmock.h>

#include "engine/json/Format.h"
#include "engine/objects/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/screens/userpanel/UserPanel.h"
#include "game/shell/turns/Turns.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Play.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/Blemishes.h"
#include "tools/driver/Cutscenes.h"
#include "tools/driver/Story.h"

namespace {

using enum ScoreTypeEnum;
using testing::IsEmpty;
using testing::SizeIs;

constexpr int kLastLevel = 12;
constexpr int kLostLevel = 8;
constexpr int kFirstLevelInGerman = 9;
constexpr int kMovesToSpare = 2;
constexpr int kFullLives = 5;
constexpr double kSettle = 1;
constexpr double kLongWay = 30;

const std::map<int, Match3BoosterType> kUnlocks = {{9, Match3BoosterType::Mallet},
                                                   {13, Match3BoosterType::CrossBooster}};

int Owned(ScoreTypeEnum kind) { return DataStoreManager::GetAmount(kind); }

// A player who looks at every screen, and tries every button and the back key.
class Newcomer {
 public:
  explicit Newcomer(Game& game) : game(game) {}

  // Wins the level. The back key must not close the success popup.
  void Win() {
    const int coins = Owned(Coin);
    const int level = Level();
    Match3TutorialController::Instance->EndTutorials();
    Match3LimitsDataManager::Instance->SetMovesLeft(kMovesToSpare);
    AutoPlay::Win(game);
    game.Until("the way on is offered", [&] { return game.Find("LevelSuccessPopup/continue"); }, 4 * kLongWay);
    game.Advance(kSettle);
    Look("the success popup");
    EXPECT_EQ(game.Text("coinsWon"), Concat("+", Owned(Coin) - coins));
    EXPECT_EQ(Owned(Star), level > 1 ? level - 1 : level) << "the first one has paid for a task";
    EXPECT_FALSE(game.Find("Tools/rack"));
    game.Back();
    game.Tap("LevelSuccessPopup/continue");
    game.Until("the popup has gone", [&] { return !game.IsPopupOpen("LevelSuccessPopup"); });
  }

  void LoseAndGoHome() {
    LevelRoad::RunOutOfMoves(game);
    for (int warning = 0; warning < 3 && game.IsPopupOpen("OutOfMovePopUp"); ++warning) {
      Look("the out-of-moves popup");
      game.Back();
      game.Tap("OutOfMovePopUp/close");
      game.Advance(kSettle);
    }
    game.UntilPopup("LevelEnterPopup");
    Look("the offer to try again");
    game.Back();
    game.UntilScene("MainScene");
  }

  void ComeHome() {
    const auto isHome = [] { return Scenes::Active().Name() == "MainScene" && !LoadingManager::Instance->IsLoading(); };
    game.Until("the player is home", isHome, kLongWay);
    game.Advance(2 * kSettle);
    game.Until("the film is over", [&] { return !game.Find("skip"); }, kLongWay);
    Cutscenes::Watch(game);
    game.Advance(kSettle);
    if (game.Find("hintSpot")) DoFirstTask();
    Listen();
    for (int windows = 0; windows < 5 && IsCovered(); ++windows) {
      CloseFrontmost();
      game.Advance(0.2);
      Listen();
    }
    for (const auto& [level, booster] : kUnlocks) {
      EXPECT_EQ(UnlockPort::Get().IsBoosterUnlocked(booster), level <= Level()) << level;
    }
    CloseAll();
  }

  // Waits until the main screen has shown everything that it shows by itself. That must be one thing at a time, and in
  // this order.
  void Listen() {
    const std::vector<std::string> order = {"landing", "remark", "new task", "window"};
    std::vector<std::string> heard = {order.front()};
    const auto isOver = [&] {
      const std::vector<std::string> now = WhoSpeaks();
      EXPECT_THAT(now, SizeIs(testing::Le(1))) << "at level " << Level();
      if (!now.empty() && now.front() != heard.back()) {
        EXPECT_GT(std::ranges::find(order, now.front()), std::ranges::find(order, heard.back())) << "level " << Level();
        heard.push_back(now.front());
      }
      return !GameSteps::OpenPopups().empty() ||
             (!Turns::HasAnyTurn() && ProcessInputBlocker::Instance->CanInteractWithUi());
    };
    game.Until("the main screen has said all", isOver, kLongWay);
  }

  void DoFirstTask() {
    Look("first-task");
    Story::Pay(game, 1);
    for (game.Advance(kSettle); Cutscenes::IsRunning(); game.Advance(kSettle)) Cutscenes::Watch(game);
    EXPECT_EQ(game.Prefs().GetInt("FirstTaskHint"), 2);
  }

  void CheckCounters() {
    Look("home");
    EXPECT_EQ(game.Text("hud/coins"), FormatLocal("{0:n0}", Owned(Coin)));
    EXPECT_EQ(game.Text("hud/stars"), Concat(Owned(Star)));
    if (!game.Get<UnlimitedTypeManager>()->IsUnLimitedLifeRunning()) {
      EXPECT_EQ(game.Text("lifeCount"), Concat(Owned(Life)));
      EXPECT_EQ(game.Text("hud/lives/amount") == Terms::Get("Full"), Owned(Life) == kFullLives);
    }
    EXPECT_EQ(game.Text("play/note"), Terms::Get("Level {0}", {FormatValue(Level())}));
  }

  void TryEveryButton() {
    std::vector<std::string> tried;
    for (Button* const button : game.Find("hud")->GetBelow<Button>()) {
      // The buttons of all events are called "face", so add the name of the event's object.
      const GameObject& object = button->Object();
      const std::string name =
          Concat("hud/", object.Name() == "face" ? object.Parent()->Name() + "/" : "", object.Name());
      if (!button->IsEnabled() || !game.Find(name) || name == "hud/gear") continue;
      // The tile games have a scene and tests of their own.
      if (name == "hud/tileGame") continue;
      const auto before = game.Texts();
      game.Tap(tried.emplace_back(name));
      game.Advance(kSettle);
      game.Until("the loader has gone", [] { return !ProcessInputBlocker::Instance->IsProcessLoadingOpen(); });
      EXPECT_TRUE(game.Texts() != before || IsCovered()) << name << " does nothing";
      game.Until("input is let through", [] { return ProcessInputBlocker::Instance->CanInteractWithUi(); });
      CloseAll();
      game.Advance(2 * kSettle);
    }
    EXPECT_THAT(tried, testing::IsSupersetOf({"hud/profile", "hud/lives", "hud/play"}));
    game.Back();
    game.UntilPopup("GameQuit");
    CloseAll();
  }

  void SpeakGerman() {
    for (const char* const button : {"hud/gear", "allSettings", "SettingsPopup/language"}) game.Tap(button);
    game.TapText("Deutsch");
    game.Tap("LanguageSelectPopup/confirm");
    game.UntilPopup("SettingsPopup");
    CloseAll();
    EXPECT_EQ(game.Text("play/label"), "Spielen");
  }

  void Enter() {
    LevelRoad::OpenDoor(game);
    Look("the door");
    EXPECT_FALSE(game.Find("NewItem/sign"));
    game.Tap("LevelEnterPopup/play");
    game.Until("the door has gone", [&] { return !game.IsPopupOpen("LevelEnterPopup"); });
    game.Advance(kSettle);
    LevelRoad::UntilPlaying(game);
  }

  int Level() const { return game.Prefs().GetInt("Level", 1); }

 private:
  void Look(const std::string& screen) {
    game.Advance(kSettle);
    // A trophy that was just won may still be growing on the screen. Look again when it has finished.
    if (!FindBlemishes().empty()) game.Advance(kSettle);
    EXPECT_THAT(FindBlemishes(), IsEmpty()) << screen << " at level " << Level();
  }

  std::vector<std::string> WhoSpeaks() const {
    std::vector<std::string> now;
    const auto add = [&](bool speaks, const char* who) {
      if (speaks) now.push_back(who);
    };
    add(game.Find("hud/flights/event-icon"), "landing");
    add(game.Find("remarkPanel"), "remark");
    add(game.Find("newTasks/cards") || game.Find("newTasks/box"), "new task");
    add(!GameSteps::OpenPopups().empty(), "window");
    return now;
  }

  static bool IsCovered() { return !GameSteps::OpenPopups().empty() || UserPanel::instance->IsUserPanelActive(); }

  // Closes the popup in front with the back key. The popup about stars and the reward screen only close at a tap.
  void CloseFrontmost() {
    if (game.IsPopupOpen("StarInfoPopup")) return game.Tap("StarInfoPopup/frame");
    // The back key would also collect the pass's unlimited lives. They would hide the number of lives, which this test
    // checks.
    if (game.IsPopupOpen("SeasonPassUIPanel")) return game.Tap("SeasonPassUIPanel/close");
    if (!game.IsPopupOpen("RibbonRewardScreen")) return game.Back();
    game.Tap("RibbonRewardScreen/done");
    game.Until("the reward has gone", [&] { return !game.IsPopupOpen("RibbonRewardScreen"); });
  }

  void CloseAll() {
    for (int press = 0; press < 3 && IsCovered(); ++press) {
      Look(testing::PrintToString(GameSteps::OpenPopups()));
      CloseFrontmost();
      game.Advance(kSettle);
    }
    if (IsCovered()) throw DriverFailure("the back key does not lead home", game.Describe());
  }

  Game& game;
};

TEST(FirstHour, EveryScreenButtonAndCounterHoldsThroughTwelveLevels) {
  Play({}, [](Game& game) {
    Log::OnLine.Add(Forever(), [](LogKind kind, const std::string& line) { EXPECT_LT(kind, LogKind::Error) << line; });
    Newcomer player(game);
    GameSteps::PassStartScreen(game);
    LevelRoad::UntilPlaying(game);
    for (int level = 2; level <= kLastLevel + 1; ++level) {
      player.Win();
      ASSERT_EQ(player.Level(), level);
      player.ComeHome();
      if (level == kFirstLevelInGerman) player.SpeakGerman();
      player.CheckCounters();
      if (level == kLostLevel || level == kLastLevel) player.TryEveryButton();
      player.Enter();
      if (level != kLostLevel) continue;
      player.LoseAndGoHome();
      player.ComeHome();
      EXPECT_EQ(Owned(Life), kFullLives - 1);
      player.CheckCounters();
      player.Enter();
    }
  });
}

}  // namespace
