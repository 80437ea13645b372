/*
 * Answers two yes-or-no questions from the current state of other objects and keeps no state of
 * its own. An ad provider, button controller or popup manager that doesn't exist counts as showing
 * nothing.
 */
#include "game/services/monetisation/ads/AdMoments.h"

#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/hud/panels/SceneButtonsUIController.h"
#include "game/ports/CutscenePort.h"
#include "game/services/monetisation/ads/AdsProvider.h"
#include "game/services/monetisation/ads/IronSourceAdsProvider.h"
#include "game/shell/popups/PopupManager.h"

bool AdMoments::IsStoryOnScreen() {
  if (Scenes::Active().Name() != SceneNames::kMain) return false;
  // The opening is due until its key is stored, but only up to level 2. A player at level 3
  // without the key therefore doesn't hold back ads.
  const bool isOpeningDue = !MyDB::HasKey(DBKeys::GameStartFirstTime) && MyDB::GetIntData(DBKeys::Level) <= 2;
  if (isOpeningDue || CutscenePort::Get().IsAnyCutsceneRunning()) return true;
  // The buttons of the main screen are hidden during a choice, but also while a popup is open.
  const SceneButtonsUIController* const hud = SceneButtonsUIController::Instance;
  // Hidden buttons together with an open popup give false.
  return hud && hud->IsAllUIButtonHidden() && !(PopupManager::Instance && PopupManager::Instance->IsAnyPopupOpen());
}

bool AdMoments::IsFullScreenAdUp() {
  return (AdsProvider::Instance && AdsProvider::Instance->IsShowingAds) ||
         (IronSourceAdsProvider::Instance && IronSourceAdsProvider::Instance->IsShowingAds);
}
