#include "game/liveops/boosterevents/BoosterRushPABasketManager.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"

REGISTER(BoosterRushPABasketManager);

namespace {

std::string BasketClip(int index) { return Concat("Booster_RushBasket", index); }

}  // namespace

void BoosterRushPABasketManager::Describe(Description<BoosterRushPABasketManager>& type) {
  using Self = BoosterRushPABasketManager;
  type.Field("allBasketBoosterParent", &Self::allBasketBoosterParent)
      .Field("allBasketParent", &Self::allBasketParent)
      .Field("basketAnimator", &Self::basketAnimator);
}

void BoosterRushPABasketManager::OnBasket(int index) {
  for (int tier = 1; tier <= std::ssize(allBasketParent); ++tier) allBasketParent[tier - 1]->SetActive(tier == index);
}

void BoosterRushPABasketManager::PlayAnim(int index) { basketAnimator->Play(BasketClip(index)); }

float BoosterRushPABasketManager::GetAnimationCompleteTime(int index) const {
  return basketAnimator->ClipLength(BasketClip(index));
}

void BoosterRushPABasketManager::DestroyThis() { Object().Destroy(); }
