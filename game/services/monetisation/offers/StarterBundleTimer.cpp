/*
 * Opens the bundle window on one of its groups of packs. OpenPack without an argument decides
 * whether the window may open now and which group to use, then calls the overload with an index,
 * which makes none of those checks.
 */
#include "game/services/monetisation/offers/StarterBundleTimer.h"

#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/time/Random.h"
#include "game/core/app/SceneNames.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/monetisation/offers/StarterPacksShopBundles.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(StarterBundleTimer);

void StarterBundleTimer::OnCreated() {
  // The first instance stays, and later ones remove themselves.
  if (Instance) return Remove();
  Instance = this;
}

void StarterBundleTimer::ResetTime() {
  SPrefs::SetString("StarterPackShopBundleTimer", Concat(GameUtilities::Now().Ticks()));
}

void StarterBundleTimer::OpenPack() {
  const Ref<PopupManager> popups = PopupManager::Instance;
  if (!popups || SPrefs::GetInt(DBKeys::Level) < kUnlockLevel || (popups->IsAnyPopupOpen() && !ignoreOpenPopup)) return;
  // The permission to open over another window is used up here, even if the scene check below then
  // refuses. A call refused above leaves it set.
  ignoreOpenPopup = false;
  const std::string& scene = Scenes::Active().Name();
  if ((scene != SceneNames::kLevel && scene != SceneNames::kMain) || !popups->DefaultContainer()) return;
  // A group requested through ShowPackIndex is used once: the exchange puts kNoIndex back.
  OpenPack(ShowPackIndex == kNoIndex ? Random::Range(0, 2) : std::exchange(ShowPackIndex, kNoIndex));
}

void StarterBundleTimer::OpenPack(int index) {
  using Bundles = StarterPacksShopBundles;
  constexpr std::array kGroups{&Bundles::OpenRandomStarterPack, &Bundles::OpenRandomExclusivePack,
                               &Bundles::OpenRandomPrimiusPack};
  if (index < 0 || index >= std::ssize(kGroups)) return;
  if (Bundles* const popup = PopupManager::Instance->Show<Bundles>()) (popup->*kGroups[size_t(index)])();
}
