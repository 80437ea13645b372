/*
 * Runs one level from loading to win or loss. OnStart chooses the level, spawns the board from its
 * record and fits it to the screen; play begins when SetStartPlayingGame is called. From then on
 * Config::gameState decides what the pause button and the back key do. It goes from START to
 * PLAYING, to PAUSE or SHOP and back, and ends in WIN or LOSE, though a revive leads back to
 * PLAYING. Next and replay both load the scene again, so OnStart runs anew for each level.
 */
#include "game/minigames/tray/screen/GamePlayManager.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/files/Assets.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "engine/run/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/board/GameLevelManager.h"
#include "game/minigames/tray/popups/FreeItemPopup.h"
#include "game/minigames/tray/popups/LosePopup2.h"
#include "game/minigames/tray/popups/PausePopup2.h"
#include "game/minigames/tray/popups/RewardPopup.h"
#include "game/minigames/tray/popups/ShopPopup2.h"
#include "game/minigames/tray/popups/WinPopup2.h"
#include "game/minigames/tray/screen/LoadSceneManager.h"
#include "game/minigames/tray/screen/StarGroup.h"
#include "game/services/analytics/events/ByteBrewEvents.h"

REGISTER(GamePlayManager);

namespace {

using GameState = Config::GAME_STATE;

constexpr float kViewsDelay = 0.2f;
constexpr int kLevelsPerBackdrop = 10;

}  // namespace

void GamePlayManager::Describe(Description<GamePlayManager>& type) {
  using Self = GamePlayManager;
  type.Field("level", &Self::level)
      .Field("isTest", &Self::isTest)
      .Field("isPlayTest", &Self::isPlayTest)
      .Field("InfoPanel", &Self::InfoPanel)
      .Field("levelTemplate", &Self::levelTemplate)
      .Field("btnPause", &Self::btnPause)
      .Field("btnUndo", &Self::btnUndo)
      .Field("btnSuggest", &Self::btnSuggest)
      .Field("btnShuffle", &Self::btnShuffle)
      .Field("btnExtractor", &Self::btnExtractor)
      .Field("txtLevel", &Self::txtLevel)
      .Field("starGroup", &Self::starGroup)
      .Field("lockGroup", &Self::lockGroup)
      .Field("pausePopup", &Self::pausePopup)
      .Field("winPopup", &Self::winPopup)
      .Field("losePopup", &Self::losePopup)
      .Field("freeItemPopup", &Self::freeItemPopup)
      .Field("rewardPopup", &Self::rewardPopup)
      .Field("shopPopup", &Self::shopPopup)
      .Field("tut1Obj", &Self::tut1Obj)
      .Field("tut2Obj", &Self::tut2Obj)
      .Field("tut3Obj", &Self::tut3Obj)
      .Field("tut4Obj", &Self::tut4Obj)
      .Field("slotBGTranform", &Self::slotBGTranform)
      .Field("boardRoom", &Self::boardRoom)
      .Field("scenery", &Self::scenery)
      .Field("backdrops", &Self::backdrops)
      .Call("TouchPause", &Self::TouchPause)
      .Call("TouchUndo", &Self::TouchUndo)
      .Call("TouchExtractor", &Self::TouchExtractor)
      .Call("TouchSuggest", &Self::TouchSuggest)
      .Call("TouchShuffle", &Self::TouchShuffle)
      .Call("OpenInfoPanel", &Self::OpenInfoPanel)
      .Call("OpenShopPopup", &Self::OpenShopPopup);
}

// Item types count from 1 and faces from 0, so type 1 gets face 0.
SpritePtr GamePlayManager::GetSpriteData(Config::ITEM_TYPE itemType) { return TileGames::Face(int(itemType) - 1); }

void GamePlayManager::OnCreated() {
  instance = this;
  // Wait until the camera has its new size.
  Device::OnChanged.Add(this, [this] { Tween::After(this, 0, &GamePlayManager::PlaceLevel); });
}

void GamePlayManager::OnStart() {
  lockGroup->SetActive(true);
  // A stored level beyond MAX_LEVEL plays the last level again, and one below 1 plays level 1.
  Config::playedLevel = level = std::clamp(ChooseLevel(), 1, Config::MAX_LEVEL);
  Config::gameState = GameState::START;
  // The player may have left the last level in the middle of a tutorial.
  Config::isShowTut2 = Config::isShowTut3 = Config::isShowTut4 = false;
  Config::OnGranted.Add(this, &GamePlayManager::SetUpdate_CountItem);
  txtLevel->SetTerm("Level {0}", level);
  // Ten levels share a picture, and the list starts over at its end. With 3 pictures, levels 1 to
  // 10 get index 0, level 11 gets 1, and level 31 gets 30 / 10 % 3 = 0. The list needs at least
  // one picture, or the remainder would divide by zero.
  scenery->SetSprite(backdrops[(level - 1) / kLevelsPerBackdrop % backdrops.size()]);
  if (!LoadLevelGame()) return TileGames::GoHome();
  InitViews();
}

int GamePlayManager::ChooseLevel() const {
  if (isTest) return level;
  // Reading the choice also clears it. It counts for one load of the scene, and later loads use
  // the stored level unless the flag is set again.
  return std::exchange(Config::isSelectLevel, false) ? Config::currSelectLevel
                                                     : MyDB::GetIntData(DBKeys::TileMatchLevel);
}

bool GamePlayManager::LoadLevelGame() {
  const std::string path = Concat("DM_Level/Level", level);
  const std::shared_ptr<TrayLevel> record = Assets::Load<TrayLevel>(path);
  if (!record) {
    Log::Error("There is no tray level ", path);
    return false;
  }
  // The board must exist before PlaceLevel, which finds it through GameLevelManager::instance and
  // does nothing without it.
  levelTemplate->Spawn<GameLevelManager>()->SetLevel(*record);
  PlaceLevel();
  starGroup->InitStarGroup(record->configLevelGame);
  ByteBrewEvents::ProgressionTileMatchLevelEvent("Start", level);
  GameDelegates::RaiseOnTileMatchLevelStart(level);
  return true;
}

void GamePlayManager::PlaceLevel() {
  // The screen may change before a board exists. LoadLevelGame calls this again once there is one.
  if (!GameLevelManager::instance) return;
  GameLevelManager::instance->InitSlotPosition(slotBGTranform->WorldCenter());
  GameLevelManager::instance->FitBoard(boardRoom->WorldBox());
  if (isPlayTest) GameLevelManager::instance->ApplyWideBoardRule();
}

void GamePlayManager::SetSlotBGPos() const {
  const Vec3 place = slotBGTranform->WorldCenter();
  DebugClass::DebugNormalMessage("(", place.x, ", ", place.y, ", ", place.z, ")");
}

void GamePlayManager::InitViews() {
  const auto show = [this](bool isShown) {
    for (GameObject* const view : {&btnPause->Object(), &starGroup->Object(), txtLevel->Object().Parent()})
      view->SetActive(isShown);
  };
  show(false);
  // The lambda is captured by copy, because the local one is gone when the delay ends.
  Tween::After(this, kViewsDelay, [show] { show(true); });
  SetUpdate_CountItem();
}

void GamePlayManager::SetStartPlayingGame() {
  Config::gameState = GameState::PLAYING;
  StartTutorial();
  lockGroup->SetActive(false);
}

void GamePlayManager::OnUpdate() {
  if (TileGames::ConsumeBackKey()) OnBackKey();
  UpdateHand();
}

// Panels are asked before the state. The info panel opens from the pause menu, so if the state
// came first, the back key would close the pause menu and leave the info panel open.
void GamePlayManager::OnBackKey() {
  if (rewardPopup->IsShown()) return rewardPopup->TouchClose();
  if (shopPopup->IsShown()) return shopPopup->TouchClose();
  if (InfoPanel->IsActive()) return InfoPanel->SetActive(false);
  if (freeItemPopup->IsShown()) return freeItemPopup->TouchClose();
  if (Config::gameState == GameState::WIN) return winPopup->TouchHome();
  if (Config::gameState == GameState::LOSE) return losePopup->OnBackKey();
  Config::gameState == GameState::PAUSE ? pausePopup->TouchContinue() : TouchPause();
}

void GamePlayManager::TouchPause() {
  // Don't pause while a win is on its way. A player who went home from the pause menu would lose it.
  if (!Config::IsPlaying() || GameLevelManager::instance->IsSafe()) return;
  Config::gameState = GameState::PAUSE;
  pausePopup->OpenPausePopup(level);
  // The hand goes away for the pause. UpdateHand brings it back if a booster tutorial is still
  // waiting.
  HideTut_HandGuide();
}

void GamePlayManager::SetUnPause() {
  if (Config::gameState == GameState::PAUSE || Config::gameState == GameState::SHOP)
    Config::gameState = GameState::PLAYING;
}

void GamePlayManager::SetAddScore() { starGroup->AddScore(); }

void GamePlayManager::SetButtonsInteractable(bool isInteractable) {
  for (Button* const button : {btnPause, btnExtractor, btnShuffle, btnUndo, btnSuggest})
    button->SetInteractable(isInteractable);
}

// Closes the other panels too. A tile that was still flying can end the level while the pause menu or the booster offer
// is open.
void GamePlayManager::SetFinishedGame() {
  SetButtonsInteractable(false);
  HideTut_HandGuide();
  pausePopup->Object().SetActive(false);
  InfoPanel->SetActive(false);
  freeItemPopup->Hide();
}

void GamePlayManager::SetGameWin() {
  if (Config::gameState == GameState::WIN) return;
  // The win may have been counted already, when it became certain. Calling this again does no harm
  // and covers the case that it wasn't.
  CountWin();
  SetFinishedGame();
  Config::gameState = GameState::WIN;
  winPopup->ShowWinPopup(level, starGroup->GetCurrStar());
}

void GamePlayManager::CountWin() {
  // The flag is not reset, so this manager pays the reward, stores the new level and raises the
  // events once, however often it is called.
  if (std::exchange(isWinCounted, true)) return;
  // Pay here, so that the reward and the new level are saved together.
  winPopup->Pay(level);
  Config::SetCurrLevel(level + 1);
  Config::currSelectLevel = Config::currLevel;
  ByteBrewEvents::ProgressionTileMatchLevelEvent("Complete", level);
  GameDelegates::RaiseOnTileMatchLevelWin(level);
}

void GamePlayManager::SetGameLose() {
  // A loss that comes late can't replace a win, and a second loss can't open the popup again.
  if (Config::gameState == GameState::LOSE || Config::gameState == GameState::WIN) return;
  SetFinishedGame();
  Config::gameState = GameState::LOSE;
  losePopup->ShowLosePopup(level);
  ByteBrewEvents::ProgressionTileMatchLevelEvent("Fail", level);
  GameDelegates::RaiseOnTileMatchLevelFailed(level);
}

// Gives back the buttons that SetFinishedGame disabled. The panels it closed stay closed.
// isWinCounted is left alone, so a win after the revive can still be counted.
void GamePlayManager::SetRevive_Success() {
  isRevive = true;
  Config::gameState = GameState::PLAYING;
  SetButtonsInteractable(true);
}

// Does the same as SetReplayGame. ChooseLevel decides which level is played after the scene has
// loaded.
void GamePlayManager::SetNextGame() { TileGames::Load(LoadSceneManager::kPlayScene); }

void GamePlayManager::SetReplayGame() { TileGames::Load(LoadSceneManager::kPlayScene); }

void GamePlayManager::OpenInfoPanel() { InfoPanel->SetActive(true); }

void GamePlayManager::OpenShopPopup() { shopPopup->OpenPopup(); }

void GamePlayManager::OpenRewardPopup(std::vector<ConfigItemShopData> rewards) {
  rewardPopup->OpenRewardPopup(std::move(rewards));
}
