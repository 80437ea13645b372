#include "game/services/monetisation/offers/StarterPacksShopBundles.h"

#include "engine/bundles/Bundles.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/time/Random.h"
#include "engine/time/Tween.h"
#include "game/core/app/SceneNames.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(StarterPacksShopBundles);

void StarterPacksShopBundles::Describe(Description<StarterPacksShopBundles>& type) {
  using Self = StarterPacksShopBundles;
  type.Base<GamePopup>()
      .Field("StarterPacks", &Self::StarterPacks)
      .Field("ExclusivePacks", &Self::ExclusivePacks)
      .Field("PrimiumPacks", &Self::PrimiumPacks)
      .Field("StarterPackObject", &Self::StarterPackObject)
      .Field("ExclusivePackObject", &Self::ExclusivePackObject)
      .Field("PrimiumPackObject", &Self::PrimiumPackObject);
}

void StarterPacksShopBundles::ShowGroup(Ref<GameObject> container, const Packs& packs) {
  IsAnyPopSelected = true;
  for (const Ref<GameObject>& group : {StarterPackObject, ExclusivePackObject, PrimiumPackObject})
    group->SetActive(group == container);
  const Ref<GameObject> chosen = Random::Pick(packs);
  for (const Ref<GameObject>& pack : packs) pack->SetActive(pack == chosen);
}

void StarterPacksShopBundles::OnEnabled() {
  Tween::After(this, 0.02f, [this] {
    if (!IsAnyPopSelected) StarterBundleTimer::OpenPack();
    // The timer declines while a popup is open, and this one is.
    if (!IsAnyPopSelected) OpenRandomStarterPack();
  });
}

void StarterPacksShopBundles::OnDisabled() {
  StarterBundleTimer::ResetTime();
  StarterBundleTimer::StarterShopBundlesInAutoOpen = false;
}

REGISTER(StarterBundleTimer);

void StarterBundleTimer::OnCreated() {
  if (Instance) return Remove();
  Instance = this;
}

void StarterBundleTimer::ResetTime() {
  SPrefs::SetString("StarterPackShopBundleTimer", Concat(GameUtilities::Now().Ticks()));
}

void StarterBundleTimer::OpenPack() {
  const Ref<PopupManager> popups = PopupManager::Instance;
  if (!popups || SPrefs::GetInt(DBKeys::Level) < kFirstLevel || (popups->IsAnyPopupOpen() && !ignoreOpenPopup)) return;
  ignoreOpenPopup = false;
  const std::string& scene = Scenes::Active().Name();
  if ((scene != SceneNames::kLevel && scene != SceneNames::kMain) || !popups->DefaultContainer()) return;
  OpenPack(ShowPackIndex == kNoIndex ? Random::Range(0, 2) : std::exchange(ShowPackIndex, kNoIndex));
}

void StarterBundleTimer::OpenPack(int index) {
  using Bundles = StarterPacksShopBundles;
  constexpr std::array kGroups{&Bundles::OpenRandomStarterPack, &Bundles::OpenRandomExclusivePack,
                               &Bundles::OpenRandomPrimiusPack};
  if (index < 0 || index >= std::ssize(kGroups)) return;
  if (Bundles* const popup = PopupManager::Instance->Show<Bundles>()) (popup->*kGroups[size_t(index)])();
}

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

bool MainSceneStarterBundleButton::IsUnlocked() const { return SPrefs::GetInt(DBKeys::Level) > _UnlockAtLevel; }

void MainSceneStarterBundleButton::OnEnabled() {
  if (!IsUnlocked()) return Object().SetActive(false);
  PackSelector = Random::Pick(ButtonPacks);
  for (const RandomPackSelector& pack : ButtonPacks)
    pack.PackObject->SetActive(pack.PackObject == PackSelector.PackObject);
}

void MainSceneStarterBundleButton::OpenPack() {
  StarterBundleTimer::OpenPack(int(std::string_view("SEP").find(PackSelector.PackName)));
}
