#include "game/services/monetisation/boosters/BoosterShop_HudScript.h"

#include "engine/json/Format.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/items/ExchangeDataBase.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/services/DebugClass.h"
#include "game/core/wallet/DataStoreManager.h"

REGISTER(BoosterShop_HudScript);

void BoosterShop_HudScript::Describe(Description<BoosterShop_HudScript>& type) {
  using Self = BoosterShop_HudScript;
  type.Field("rectTransform", &Self::rectTransform)
      .Field("Coin", &Self::Coin)
      .Call("CoinButtonClick", &Self::CoinButtonClick);
}

void BoosterShop_HudScript::OnCreated() {
  DataStoreManager::ScoreTypeAmountChange.Add(this, &BoosterShop_HudScript::ShowCoins);
}

void BoosterShop_HudScript::Init() {
  ShowCoins();
  rectTransform->SetAnchoredPosition({0, kHiddenY});
}

void BoosterShop_HudScript::Show() { Slide(kHiddenY, 0); }

void BoosterShop_HudScript::Hide(Callback<> onComplete) { Slide(0, kHiddenY).OnComplete(onComplete); }

Tween BoosterShop_HudScript::Slide(float from, float to) {
  Tween::KillAll(rectTransform);
  rectTransform->SetAnchoredPosition({0, from});
  return Tween::MoveAnchoredY(rectTransform, to, kSlideSeconds).SetUnscaled();
}

void BoosterShop_HudScript::UpdateInventoryProcess(const ExchangeDataBase& /*exchange*/) { ShowCoins(); }

void BoosterShop_HudScript::ShowCoins() {
  Coin->SetPlain(FormatLocal("{0:n0}", DataStoreManager::GetAmount(ScoreTypeEnum::Coin)));
}

void BoosterShop_HudScript::CoinButtonClick() { DebugClass::DebugNormalMessage("ShowPurchasePAnel"); }
