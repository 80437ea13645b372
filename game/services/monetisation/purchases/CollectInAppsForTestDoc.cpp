#include "game/services/monetisation/purchases/CollectInAppsForTestDoc.h"

#include "engine/device/StoreButton.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"
#include "game/services/analytics/playdata/TestDocEntryAreaDoc.h"
#include "game/services/analytics/playdata/TestDocEntryLevelDoc.h"
#include "game/services/monetisation/purchases/ProductExtension.h"

REGISTER(CollectInAppsForTestDoc);

void CollectInAppsForTestDoc::OnStart() {
  AllButtons = ProductExtension::EnabledButtonsOf(Object());
  Valid = !AllButtons.empty();
  if (!Valid || std::exchange(IsClickEventSet, true)) return;
  button = AllButtons.front();
  button->OnFailed.Add(this, &CollectInAppsForTestDoc::InAppClickedForLevelDoc);
  button->OnPurchased.Add(this, &CollectInAppsForTestDoc::InAppClickedForLevelDoc);
  button->OnPurchased.Add(this, &CollectInAppsForTestDoc::BuySuccessIAPForLevelDoc);
}

void CollectInAppsForTestDoc::InAppClickedForLevelDoc() {
  if (!Valid) return;
  DebugClass::DebugNormalMessage("InAppClickedForLevelDoc");
  ClickedIAP = button->ProductId();
  TestDocEntryLevelDoc::AddEntryForInAppClickInGameplay(ClickedIAP + ",");
  TestDocEntryAreaDoc::AddEntry(ClickedIAP, "");
}

void CollectInAppsForTestDoc::BuySuccessIAPForLevelDoc() {
  if (!Valid) return;
  DebugClass::DebugNormalMessage("BuySuccessIAPForLevelDoc");
  TestDocEntryLevelDoc::AddEntryForInAppBuyInGameplay(ClickedIAP + ",");
  TestDocEntryAreaDoc::AddEntry("", ClickedIAP);
}
