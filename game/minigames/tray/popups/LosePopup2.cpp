#include "game/minigames/tray/popups/LosePopup2.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/board/GameLevelManager.h"
#include "game/minigames/tray/screen/GameDataManager.h"
#include "game/minigames/tray/screen/GamePlayManager.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(LosePopup2);

void LosePopup2::Describe(Description<LosePopup2>& type) {
  type.Base<AdOfferingPanel>()
      .Field("coinAmount", &LosePopup2::coinAmount)
      .Field("outofBox", &LosePopup2::outofBox)
      .Field("levelFailed", &LosePopup2::levelFailed)
      .Call("TouchContinue_Coin", &LosePopup2::TouchContinue_Coin)
      .Call("TouchNoThank", &LosePopup2::TouchNoThank)
      .Call("TouchRestart", &LosePopup2::TouchRestart)
      .Call("TouchHome", &LosePopup2::TouchHome);
}

LosePopup2::LosePopup2() : AdOfferingPanel(WatchAdTypes::TileMatchLosePanel) {}

void LosePopup2::ShowLosePopup(int lostLevel) {
  level = lostLevel;
  outofBox->SetActive(true);
  levelFailed->SetActive(false);
  Object().SetActive(true);
  coinAmount->SetText(KovrinExtensionsMethods::ToFormat(GameDataManager::Instance->SlotClearUsingCoinValue()));
  PrepareAd();
  IgnoreEarlyTaps();
  TileGames::Sound("lose");
}

void LosePopup2::TouchContinue_Coin() {
  const int price = GameDataManager::Instance->SlotClearUsingCoinValue();
  if (DataStoreManager::GetAmount(ScoreTypeEnum::Coin) < price) return GamePlayManager::instance->OpenShopPopup();
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -price);
  GameDelegates::Raise_OnCoinsUsed(price);
  Revive(false);
}

void LosePopup2::CompleteMethod(bool isCompleted) {
  if (!isCompleted) return ToastMessageController::Show("Revive Fail!");
  // Revive only once: the player may have paid coins while the ad was loading.
  if (Config::gameState == Config::GAME_STATE::LOSE) Revive(true);
}

void LosePopup2::Revive(bool byAd) {
  GameLevelManager::instance->Revive();
  GamePlayManager::instance->SetRevive_Success();
  Object().SetActive(false);
  GameDelegates::RaiseOnTileMatchUseSecondChance(level, byAd);
}

void LosePopup2::TouchNoThank() {
  outofBox->SetActive(false);
  levelFailed->SetActive(true);
}

void LosePopup2::OnBackKey() { outofBox->IsActive() ? TouchNoThank() : TouchHome(); }

void LosePopup2::TouchRestart() { GamePlayManager::instance->SetReplayGame(); }

void LosePopup2::TouchHome() { TileGames::GoHome(); }
