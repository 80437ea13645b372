#include "game/services/monetisation/offers/StarterPacksShopBundles.h"

#include "engine/device/StoreButton.h"
#include "engine/inject/Container.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/core/items/BoosterKinds.h"
#include "game/hud/unlocks/UnlockManager.h"
#include "game/services/monetisation/offers/StarterBundleTimer.h"
#include "game/services/monetisation/purchases/ShopProduct.h"

REGISTER(StarterPacksShopBundles);

namespace {

bool IsLocked(const ItemAmountPair& item) {
  const BoosterKind* const kind = BoosterKinds::Of(item.itemType);
  return kind && !Container::Process().Get<UnlockManager>()->IsUnlocked(UnlockType::Booster, int(kind->type));
}

bool HoldsLocked(const ShopProduct& product) { return std::ranges::any_of(product.m_packData, IsLocked); }

bool SellsLocked(const Ref<GameObject>& pack) {
  return std::ranges::any_of(pack->GetBelow<StoreButton>(true), [](const StoreButton* button) {
    const std::optional<ShopProduct> product = ShopProduct::Find(button->ProductId());
    return product && HoldsLocked(*product);
  });
}

}  // namespace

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

bool StarterPacksShopBundles::IsAnyUsable(std::string_view group) {
  return std::ranges::any_of(ShopProduct::All(), [group](const ShopProduct& product) {
    return product.id.starts_with(group) && !HoldsLocked(product);
  });
}

void StarterPacksShopBundles::ShowGroup(Ref<GameObject> container, const Packs& packs) {
  IsAnyPopSelected = true;
  for (const Ref<GameObject>& group : {StarterPackObject, ExclusivePackObject, PrimiumPackObject})
    group->SetActive(group == container);
  // Nobody is to pay for what he cannot use yet, while there is another.
  Packs usable = packs;
  std::erase_if(usable, SellsLocked);
  const Ref<GameObject> chosen = Random::Pick(usable.empty() ? packs : usable);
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
