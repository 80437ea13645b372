/*
 * Moves one pointing hand between the tutorials and the idle hint. ShowTut and HideTut switch
 * tutorials 2 to 4 on and off with the data from TutorialOfLevel. HideTut_HandGuide removes only
 * the hand, and UpdateHand puts it back while such a tutorial waits. From level 5 on, UpdateHand
 * also counts the idle time and then lets ShowIdleHint choose a target.
 */
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "game/core/items/ITEMHELP_TYPE.h"
#include "game/minigames/tray/board/GameLevelManager.h"
#include "game/minigames/tray/board/ItemTile.h"
#include "game/minigames/tray/popups/FreeItemPopup.h"
#include "game/minigames/tray/popups/ShopPopup2.h"
#include "game/minigames/tray/screen/GamePlayManager.h"

namespace {

constexpr int kFirstLevelWithIdleHint = 5;

}  // namespace

// Starts the level's tutorial. Tutorial 2 isn't here: it teaches undo, so AddItemSlot starts it when the first tile
// goes to the tray.
void GamePlayManager::StartTutorial() {
  if (Config::CheckTutorial_1()) ShowTut1();
  if (Config::CheckTutorial_3()) ShowTut3();
  if (Config::CheckTutorial_4()) ShowTut4();
}

void GamePlayManager::ShowTut1() {
  tut1Obj->SetActive(true);
  GameLevelManager::instance->ShowTut1_HandGuild();
}

void GamePlayManager::HideTut1() {
  tut1Obj->SetActive(false);
  Config::SetTut_1_Finished();
}

void GamePlayManager::ShowTut2_HandGuild() { PointAt(*btnUndo); }

void GamePlayManager::ShowTut3_HandGuild() { PointAt(*btnSuggest); }

void GamePlayManager::ShowTut4_HandGuild() { PointAt(*btnShuffle); }

// isShown is a reference to the flag in Config, so a write through the struct changes Config
// itself, even if the struct is const. A number other than 2 or 3 gives tutorial 4.
GamePlayManager::BoosterTutorial GamePlayManager::TutorialOfLevel(int number) const {
  if (number == 2)
    return {Config::isShowTut2,        *tut2Obj, *btnUndo, 1, &GamePlayManager::ShowTut2_HandGuild,
            &Config::SetTut_2_Finished};
  if (number == 3)
    return {Config::isShowTut3,        *tut3Obj, *btnSuggest, 2, &GamePlayManager::ShowTut3_HandGuild,
            &Config::SetTut_3_Finished};
  return {Config::isShowTut4,        *tut4Obj, *btnShuffle, 3, &GamePlayManager::ShowTut4_HandGuild,
          &Config::SetTut_4_Finished};
}

void GamePlayManager::ShowTut(int number) {
  const BoosterTutorial tutorial = TutorialOfLevel(number);
  tutorial.isShown = true;
  // Takes the button from its usual place among its siblings. HideTut returns it to usualSibling,
  // so a new order of the buttons in the scene needs new numbers in TutorialOfLevel.
  tutorial.button.Object().SetSibling(-1);
  tutorial.veil.SetActive(true);
  (this->*tutorial.showHand)();
}

void GamePlayManager::HideTut(int number) {
  const BoosterTutorial tutorial = TutorialOfLevel(number);
  // TouchUndo, TouchSuggest and TouchShuffle call this in later levels too. Without the check,
  // such a tap would move the button and mark the tutorial as done.
  if (!std::exchange(tutorial.isShown, false)) return;
  HideTut_HandGuide();
  tutorial.veil.SetActive(false);
  tutorial.button.Object().SetSibling(tutorial.usualSibling);
  tutorial.markDone();
}

void GamePlayManager::PointAt(const Button& button) {
  if (!handGuild) handGuild = GameObject::Spawn("HandGuide2", &Object());
  const Vec3 place = button.Object().Get<Rect>()->WorldCenter();
  handGuild->SetPosition({place.x, place.y, 0});
}

void GamePlayManager::ShowTut_NextLevel(Vec3 pos) {
  if (Config::GetTut_Finished(Config::TUT::TUT_NEXTLEVEL_LEVEL1)) return;
  // Marked before the hand is placed, so the hint is used up even if another hand is already
  // there.
  Config::SetTut_Finished(Config::TUT::TUT_NEXTLEVEL_LEVEL1);
  if (handGuild) return;
  ShowTut_TouchSpin();
  handGuild->SetPosition(pos);
}

void GamePlayManager::ShowTut_TouchSpin() {
  if (!handGuild) handGuild = GameObject::Spawn("HandGuide", &Object());
}

void GamePlayManager::HideTut_HandGuide() {
  // The later checks of handGuild rely on a Ref to a destroyed object being empty.
  if (handGuild) handGuild->Destroy();
  ResetTimeAutoSuggest();
}

void GamePlayManager::ResetTimeAutoSuggest() {
  timeAutoSuggest_Shuffle = 0;
  isShowAutoSuggest_Shuffle = false;
}

void GamePlayManager::UpdateHand() {
  if (!Config::IsPlaying()) return;
  // The tutorial still waits for the player, but a pause or another button has removed the hand.
  if (Config::IsBoosterTutorialShown() && !handGuild) PointAt(TutorialOfLevel(level).button);
  if (level < kFirstLevelWithIdleHint || isShowAutoSuggest_Shuffle) return;
  timeAutoSuggest_Shuffle += Clock::Delta();
  if (timeAutoSuggest_Shuffle >= Config::AUTO_TIME_TO_SUGGEST_SHUFFLE) ShowIdleHint();
}

// Points at a tile if the player can complete a match. Otherwise points at a booster, which comes second because it
// costs something.
void GamePlayManager::ShowIdleHint() {
  const ItemTile* const next = GameLevelManager::instance->NextOfFreeTriple();
  // If a hand is already there, ShowAutoSuggest_Shuffle moves it to a booster instead of spawning
  // a second one.
  if (!next || handGuild) return ShowAutoSuggest_Shuffle();
  isShowAutoSuggest_Shuffle = true;
  ShowTut_TouchSpin();
  const Vec3 place = next->Object().Position();
  handGuild->SetPosition({place.x, place.y, 0});
}

void GamePlayManager::ShowAutoSuggest_Shuffle() {
  // Set before the early return, so an open popup uses up this hint. The count starts again after
  // ResetTimeAutoSuggest.
  isShowAutoSuggest_Shuffle = true;
  timeAutoSuggest_Shuffle = 0;
  if (freeItemPopup->IsShown() || shopPopup->IsShown()) return;
  const GameLevelManager& board = *GameLevelManager::instance;
  const bool canSuggest = board.CheckSuggestAvaiable() && Config::GetCount_ItemHelp(ITEMHELP_TYPE::SUGGEST) > 0;
  const bool canShuffle = board.CanShuffle() && Config::GetCount_ItemHelp(ITEMHELP_TYPE::SHUFFLE) > 0;
  // Shuffle is chosen only if it can be used and suggest can't. With 0 suggests and 2 shuffles on
  // a board that can be shuffled, the hand goes to shuffle. With none of either it goes to
  // suggest, where a tap can open the offer.
  PointAt(canSuggest || !canShuffle ? *btnSuggest : *btnShuffle);
}
