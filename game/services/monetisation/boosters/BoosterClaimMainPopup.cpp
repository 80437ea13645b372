/*
 * Shows one booster pack and settles it on closing. OnPopupOpen reads the parameters and sets
 * buyAmount, which then stands for a pack still to be handled. OnClose completes the tutorial,
 * stores the pack unless it was already paid, and plays the tween.
 */
#include "game/services/monetisation/boosters/BoosterClaimMainPopup.h"

#include "engine/inject/Container.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/tweens/UITweenHelper.h"
#include "game/hud/unlocks/TutorialManager.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"

REGISTER(BoosterClaimMainPopup);

void BoosterClaimMainPopup::Describe(Description<BoosterClaimMainPopup>& type) {
  using Self = BoosterClaimMainPopup;
  type.Base<GamePopup>()
      .Field("titleText", &Self::titleText)
      .Field("infoText", &Self::infoText)
      .Field("amountText", &Self::amountText)
      .Field("m_boosterImage", &Self::m_boosterImage);
}

void BoosterClaimMainPopup::OnPopupOpen() {
  boosterType = Data.Parameter<Match3BoosterType>(0).value_or(Match3BoosterType::None);
  // Without a booster, buyAmount isn't set, and OnClose stops early while it is 0.
  if (boosterType == Match3BoosterType::None) return;
  const BoosterInfo info = BoosterInfoData::Get().Of(boosterType);
  buyAmount = info.buyableAmount;
  isPaid = Data.Parameter<bool>(1).value_or(false);
  m_boosterImage->SetSprite(info.regularImage);
  BoosterInfoData::Explain(boosterType, *titleText, *infoText);
  amountText->SetPlain(Concat("+", buyAmount));
}

void BoosterClaimMainPopup::OnClose() {
  GamePopup::OnClose();
  if (buyAmount == 0) return;
  Container::Process().Get<TutorialManager>()->CompleteTutorial(BoosterKinds::Of(boosterType)->claim);
  // Setting buyAmount to 0 first keeps a second OnClose from giving the pack again.
  const int amount = std::exchange(buyAmount, 0);
  if (!isPaid) DataStoreManager::SetAmount(boosterType, amount);
  // During destruction the tween is left out, as it starts from this popup's image.
  if (!IsDestroying) UITweenHelper::CreateBoosterTween(boosterType, m_boosterImage->Object().Position(), amount);
}
