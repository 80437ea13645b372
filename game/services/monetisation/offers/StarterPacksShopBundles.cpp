#include "game/services/monetisation/offers/StarterPacksShopBundles.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/services/monetisation/offers/StarterBundleTimer.h"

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
    // StarterBundleTimer does nothing while a window is open, and this window is open. So choose a pack here.
    if (!IsAnyPopSelected) OpenRandomStarterPack();
  });
}

void StarterPacksShopBundles::OnDisabled() {
  StarterBundleTimer::ResetTime();
  StarterBundleTimer::StarterShopBundlesInAutoOpen = false;
}
