#include "game/liveops/boosterevents/BoosterRushCard.h"

#include <algorithm>

#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/ui/Image.h"
#include "game/liveops/boosterevents/BoosterRush.h"
#include "game/liveops/boosterevents/BoosterRushCrowns.h"
#include "game/liveops/boosterevents/BoosterRushHintPopUp.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(BoosterRushCard);

void BoosterRushCard::Describe(Description<BoosterRushCard>& type) {
  using Self = BoosterRushCard;
  type.Inject(&Self::popupManager)
      .Field("basket", &Self::basket)
      .Field("baskets", &Self::baskets)
      .Field("crowns", &Self::crowns)
      .Field("animator", &Self::animator)
      .Call("OpenBoosterRush", &Self::OpenBoosterRush);
}

void BoosterRushCard::Init() {
  constexpr float kPale = 0.45f;
  const int tier = BoosterRush::Instance->BoosterRushCurrentLevel();
  basket->SetSprite(baskets[std::min<size_t>(tier, baskets.size() - 1)]);
  for (int i = 0; i < std::ssize(crowns); ++i) {
    crowns[i]->SetGrey(i < tier ? 0 : 1);
    crowns[i]->SetAlpha(i < tier ? 1 : kPale);
  }
  PlayBoosterRushCrown(*animator, tier);
}

void BoosterRushCard::OpenBoosterRush() { popupManager->Show<BoosterRushHintPopUp>(); }
