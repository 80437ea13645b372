/*
 * Shows a currency's icon and the player's balance as text. Initialise sets the icon and calls
 * Activate, which draws the number and, with updateOnChange, subscribes Redraw to both the
 * currency's event and the wallet's. CurrenciesController must be initialised before any of these
 * run.
 */
#include "game/minigames/kit/currency/CurrencyUIPanelSimple.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/minigames/kit/currency/CurrenciesController.h"

namespace tilematch {

REGISTER(CurrencyUIPanelSimple);

void CurrencyUIPanelSimple::Describe(Description<CurrencyUIPanelSimple>& type) {
  using Self = CurrencyUIPanelSimple;
  type.Field("currencyType", &Self::currencyType)
      .Field("initialiseOnStart", &Self::initialiseOnStart)
      .Field("updateOnChange", &Self::updateOnChange)
      .Field("useFormattedAmount", &Self::useFormattedAmount)
      .Field("text", &Self::text)
      .Field("icon", &Self::icon);
}

void CurrencyUIPanelSimple::OnCreated() {
  // The controller may not be ready when this panel is created, so Initialise runs now or as soon
  // as it is.
  if (initialiseOnStart) CurrenciesController::InvokeOrSubcrtibe({this, &CurrencyUIPanelSimple::Initialise});
}

void CurrencyUIPanelSimple::Initialise() {
  icon->SetSprite(CurrenciesController::GetCurrency(currencyType).icon);
  Activate();
}

void CurrencyUIPanelSimple::Activate() {
  // Removing old subscriptions first keeps a second Activate from subscribing twice.
  Disable();
  Redraw();
  if (!updateOnChange) return;
  // Redraw reads the balance afresh and uses nothing that the events carry, so it can serve both.
  CurrenciesController::GetCurrency(currencyType).OnCurrencyChanged.Add(this, &CurrencyUIPanelSimple::Redraw);
  // The player may have won or spent coins on another device. A sync then changes only the main game's wallet.
  DataStoreManager::ScoreTypeAmountChange.Add(this, &CurrencyUIPanelSimple::Redraw);
}

void CurrencyUIPanelSimple::Disable() {
  CurrenciesController::GetCurrency(currencyType).OnCurrencyChanged.RemoveAll(this);
  DataStoreManager::ScoreTypeAmountChange.RemoveAll(this);
}

void CurrencyUIPanelSimple::Redraw() {
  // Coins are written in full even if useFormattedAmount is set.
  SetAmount(CurrenciesController::Balance(currencyType), useFormattedAmount && currencyType != CurrencyType::Coins);
}

void CurrencyUIPanelSimple::SetAmount(int amount, bool format) {
  text->SetText(format ? CurrenciesHelper::Format(amount) : KovrinExtensionsMethods::ToFormat(amount));
}

GameObject& CurrencyUIPanelSimple::RectTransform() const { return icon->Object(); }

}  // namespace tilematch
