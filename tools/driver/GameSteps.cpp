/*
 * Takes the game through its own menus to a wanted place: past the start screen, to the home
 * scene, into a level or to a popup. Most steps first write the preferences and flags that keep
 * unasked popups away, then act through Game or the game's managers, and wait with Game::Until for
 * the result. GoHome builds on PassStartScreen, and EnterLevel on GoHome. Other functions serve
 * Game itself, such as finding a square's point or the drawer that hides a widget. The script
 * verbs for going home and for ads register themselves here.
 */
#include "tools/driver/GameSteps.h"

#include "engine/files/ContentFiles.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/ui/Text.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/core/app/SceneNames.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/store/MyDB.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/panel/SessionStartList.h"
#include "game/meta/mansion/episodes/TasksUIManager.h"
#include "game/ports/LevelProgressPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/localisation/MyLocalizationManager.h"
#include "game/shell/popups/PopContainer.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/widgets/Drawer.h"
#include "game/startup/home/MainSceneLoader.h"
#include "game/startup/loading/LoadingManager.h"
#include "tools/driver/BoardSight.h"
#include "tools/driver/Game.h"
#include "tools/driver/Script.h"
#include "tools/driver/Sight.h"

namespace {

// In seconds. The start screen may wait for a banner ad, and then for a full-screen ad.
constexpr double kStartTimeoutSeconds = 40;

Script::Answer Home(Game& game, Words& words) {
  const bool hasAllEvents = words.Take("events");
  words.End();
  // The events are marked before GoHome, so that a session that starts on the way home already
  // finds them.
  if (hasAllEvents) {
    game.Begin();
    GameSteps::PrepareStore();
    GameSteps::SkipEventDelays();
  }
  GameSteps::GoHome(game);
  return {};
}

// Only stores the choice and does not begin the game. Game::Begin reads it, so the verb has to
// come before anything that lets time pass.
Script::Answer AdsVerb(Game&, Words& words) {
  const bool isReady = words.Take("ready");
  if (!isReady && !words.Take("on")) throw Script::Misused();
  words.End();
  GameSteps::PrepareStore();
  Preferences::SetInt(GameSteps::kAdsKey, isReady ? GameSteps::kAdsReady : 1);
  return {};
}

// True if the object has the name `what`. If `what` is in quotation marks, true if the object shows this text.
bool IsMeant(const GameObject& object, std::string_view what) {
  // A quoted text must match the whole shown text, unlike in Game::Shows, where a part is enough.
  if (!what.starts_with('"')) return Sight::IsCalled(object, what);
  const auto* const text = object.Get<Text>();
  return text && Concat("\"", text->Shown(), "\"") == what;
}

// True if the drawer hides an object with the name or text `what`. Objects that would be inactive even in an open
// drawer don't count.
bool HasHidden(const Drawer& drawer, const GameObject& object, std::string_view what) {
  // Walks down the tree from the drawer. An object counts if the drawer hides it and its name or
  // text fits.
  const bool isHidden = drawer.Hides(object);
  if (isHidden && IsMeant(object, what)) return true;
  return std::ranges::any_of(object.ChildList(), [&](const auto& child) {
    // An inactive child is followed only where the drawer's hiding begins, that is, where the
    // parent is not hidden but the child is. Further down, an inactive child would stay inactive
    // in an open drawer, so it and all below it are left out.
    const bool mayShow = child->IsActive() || (!isHidden && drawer.Hides(*child));
    return mayShow && HasHidden(drawer, *child, what);
  });
}

// The constant exists for its initializer, which registers the verbs as the program starts. The
// second verb is added only if the first call returns true.
const bool kAdded = Script::AddVerb("home [events]", Home) && Script::AddVerb("ads on | ready", AdsVerb);

}  // namespace

void GameSteps::OpenPopup(Game& game, const std::string& name) {
  // A scene opened on its own may have no place for popups, so load a stage for them, along with
  // the object for the back key.
  if (!Scenes::FindOne<PopContainer>()) {
    Scenes::LoadNow("PopupStage");
    GameObject::Spawn("screens/BackKey");
  }
  game.Until("popups can show", [] { return PopupManager::Instance && PopupManager::Instance->DefaultContainer(); });
  // Show would return the open popup as it is, with its old contents.
  if (game.IsPopupOpen(name)) throw DriverFailure(Concat("\"", name, "\" is open already: close it first"));
  // Show reports failure through its result, so a popup that does not open ends in an error here
  // rather than in a later timeout.
  if (!PopupManager::Instance->Show(name)) throw DriverFailure(Concat("\"", name, "\" does not open"));
}

// Each wait also ends if the start screen is gone, because ads and the language question may or
// may not come. Called when the start screen is already gone, it passes through without a tap.
void GameSteps::PassStartScreen(Game& game) {
  // Returns the name of the button to tap, or null if neither shows. The button with an ad is
  // preferred if both are there.
  const auto offered = [&] {
    return game.Find("startWithAd") ? "startWithAd" : game.Find("start") ? "start" : nullptr;
  };
  const auto isGone = [] { return !Scenes::Get(SceneNames::kPreloader) && !Scenes::Get(SceneNames::kWelcome); };
  const auto asksLanguage = [&] { return game.IsPopupOpen("LanguageSelectPopup"); };
  game.Until("the start screen waits", [&] { return isGone() || offered() || asksLanguage(); }, kStartTimeoutSeconds);
  if (asksLanguage()) game.Tap("LanguageSelectPopup/close");
  game.Until("the start screen offers to play", [&] { return isGone() || offered(); });
  // The wait may have ended because the screen is gone. `offered` would then return null, which
  // must not become a string.
  if (!isGone()) game.Tap(offered());
  const auto showsAd = [&] { return game.Find("AdCard") || game.Find("AdCard(Clone)"); };
  game.Until("the start screen is gone or shows an ad", [&] { return isGone() || showsAd(); }, kStartTimeoutSeconds);
  if (showsAd()) game.Tap("edges/close");
  // The language question can come before the start button or after it, so it is handled in both
  // places.
  game.Until("the start screen is gone or asks", [&] { return isGone() || asksLanguage(); }, kStartTimeoutSeconds);
  if (asksLanguage()) game.Tap("LanguageSelectPopup/close");
  game.Until("the start screen is gone", isGone, kStartTimeoutSeconds);
}

// The preferences and flags come first, because PassStartScreen may be what begins the game. The
// popups they hold back would otherwise cover the home screen.
void GameSteps::GoHome(Game& game) {
  PrepareStore();
  Preferences::SetInt("LanguageSelect", 1);
  for (const char* const mark : {DBKeys::GameStartFirstTime2, DBKeys::GameLongVideoKey, DBKeys::GameStartFirstTime}) {
    Preferences::SetText(mark, mark);
  }
  // Written only if missing, so a stored game keeps its own state of the hint.
  if (!Preferences::Has(TasksUIManager::FirstTaskHint)) Preferences::SetInt(TasksUIManager::FirstTaskHint, 2);
  // The calendar, the wheel and the offer after a lost level count as shown in this run of the game. Otherwise they
  // would open by themselves.
  GlobalVariable::IsFirstTimePopupOpen = GlobalVariable::IsFirstTimeSpinWheelPopupOpen = true;
  SessionStartList::HasOfferedComfort = true;
  // The starter offer counts as seen too, and isn't due again.
  if (!Preferences::Has(DBKeys::StarterPackPopupShow)) {
    Preferences::SetInt(DBKeys::StarterPackPopupShow, 1);
    // The largest possible interval, so that the offer's level does not come.
    Preferences::SetInt(DBKeys::StarterPackLevelInverval, std::numeric_limits<int>::max());
  }
  PassStartScreen(game);
  const auto isSettled = [] { return !LoadingManager::Instance->IsLoading(); };
  game.Until("the curtain is open", isSettled);
  // The main scene may be there already, for instance if GoHome is called twice. Then it is not
  // loaded again.
  if (!Scenes::Get(SceneNames::kMain)) LoadingManager::Instance->LoadMainScene();
  // The order matters: the scene's loader is looked up and used only once loading is over. The
  // session must have started, and the fade must be gone.
  game.Until("the main scene is free", [&] {
    return isSettled() && Scenes::FindOne<MainSceneLoader>()->HasStartedSession() && !Scenes::Find("MainCanvas/Fade");
  });
}

// Returns an empty list as long as there is no popup manager, so Game::IsPopupOpen can be asked at
// any time.
std::vector<std::string> GameSteps::OpenPopups() {
  std::vector<std::string> open;
  if (!PopupManager::Instance) return open;
  for (const GamePopup* const popup : PopupManager::Instance->OpenPopups()) open.push_back(popup->Object().Name());
  return open;
}

void GameSteps::PrepareStore() { MyDB::CheckFirstRun(); }

// Changes nothing. The message lists the known codes, so that a typing error is easy to put right.
void GameSteps::DemandLanguage(const std::string& code) {
  const LanguageCollection& known = MyLocalizationManager::LanguageCollection();
  if (known.HasLanguageSupport(code)) return;
  std::vector<std::string> codes;
  for (const LanguageData& language : known.LanguageList) codes.push_back(language.LanguageCode);
  throw DriverFailure(Concat("there is no language \"", code, "\"; the game speaks ", Strings::Join(codes, ", ")));
}

void GameSteps::SetLanguage(const std::string& code) {
  DemandLanguage(code);
  // The region follows the language only if the device does not have that language already.
  // Otherwise the device keeps the region it was given.
  if (Device device = Device::Current(); device.language != code) {
    device.region = MyLocalizationManager::LanguageCollection().LanguageDictByCode.at(code).Region;
    Device::Change(device);
    // In some countries the game first asks whether it may show personal ads. Count this as answered.
    Preferences::SetInt("ConsentFormOpenOnce", 1);
  }
  PrepareStore();
  // The stored code serves a manager that starts later, and the call below tells one that already
  // runs.
  Preferences::SetText(MyLocalizationManager::kLanguageKey, code);
  if (MyLocalizationManager::Instance) MyLocalizationManager::Instance->ChangeLanguage(code);
}

// The level scene is loaded from the main scene in both cases: a running level is left first, and
// from elsewhere GoHome leads there. The level number must be set before the scene loads.
void GameSteps::EnterLevel(Game& game, int level) {
  constexpr double kLimit = 60;
  const auto hasArrived = [](const char* scene) {
    return Scenes::Active().Name() == scene && !LoadingManager::Instance->IsLoading();
  };
  if (Scenes::Active().Name() == SceneNames::kLevel) {
    LoadingManager::Instance->LoadMainScene();
    game.Until("the level is left", [&] { return hasArrived(SceneNames::kMain); }, kLimit);
  } else {
    GoHome(game);
  }
  LevelProgressPort::Get().JumpToLevel(level);
  // Reset what the last level may have left, as the level's window does: that it was a tip level, its boosters, and the
  // higher price of more moves.
  UnlockPort::Get().ClearTipLevelFlag();
  OutOfMovePopUp::OutOfMoveRewardData::ResetOutOfMoveData();
  MyCandyLevelMaster::Instance->selectedBoostersToLoad = {};
  LoadingManager::Instance->LoadMatch3Scene();
  // An active scene is not enough, since the curtain may still be closed or the board not yet
  // there.
  game.Until("the level has opened", [&] { return hasArrived(SceneNames::kLevel) && BoardSight::HasBoard(); }, kLimit);
}

// Does nothing if there is no controller for the server's time. Game::SetUtc passes the difference
// to the old time, which may be negative.
void GameSteps::SkipTime(TimeSpan span) {
  if (ServerTimeCheckController::instance) ServerTimeCheckController::instance->Skip(span);
}

std::optional<Vec2> GameSteps::PointOf(Square square) {
  const MyBoardManager* const board = MyBoardManager::Instance;
  const SquarePos pos{square.column, square.row};
  // HasBoard comes first, so that neither the square nor the board is used without a board.
  // Game::PointOf turns the empty result into an error.
  if (!BoardSight::HasBoard() || !pos.squareItemModel()) return std::nullopt;
  return board->WorldPositionToScreenCoordinates(board->SquarePositionToRealGlobalPosition(pos));
}

// Returns where to press to open the first drawer that hides `what`. The result is empty if no
// drawer does, or if the opener can't be pressed at the moment. Game::ReachFound then simply asks
// again in its next pass.
std::optional<Vec2> GameSteps::DrawerPointFor(const std::string& what) {
  for (const Drawer* const drawer : Scenes::FindAll<Drawer>()) {
    if (HasHidden(*drawer, drawer->Object(), what)) return Sight::ReachOf(drawer->Opener()).point;
  }
  return {};
}

// Sets one mark for each schedule file, under the event name written in the file rather than the
// file's own name.
void GameSteps::SkipEventDelays() {
  for (const std::string& file : ContentFiles::List("collections/schedules", ".json")) {
    CheckEventActivateDeActivate::SetActivateFirstNextTime(ContentFiles::ReadJson(file)["EventName"].Text());
  }
}
