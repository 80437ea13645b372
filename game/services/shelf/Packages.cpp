/*
 * Copies a package into its view and shows the amount of its first item.
 */
#include "game/services/shelf/Packages.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"

REGISTER(InAppManager);

void IAPPanel::Packages::PackageView::Take(int index, const PackageItemScriptable& asset, Text& amount) {
  indexID = index;
  itemScriptable = asset;
  // A package without items leaves the text as it was.
  if (!asset.packageItems.empty())
    amount.SetPlain(KovrinExtensionsMethods::ToFormat(asset.packageItems.front().amount));
}
