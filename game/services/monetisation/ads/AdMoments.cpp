#include "game/services/monetisation/ads/AdMoments.h"

#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/HudPort.h"
#include "game/shell/popups/PopupManager.h"

bool AdMoments::IsStoryOnScreen() {
  if (Scenes::Active().Name() != SceneNames::kMain) return false;
  const bool isOpeningDue = !MyDB::HasKey(DBKeys::GameStartFirstTime) && MyDB::GetIntData(DBKeys::Level) <= 2;
  if (isOpeningDue || CutscenePort::Get().IsAnyCutsceneRunning()) return true;
  // Popups send the buttons away too.
  return HudPort::Get().IsAllUIButtonHidden() && !(PopupManager::Instance && PopupManager::Instance->IsAnyPopupOpen());
}
