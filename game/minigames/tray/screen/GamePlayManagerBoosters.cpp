/*
 * Handles taps on the boosters. IsBoosterReady goes through the checks, then the board acts, and
 * Spend takes the piece and updates the buttons. Undo and shuffle are spent at once if the board
 * accepts them, and so is the extra slot. Extractor and suggest are spent separately, through
 * SetExtractorSuccess and SetSuggestSuccess, so the tap methods themselves take no piece for them.
 */
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Terms.h"
#include "game/core/items/ITEMHELP_TYPE.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/board/GameLevelManager.h"
#include "game/minigames/tray/popups/FreeItemPopup.h"
#include "game/minigames/tray/screen/ButtonItemLockManager.h"
#include "game/minigames/tray/screen/GamePlayManager.h"
#include "game/shell/popups/ToastMessageController.h"

namespace {

constexpr double kSecondsOfDoubleTap = 0.3;

// Undo, suggest and shuffle unlock at the levels of tutorials 2, 3 and 4, so change these numbers
// together with TutorialOfLevel.
int UnlockLevelOf(ITEMHELP_TYPE booster) {
  switch (booster) {
    case ITEMHELP_TYPE::UNDO:
    case ITEMHELP_TYPE::Extractor: return 2;
    case ITEMHELP_TYPE::SUGGEST: return 3;
    case ITEMHELP_TYPE::SHUFFLE: return 4;
    default: return Config::AddSlotBoosterUnlockLevel;
  }
}

}  // namespace

bool GamePlayManager::IsBoosterReady(ITEMHELP_TYPE booster) {
  // With currLevel 3, shuffle is refused and the toast names level 4. With currLevel 4 it passes.
  if (Config::currLevel < UnlockLevelOf(booster)) {
    TileGames::Sound("refuse");
    ToastMessageController::Show(Terms::Get("Unlock At Level {0}", {UnlockLevelOf(booster)}), false);
    return false;
  }
  // Must come before the stock is checked. If the first tap used the last piece, the second would
  // find none and open the offer. A piece spent at 10.0 s blocks the same booster until 10.3 s,
  // while the other boosters aren't held up.
  if (booster == lastSpent && Clock::Unscaled() < doubleTapEndsAt) return false;
  // The booster would be wasted, because the level is as good as won.
  if (GameLevelManager::instance->IsSafe()) return false;
  HideTut_HandGuide();
  if (Config::GetCount_ItemHelp(booster) > 0) return true;
  OpenFreeItemPopup(booster);
  return false;
}

void GamePlayManager::Spend(ITEMHELP_TYPE booster) {
  lastSpent = booster;
  doubleTapEndsAt = Clock::Unscaled() + kSecondsOfDoubleTap;
  Config::SetCount_ItemHelp(booster, -1);
  SetUpdate_CountItem();
}

void GamePlayManager::TouchUndo() {
  if (!IsBoosterReady(ITEMHELP_TYPE::UNDO)) return;
  GameLevelManager::instance->SetUndo() ? Spend(ITEMHELP_TYPE::UNDO) : TileGames::Sound("refuse");
  HideTut2();
}

void GamePlayManager::TouchExtractor() {
  if (IsBoosterReady(ITEMHELP_TYPE::Extractor)) GameLevelManager::instance->SetExtractor();
}

void GamePlayManager::TouchSuggest() {
  if (!IsBoosterReady(ITEMHELP_TYPE::SUGGEST)) return;
  GameLevelManager::instance->SetSuggest();
  HideTut3();
}

void GamePlayManager::TouchShuffle() {
  if (!IsBoosterReady(ITEMHELP_TYPE::SHUFFLE)) return;
  GameLevelManager::instance->SetShuffle() ? Spend(ITEMHELP_TYPE::SHUFFLE) : TileGames::Sound("refuse");
  HideTut4();
}

bool GamePlayManager::TouchAddOneSlot() {
  if (!IsBoosterReady(ITEMHELP_TYPE::AddOneSlot)) return false;
  GameLevelManager::instance->BoosterSlotAdd();
  SetAddOneSlotSuccess();
  return true;
}

void GamePlayManager::SetExtractorSuccess() { Spend(ITEMHELP_TYPE::Extractor); }

void GamePlayManager::SetSuggestSuccess() { Spend(ITEMHELP_TYPE::SUGGEST); }

void GamePlayManager::SetAddOneSlotSuccess() { Spend(ITEMHELP_TYPE::AddOneSlot); }

void GamePlayManager::OpenFreeItemPopup(ITEMHELP_TYPE itemHelpType) {
  // Outside of play, the offer would overwrite a result such as WIN with SHOP, and SetUnPause
  // would later turn that into PLAYING.
  if (!Config::IsPlaying()) return;
  Config::gameState = Config::GAME_STATE::SHOP;
  freeItemPopup->OpenFreeItemPopup(itemHelpType);
}

void GamePlayManager::SetUpdate_CountItem() {
  // The booster for the extra slot isn't in this list, because AddSlotBooster draws its own count.
  const std::pair<ITEMHELP_TYPE, Button*> buttons[] = {{ITEMHELP_TYPE::UNDO, btnUndo},
                                                       {ITEMHELP_TYPE::SUGGEST, btnSuggest},
                                                       {ITEMHELP_TYPE::SHUFFLE, btnShuffle},
                                                       {ITEMHELP_TYPE::Extractor, btnExtractor}};
  for (const auto& [booster, button] : buttons) {
    ButtonItemLockManager& look = *button->Object().Get<ButtonItemLockManager>();
    const int stock = Config::GetCount_ItemHelp(booster);
    const bool isLocked = level < UnlockLevelOf(booster);
    look.ShowCount(stock);
    look.SetUnlockLevel(UnlockLevelOf(booster));
    if (stock > 0) look.ShowButtonItem_Lock(isLocked);
  }
}
