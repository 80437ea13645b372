/*
 * Declares the window that offers the removal of ads, with the static state that decides whether
 * it opens by itself.
 */
#pragma once

#include "game/shell/popups/GamePopup.h"

class GameObject;
class StoreButton;

class NoAdsPopupController final : public GamePopup {
 public:
  static constexpr int UnlockedLevel = 9;
  static inline Ref<NoAdsPopupController> instance;
  /* Static, so HasAutoOpen can be asked without an instance. */
  static inline bool IsAutoOpenActive = false;

  static void Describe(Description<NoAdsPopupController>& type);
  static bool IsUnlocked();
  static bool HasAutoOpen();

  void OpenPopup();
  void ClosePopup(float delay);
  void PurchaseSucess();

  void OnCreated() override;
  void OnStart() override;

 private:
  Ref<GameObject> NoAdsBtn;
  Ref<StoreButton> buyButton;
};
