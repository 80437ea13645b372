#pragma once

#include <optional>
#include <string_view>

#include "game/shell/popups/GamePopup.h"

// Stands from a store button's press to the store's answer.
class ShopLoadingPopUp final : public GamePopup {
 public:
  static void Describe(Description<ShopLoadingPopUp>& type);
  static void SetShown(bool shown);

  void OnEscapePressed() override {}
};

class ShopPurchaseFailedPopUp final : public GamePopup {
 public:
  static void Describe(Description<ShopPurchaseFailedPopUp>& type);
  // Takes the loader's place. Who has cancelled is not told of a failure.
  static void Report();
  // The term of a short message in its place; none for whoever was told already.
  static std::optional<std::string_view> Notice();

  void HelpClicked();
};
