/*
 * Declares a component that shows or hides two icons by the state of the bank and opens its
 * window.
 */
#pragma once

#include "engine/objects/Component.h"

class GameObject;
class PopupManager;

// The piggy bank's button on the main screen.
class PiggyBankIconHandler final : public Component {
 public:
  static void Describe(Description<PiggyBankIconHandler>& type);

  void CheckForIcon();
  void PiggyBank();

  void OnCreated() override;
  void OnEnabled() override { CheckForIcon(); }

 private:
  Ref<PopupManager> m_popupManager;
  Ref<GameObject> piggyBankIcon;
  // May be null, unlike piggyBankIcon.
  Ref<GameObject> piggyBankFullIcon;
};
