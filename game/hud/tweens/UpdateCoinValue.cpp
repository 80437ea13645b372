/*
 * Keeps a label in step with the coin balance. OnEnabled shows the current amount at once and then
 * listens to the wallet, where a change of coins starts a count from the old amount to the new
 * one.
 */
#include "game/hud/tweens/UpdateCoinValue.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/tweens/CountTween.h"

REGISTER(UpdateCoinValue);

namespace {

constexpr float kCountSeconds = 0.5f;

}  // namespace

void UpdateCoinValue::Describe(Description<UpdateCoinValue>& type) {
  type.Field("m_coinText", &UpdateCoinValue::m_coinText);
}

void UpdateCoinValue::OnEnabled() {
  // Changes made while the label was disabled weren't heard, so begin with the wallet's amount.
  Show(DataStoreManager::GetAmount(ScoreTypeEnum::Coin));
  DataStoreManager::ScoreTypeAmountChange.AddWhileEnabled(
      this, [this](const DataAmountChangeArgs<ScoreTypeEnum>& change) {
        if (change.ItemType != ScoreTypeEnum::Coin) return;
        _activeTween.Complete();
        _activeTween = CountTween(this, change.PreviousAmount, std::max(0, change.NewAmount), kCountSeconds,
                                  [this](int coins) { Show(coins); });
      });
}

// A leftover count could overwrite the amount that the next OnEnabled shows.
void UpdateCoinValue::OnDisabled() { _activeTween.Kill(); }

void UpdateCoinValue::Show(int coins) { m_coinText->SetText(KovrinExtensionsMethods::ToFormat(coins)); }
