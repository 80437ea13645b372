/*
 * Shows one randomly picked pack object on the button and opens the matching group of bundles.
 * OnEnabled makes the pick and keeps it in PackSelector, which OpenPack reads later, so the window
 * fits what the button advertised.
 */
#include "game/services/monetisation/offers/MainSceneStarterBundleButton.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/monetisation/offers/StarterBundleTimer.h"

void RandomPackSelector::Describe(Description<RandomPackSelector>& type) {
  type.Field("PackObject", &RandomPackSelector::PackObject).Field("PackName", &RandomPackSelector::PackName);
}

REGISTER(MainSceneStarterBundleButton);

void MainSceneStarterBundleButton::Describe(Description<MainSceneStarterBundleButton>& type) {
  using Self = MainSceneStarterBundleButton;
  type.Field("ButtonPacks", &Self::ButtonPacks)
      .Field("_UnlockAtLevel", &Self::_UnlockAtLevel)
      .Call("OpenPack", &Self::OpenPack);
}

// Strictly above the level: with the default of 7, the button first appears at level 8.
bool MainSceneStarterBundleButton::IsUnlocked() const { return SPrefs::GetInt(DBKeys::Level) > _UnlockAtLevel; }

void MainSceneStarterBundleButton::OnEnabled() {
  if (!IsUnlocked()) return Object().SetActive(false);
  PackSelector = Random::Pick(ButtonPacks);
  for (const RandomPackSelector& pack : ButtonPacks)
    pack.PackObject->SetActive(pack.PackObject == PackSelector.PackObject);
}

void MainSceneStarterBundleButton::OpenPack() {
  // The position in "SEP" is the group's index: "S" gives 0, "E" 1 and "P" 2. A name that isn't
  // found becomes -1, which OpenPack ignores.
  StarterBundleTimer::OpenPack(int(std::string_view("SEP").find(PackSelector.PackName)));
}
