#include "tests/journeys/month/Regular.h"

#include <gtest/gtest.h>

#include "engine/device/StandIns.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/app/SceneNames.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/level/lives/LivesPopup.h"
#include "game/liveops/panel/ListedButton.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/screens/TimedTaskPopup.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/social/teams/TeamManager.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/TileMatchPlayer.h"
#include "tests/journeys/month/Habits.h"
#include "tests/journeys/month/Haste.h"
#include "tests/journeys/month/Spending.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/BoardSight.h"
#include "tools/driver/Game.h"
#include "tools/driver/Sight.h"
#include "tools/driver/Story.h"
#include "tools/driver/TrayPlay.h"

namespace {

using enum ScoreTypeEnum;

constexpr double kGlance = 0.25;
constexpr int kGlancesToRead = 3;
constexpr int kGlancesBeforeBackKey = 32;
constexpr int kGlancesOfCalm = 6;
constexpr int kGlancesOfADeadEnd = 1200;
constexpr int kMaxVisitsInARow = 20;
constexpr int kLastBoosters = 8;

constexpr const char* kCallers[] = {"dockCalendar",
                                    "dockPlayTime",
                                    "dockTasks",
                                    "dockTrophies",
                                    "dockBackpack",
                                    "passButton",
                                    "wheelButton",
                                    "harvestButton",
                                    "hatButton",
                                    "endlessButton",
                                    "leagueButton",
                                    "blastButton",
                                    "springButton",
                                    "raceButton",
                                    "duelButton",
                                    "lavaButton",
                                    "treasureButton",
                                    "tournamentButton",
                                    "teamQuestButton",
                                    "fortuneButton",
                                    "huntButton",
                                    "rushButton",
                                    "granny",
                                    "inboxButton",
                                    "tip",
                                    "post",
                                    "team"};

constexpr std::pair<const char*, Match3BoosterType> kDoorBoosters[] = {
    {"LevelEnterPopup/bombAndRocket", Match3BoosterType::BombAndRocket},
    {"LevelEnterPopup/propellers", Match3BoosterType::DoublePropellers},
    {"LevelEnterPopup/multicolour", Match3BoosterType::MultiColorBooster}};

bool IsIn(const char* scene) { return Scenes::Active().Name() == scene; }

bool IsBetweenEpisodes() { return Story::OpenTasks().empty() && !QuestTaskController::Instance->IsStoryOver(); }

GameObject* OnHud(const std::string& name) {
  GameObject* const object = Scenes::Find("hud/" + name);
  return object && object->IsActiveInTree() ? object : nullptr;
}

// Returns the buttons of the main screen that the player presses, in this order. Events that are missing in kCallers
// come last.
std::vector<std::string> Callers() {
  std::vector<std::string> names(std::begin(kCallers), std::end(kCallers));
  for (const ListedButton* const button : Scenes::FindAll<ListedButton>()) {
    const std::string& name = button->Object().Name();
    if (std::ranges::find(names, name) == names.end()) names.push_back(name);
  }
  return names;
}

bool Matches(const GameObject& button, const std::string& name) {
  if (!name.starts_with('@')) return Sight::IsCalled(button, name);
  const Text* const label = button.GetFirstBelow<Text>();
  return label && label->Shown() == name.substr(1);
}

// Returns the button's path and place. The path alone isn't enough, because the rows of a list have the same one. The
// place is rounded, because a button may sway.
std::string PlaceOf(const GameObject& button, Vec2 point) {
  constexpr int kCoarseness = 40;
  return Concat(button.Path(), int(point.x) / kCoarseness, ",", int(point.y) / kCoarseness);
}

std::string Offered() {
  std::string names;
  for (Button* const button : Scenes::FindAll<Button>()) {
    if (Sight::ReachOf(button->Object()).point) names += " " + Sight::ShortPath(button->Object());
  }
  return names;
}

}  // namespace

int Regular::Level() const { return game.Prefs().GetInt(DBKeys::Level, 1); }

void Regular::Settle() {
  pressed.clear();
  for (int calm = 0, all = 0; calm < kGlancesOfCalm; game.Advance(kGlance)) {
    if (++all > kGlancesOfADeadEnd) throw DriverFailure("a dead end at " + screen + ":" + Offered(), game.Describe());
    calm = Respond() ? 0 : calm + 1;
  }
  isComingHome = false;
  diary.CheckWallet();
}

bool Regular::Respond() {
  const std::string front = FrontScreen();
  if (front != screen) Arrive(front);
  ++glances;
  if (screen != "home" && Haste::Interrupts(game)) return true;
  if (screen == "start screen") {
    GameSteps::PassStartScreen(game);
  } else if (screen == "cutscene") {
    Cutscenes::Watch(game, {.skips = Level() % 3 != 0});
  } else if (screen == "board") {
    PlayBoard();
  } else if (screen == "first task") {
    Story::OpenList(game);
  } else if (screen != "home" && screen != "curtain" && (glances >= kGlancesToRead || Haste::IsHasty())) {
    WorkScreen();
  }
  return screen != "home";
}

std::string Regular::FrontScreen() const {
  if (Scenes::Get(SceneNames::kPreloader) || Scenes::Get(SceneNames::kWelcome)) return "start screen";
  if (!LoadingManager::Instance || LoadingManager::Instance->IsLoading()) return "curtain";
  if (Cutscenes::IsRunning()) return "cutscene";
  if (const auto popups = GameSteps::OpenPopups(); !popups.empty()) return popups.back();
  if (IsIn(SceneNames::kLevel)) {
    const Ref<Match3GameplayStateManager> state = Match3GameplayStateManager::Instance;
    if (!BoardSight::HasBoard() || state->HasEnded()) return "curtain";
    return state->BoardState() == BoardStateEnum::Lock ? "level's opening" : "board";
  }
  if (Input::IsBlocked() || !ProcessInputBlocker::Instance->CanInteractWithUi()) return "curtain";
  if (OnHud("hintSpot")) return game.Find("hud/hintSpot") ? "first task" : "curtain";
  GameObject* const play = OnHud("bottom/play");
  return play && Sight::ReachOf(*play).point ? "home" : "panel";
}

void Regular::Arrive(const std::string& front) {
  screen = front;
  glances = 0;
  diary.Note("sees " + screen);
  if (!game.IsPopupOpen(screen)) return;
  met.insert(screen);
  const bool isUnasked =
      !hasAsked && GameSteps::OpenPopups().size() == 1 && IsIn(SceneNames::kMain) && screen != "LevelEnterPopup";
  if (isComingHome && isUnasked && std::ranges::count(diary.greetings.back(), screen) == 0) {
    diary.greetings.back().push_back(screen);
    diary.Note("is greeted by " + screen);
  }
}

void Regular::WorkScreen() {
  if (Input::IsBlocked()) return void(glances = 0);
  if (screen == "TasksPopup" && !IsBetweenEpisodes() && !game.Find("cards")) return WorkTaskList();
  if (screen == "LevelEnterPopup" && wantsToPlay) return WorkDoor();
  if (Buys()) return;
  if (Press(Habits::WishesOn(screen), true) || glances * kGlance < Habits::PatienceOn(screen)) return;
  const std::vector<std::string> waysOut = Habits::WaysOutOf(screen);
  if (Press(waysOut, false) || (!waysOut.empty() && glances < kGlancesBeforeBackKey)) return;
  glances = 0;
  hasAsked = false;
  diary.Note("presses the back key");
  game.Back();
}

bool Regular::Press(const std::vector<std::string>& names, bool once) {
  const std::vector<Button*> buttons = Scenes::FindAll<Button>();
  for (const std::string& name : names) {
    for (Button* const button : buttons) {
      GameObject& object = button->Object();
      if (!Matches(object, name)) continue;
      const std::optional<Vec2> point = Sight::ReachOf(object).point;
      if (!point || (once && !pressed.insert(PlaceOf(object, *point)).second)) continue;
      diary.Note("presses " + Sight::ShortPath(object));
      game.TapAt(*point);
      Haste::PressAgain(game, *point);
      glances = 0;
      hasAsked = once;
      return true;
    }
  }
  return false;
}

std::optional<int> Regular::AffordableTask() const {
  for (const int id : Story::OpenTasks()) {
    const ActiveTaskPtr task = game.Get<MyQuestManager>()->activeQuestCollection->FindTaskById(id);
    const int price = task->State == TaskStateEnum::InProgress ? task->TaskInfo->TaskPrice().Value : 0;
    if (task->State != TaskStateEnum::InCountdown && price <= DataStoreManager::GetAmount(Star)) return id;
  }
  return std::nullopt;
}

void Regular::WorkTaskList() {
  glances = 0;
  Story::OpenList(game);
  Story::ClaimGifts(game);
  if (FrontScreen() != screen) return;
  if (const std::optional<int> task = AffordableTask()) {
    diary.Note(Concat("pays task ", *task));
    return Story::Pay(game, *task);
  }
  if (!Press({"close"}, false)) game.Back();
}

void Regular::SpendStars() {
  for (int visit = 0; AffordableTask(); ++visit) {
    if (visit == kMaxVisitsInARow) throw DriverFailure("the story does not go on", game.Describe());
    Visit("tasks");
  }
  if (IsBetweenEpisodes()) Visit("tasks");
}

// Chooses boosters before a level. The player keeps the last ones for a level that was lost before, and buys more after
// two losses.
void Regular::WorkDoor() {
  for (const auto& [button, booster] : kDoorBoosters) {
    const bool hasOne = DataStoreManager::GetAmount(booster) > (lossesInARow > 0 ? 0 : kLastBoosters);
    const bool buysThem = lossesInARow > 1 && Spending::CanSpare(BoosterInfoData::Get().BoosterPrice(booster));
    if ((hasOne || buysThem) && Press({button}, true)) return;
  }
  if (Press({"LevelEnterPopup/play", "LevelEnterPopup/retry"}, false)) wantsToPlay = false;
}

// Buys only what the player needs now, for example lives when there are none left for a level.
bool Regular::Buys() {
  if (screen == "OutOfMovePopUp") {
    if ((hasBoughtMoves && !Spending::IsCareless()) || !Spending::IsWorthMoves(game, winsInARow)) return false;
    return hasBoughtMoves = Press({"playOn"}, false);
  }
  if (screen == "LivesPopup")
    return wantsToPlay && Spending::CanSpare(LivesPopup::kRefillPrice) && Press({"refill"}, true);
  if (screen == "BoosterPurchasePopup") return wantsToPlay && Press({"buy"}, true);
  if (screen == "TimedTaskPopup") return Spending::CanSpare(TimedTaskPopup::kFinishNowPrice) && Press({"finish"}, true);
  return false;
}

void Regular::PlayBoard() {
  diary.place = "level";
  if (!std::exchange(isComingHome, true)) diary.greetings.emplace_back();
  const Match3GameplayStateManager& state = *Match3GameplayStateManager::Instance;
  AutoPlay::PlayLevel(game, AutoPlay::Skill::Beginner, &Spending::WantsTools);
  if (!state.HasEnded()) {
    diary.Note("takes his tools");
    Spending::StrikeWithTools(game);
  }
  if (!state.HasEnded()) AutoPlay::PlayLevel(game, AutoPlay::Skill::Beginner);
  diary.Note(state.IsComplete() ? "wins" : "runs out of moves");
}

bool Regular::PlayLevel() {
  const bool hasLife =
      DataStoreManager::GetAmount(Life) > 0 || DataStoreManager::GetAmount(UnlimitedTypeEnum::Life) > 0;
  if (!hasLife && !Spending::CanSpare(LivesPopup::kRefillPrice)) return false;
  const int level = Level();
  wantsToPlay = true;
  hasBoughtMoves = false;
  Visit("bottom/play");
  wantsToPlay = false;
  const bool hasWon = Level() > level;
  ++(hasWon ? diary.wins : diary.losses);
  lossesInARow = hasWon ? 0 : lossesInARow + 1;
  winsInARow = hasWon ? winsInARow + 1 : 0;
  return true;
}

void Regular::Visit(const std::string& button) {
  if (FrontScreen() != "home") Settle();
  diary.place = button;
  diary.Note("opens " + button);
  try {
    game.Tap("hud/" + button);
  } catch (const DriverFailure&) {
    // A window has opened by itself in the meantime, or a hasty player has pressed something twice.
    if (FrontScreen() == "home" && !Haste::IsHasty()) throw;
    if (FrontScreen() == "home") game.Back();
    Settle();
    game.Tap("hud/" + button);
  }
  game.Advance(2 * kGlance);
  if (FrontScreen() == "home") diary.Note("only reads " + game.Texts().front());
  Settle();
}

void Regular::AnswerCalls() {
  for (const std::string& name : Callers()) {
    const GameObject* const button = OnHud(name);
    const Button* const face = button ? button->GetFirstBelow<Button>() : nullptr;
    if (!face) {
      known.erase(name);
      continue;
    }
    const auto isMarked = [&] { return OnHud(name + "/mark") || OnHud(name + "/badge"); };
    if (!known.insert(name).second && !isMarked()) continue;
    Visit(&face->Object() == button ? name : Concat(name, "/", face->Object().Name()));
    if (isMarked()) diary.Note("the mark stays on " + name);
  }
}

void Regular::JoinTeam() {
  game.Tap("hud/team");
  game.Tap("findTab");
  game.Tap("keyword");
  game.Type("Early Birds\n");
  game.Tap("view");
  game.Tap("join");
  game.Until("he is in the team", &TeamManager::IsJoinedTheTeam);
  Settle();
}

void Regular::PlayTileGames() {
  diary.place = "tile games";
  game.Tap("hud/tileGame");
  game.Tap("trayGame/play");
  TrayPlay::UntilPlaying(game);
  EXPECT_TRUE(TrayPlay::PlaySolution(game));
  game.Tap("WinPopup2/home");
  game.UntilScene(SceneNames::kMain);
  Settle();

  game.Tap("hud/tileGame");
  game.Tap("dockGame/play");
  game.UntilScene("TileMatch");
  tilematch::AwaitBoard(game);
  EXPECT_TRUE(tilematch::WinTileMatchLevel(game));
  game.Tap("home");
  game.UntilScene(SceneNames::kMain);
  Settle();
}

void Regular::DownloadEpisodes() {
  game.Tap("download4");
  Settle();
  Visit("tasks");
  for (const int area : {4, 5}) EXPECT_TRUE(MyAssetBundleManager::instance->IsAreaLocallyCached(area)) << area;
}

void Regular::BreakOff() {
  diary.Note("breaks off");
  Press({std::vector<std::string>{"bottom/play", "tasks", "dockCalendar", "shop"}[int(Haste::Moment(4))]}, false);
  game.Advance(Haste::Moment(6));
}

void Regular::BuyCoins() {
  const int before = DataStoreManager::GetAmount(Coin);
  StandIns::AnswerNext("Purchases.Buy", "buy");
  game.Tap("hud/shop");
  game.Tap("Shop_PopUp/buy");
  Settle();
  EXPECT_GT(DataStoreManager::GetAmount(Coin), before);
}
