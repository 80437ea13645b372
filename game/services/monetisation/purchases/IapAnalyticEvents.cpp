#include "game/services/monetisation/purchases/IapAnalyticEvents.h"

#include "engine/device/Purchases.h"
#include "engine/device/StoreButton.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "game/board/core/source/UserFirebaseGroupHandler.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/AnalyticsPort.h"
#include "game/services/analytics/events/ByteBrewEvents.h"
#include "game/services/analytics/records/LevelCurrencyBalanceByteBrewData.h"
#include "game/services/analytics/reports/UserSessionEvents.h"
#include "game/services/monetisation/purchases/ProductExtension.h"
#include "game/shell/screens/device/InstallDayHandler.h"

REGISTER(IapAnalyticEvents);

namespace {

// Returns the name that analytics use for a product. Products without an InAppItemId are reported by their id in the
// store.
std::string NameOf(InAppItemId item, const std::string& productId) {
  return item == InAppItemId::None ? productId : std::string(EnumName(item));
}

}  // namespace

void IapAnalyticEvents::Describe(Description<IapAnalyticEvents>& type) {
  using Self = IapAnalyticEvents;
  type.Field("inAppItemId", &Self::inAppItemId)
      .Field("cartType", &Self::cartType)
      .Field("inAppItemType", &Self::inAppItemType);
}

void IapAnalyticEvents::OnStart() { Tween::After(this, kAttachDelay, &IapAnalyticEvents::Attach); }

void IapAnalyticEvents::Attach() {
  AllButtons = ProductExtension::EnabledButtonsOf(Object());
  Valid = !AllButtons.empty();
  if (!Valid || std::exchange(IsClickEventSet, true)) return;
  iapButton = AllButtons.front();
  button = Object().Get<Button>();
  if (button) button->OnClick.Add(this, &IapAnalyticEvents::InAppClicked);
  iapButton->OnPurchased.Add(this, &IapAnalyticEvents::BuySuccessIAP);
  iapButton->OnFailed.Add(this, &IapAnalyticEvents::FailedPurchaseIAP);
}

void IapAnalyticEvents::InAppClicked() {
  GameDelegates::RaiseOnIAPClicked();
  SendDaysEvent(NameOf(inAppItemId, iapButton->ProductId()), "inappclick");
  if (UserSessionEvents::instance) UserSessionEvents::instance->LogInAppView();
}

void IapAnalyticEvents::Report(const Purchase& product, InAppItemId item) {
  // A restored product was paid for long ago, so do not report it again.
  if (product.restored) return;
  LevelCurrencyBalanceByteBrewData::AddEntry({}, 1, true);
  ByteBrewEvents::InAppPurchaseEvent({{"Leveltype", UserFirebaseGroupHandler::MyLevelUserGroup()},
                                      {"LevelNo", Concat(SPrefs::GetInt(DBKeys::Level))},
                                      {"inappname", product.product},
                                      {"inappcount", "1"}});
  const std::string name = NameOf(item, product.product);
  // A receipt is proof of payment, and stays out of the log.
  DebugClass::DebugNormalMessage("Purchase completed: ", product.product);
  const StoreProduct sold = Purchases::Current().Product(product.product).value_or(StoreProduct());
  ByteBrewEvents::InAppPurchaseTrackingEvent("PlayStore", sold.currency, float(sold.price), name, "Currencies",
                                             product.receipt, ProductExtension::GetGoogleSignature(product));
  SendDaysEvent(name, "inapppurchased");
  if (UserSessionEvents::instance) UserSessionEvents::instance->LogInAppPurchase();
  GameDelegates::RaiseOnIAPPurchase();
}

void IapAnalyticEvents::FailedPurchaseIAP() {
  GameDelegates::RaiseOnIAPFailed();
  SendDaysEvent(NameOf(inAppItemId, iapButton->ProductId()), "inappclose");
}

void IapAnalyticEvents::SendDaysEvent(const std::string& product, const char* step) {
  ByteBrewEvents::DaysEvent(
      {{"DayNo", Concat(InstallDayHandler::GetDaysTillInstall())}, {"inappname", product}, {step, "1"}});
}
