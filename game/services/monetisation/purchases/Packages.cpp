#include "game/services/monetisation/purchases/Packages.h"

#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(InAppManager);

void IAPPanel::Packages::PackageView::Take(int index, const PackageItemScriptable& asset, Text& amount) {
  indexID = index;
  itemScriptable = asset;
  if (!asset.packageItems.empty()) amount.SetPlain(Concat(asset.packageItems.front().amount));
}
