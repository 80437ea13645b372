/*
 * Ends a level, records its loss and picks the next screen: the editor, the main screen, a retry
 * or a booster suggestion. GiveUp runs the whole chain, while other ways out call the single steps
 * in their own order. The functions keep no state of their own and work on the shared managers and
 * ports.
 */
#include "game/level/leave/LevelExit.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/SceneLoad.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Routine.h"
#include "engine/ui/Terms.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/level/enter/LevelEnterPopup.h"
#include "game/level/leave/HUDMatch3.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/ports/AdsPort.h"
#include "game/ports/LevelEventsPort.h"
#include "game/ports/ShopPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/messages/ConfirmationPopUp.h"
#include "game/startup/home/MainSceneLoader.h"
#include "game/startup/loading/LoadingManager.h"

namespace {

constexpr char kEditorScene[] = "Match3EditorScene";

// Suggests a booster to players who have lost several levels in a row and have one life left. Returns true if it did.
bool RecommendBooster() {
  const MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
  const Ref<MyMatch3BoosterManager> boosters = MyMatch3BoosterManager::Instance;
  // One disabled booster in this level is enough to suggest none at all.
  if (!boosters || master.IsAnyBoosterDisabled(master.currentLevelNo)) return false;
  const Match3BoosterType booster = boosters->CheckRecommendationBooster();
  // The shop has the last word. If it returns false, GiveUp goes on to the normal retry.
  return booster != Match3BoosterType::None && ShopPort::Get().RecommendBooster(booster);
}

}  // namespace

bool LevelExit::ReturnToEditor() {
  MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
  // Callers stop when this returns true, because the level data is cleared and another scene is
  // loading.
  if (!master.IsEditorMode()) return false;
  master.ClearAll();
  Scenes::Load(kEditorScene);
  return true;
}

void LevelExit::HideHud() { HUDMatch3::DisableHUD.Raise(); }

void LevelExit::EndLevel() {
  // Without a play state there is no level to stop, so the call does nothing.
  if (PlayState()) PlayState()->LeaveLevel();
}

void LevelExit::GoHome() {
  MainSceneLoader::IsHomeClosed() ? LoadingManager::Instance->LoadMatch3Scene()
                                  : LoadingManager::Instance->LoadMainScene();
}

void LevelExit::CountLoss(LevelResultType result) {
  // Comes before the check for a tip level, so the live events hear of that loss too.
  LevelEventsPort::Get().GameLossCallback();
  MyMatch3LevelResultTracker& results = *MyMatch3LevelResultTracker::Instance;
  results.ResultCommented = false;
  // Players who leave the day's extra level (a tip level) don't get it again. Its result isn't stored.
  if (result == LevelResultType::Quit && UnlockPort::Get().IsCurrentLevelTip())
    return UnlockPort::Get().IncreaseTipLevel();
  const MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
  const Ref<Match3LimitsDataManager> moves = Match3LimitsDataManager::Instance;
  // Missing managers or level data count as 0 moves, so a loss can still be stored.
  results.OnMatch3LevelEnd(result, moves ? moves->GetRemainingMoves() : 0,
                           master.currentLevelNoData ? master.currentLevelNoData->totalMoves : 0);
}

void LevelExit::GiveUp() {
  // The level is stopped first, so it can't be won or open a popup while the loss is being
  // counted.
  EndLevel();
  HideHud();
  AdsPort::Get().OnLevelChange();
  CountLoss(LevelResultType::Lose);
  // A retry would start the player's own level, so there is none after the day's extra level (a tip level).
  if (!LifeManager::Instance->HasLife() || UnlockPort::Get().IsCurrentLevelTip()) return GoHome();
  // At most one of the two is shown: the retry opens when no booster was suggested.
  if (!RecommendBooster()) OfferRetry(true);
}

void LevelExit::OfferRetry(bool hostessStays) {
  auto* const door = PopupManager::Instance->Show<LevelEnterPopup>();
  // The popup manager may return no popup. Then there is nothing to set up.
  if (!door) return;
  door->Init(true);
  const GameObject* const hostess = door->Object().Find("hostess");
  // Stopping the animator keeps her from playing her entrance a second time.
  if (hostessStays && hostess) hostess->Get<Animator>()->Stop();
}

Routine LevelExit::LeaveMissingLevel() {
  HideHud();
  // Waits for the loading to finish before opening the message and starting another load.
  co_await While([] { return LoadingManager::Instance->IsLoading(); });
  if (ConfirmationPopUp* const notice = PopupManager::Instance->Show<ConfirmationPopUp>())
    notice->Init(Terms::Get("LevelMissing.Title"), Terms::Get("LevelMissing.Text"), {}, true);
  // Holds the main screen back until the player has closed the message. If none is open, the wait
  // ends at once.
  co_await While([] { return PopupManager::Instance->FindOpen(TypeName<ConfirmationPopUp>()); });
  LoadingManager::Instance->LoadMainScene();
}
