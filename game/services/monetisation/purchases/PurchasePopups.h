#pragma once

#include <optional>
#include <string_view>

#include "game/shell/popups/GamePopup.h"

// The loader. It covers the screen from the press on a store button until the store answers.
class ShopLoadingPopUp final : public GamePopup {
 public:
  static void Describe(Description<ShopLoadingPopUp>& type);
  static void SetShown(bool shown);

  void OnEscapePressed() override {}
};

class ShopPurchaseFailedPopUp final : public GamePopup {
 public:
  static void Describe(Description<ShopPurchaseFailedPopUp>& type);
  // Closes the loader and tells the player that the purchase failed, or that it was cancelled. Shows nothing if the
  // player already knows the reason.
  static void Report();
  // For screens that show a short message instead of this window. Returns its text key, or nullopt if the player
  // already knows the reason.
  static std::optional<std::string_view> Notice();

  void HelpClicked();
};
