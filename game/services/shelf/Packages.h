/*
 * Defines the package data and two kinds of view for it. Both views pass their data to
 * PackageView::Take and differ in the text that shows the amount. That text must be set before
 * UpdatePackageData, which dereferences it.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class Button;
class Image;
class Text;

// The data and the views of a panel that sells packages. No screen has this panel at present.
namespace IAPPanel::Packages {

enum class ItemType {
  Diamond,
  Coin,
  ExtraCustomer,
  ExtraTime,
  ExtraChance,
  Magic,
  InstaServe,
  InstaCook,
  NoBurn,
  TwoXCoin,
  AutoServe
};

struct PackageItem {
  ItemType itemType = ItemType::Diamond;
  int amount = 0;
};

struct PackageItemScriptable {
  // Take shows the amount of the first item only, so the order matters.
  std::vector<PackageItem> packageItems;
};

struct ItemInfo {
  Ref<Image> image;
  Ref<Text> text;
};

class PackageView : public Component {
 public:
  std::string resourcePath;
  Ref<Button> purchaseButton;
  int indexID = 0;
  // A copy, so later changes to the asset need another UpdatePackageData.
  PackageItemScriptable itemScriptable;

 protected:
  void Take(int index, const PackageItemScriptable& asset, Text& amount);
};

class BoosterBundleModifier final : public PackageView {
 public:
  void UpdatePackageData(int index, const PackageItemScriptable& asset) { Take(index, asset, *amountText); }
  void OnBoosterBuyClicked() {}

  Ref<Text> amountText;
};

class PackageBundleModifier final : public PackageView {
 public:
  // Only the diamond text is filled; `boosters` is left alone.
  void UpdatePackageData(int index, const PackageItemScriptable& asset) { Take(index, asset, *diamond.text); }
  void OnPurchaseButtonClicked() {}

  ItemInfo diamond;
  std::vector<ItemInfo> boosters;
};

}  // namespace IAPPanel::Packages

class InAppManager final : public Component {};
