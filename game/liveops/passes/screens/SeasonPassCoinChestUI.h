#pragma once

#include <string>

#include "engine/objects/Component.h"

class Animator;
class SeasonPassPurchaseUIPanel;
class Text;

class SeasonPassCoinChestUIAnimations final : public Component {
 public:
  static void Describe(Description<SeasonPassCoinChestUIAnimations>& type);

  void OnShowInfoPopUp();
  void OnPlayLockAnimation();
  void OnPlayChestActiveAnimation();

 private:
  Ref<GameObject> popUpTarget;
  Ref<Animator> lockObjectAnimator;
  std::string lockAnimationID;
  Ref<Animator> chestAnimator;
  std::string chestUnlockAnimationID;
};

// Shows the coin chest of the current pass, beside the steps.
class SeasonPassCoinChestUI final : public Component {
 public:
  static void Describe(Description<SeasonPassCoinChestUI>& type);

  void RefreshUI();

  void OnEnabled() override;

  Ref<SeasonPassCoinChestUIAnimations> seasonPassCoinChestUIAnimations;

 private:
  void OnButtonClick_ClaimChest();
  void _CoinChestClaimAction();

  Ref<GameObject> chestNotActiveParent;
  Ref<GameObject> chestActiveParent;
  Ref<GameObject> chestClaimParent;
  Ref<GameObject> lockParent;
  Ref<GameObject> claimButtonParent;
  Ref<GameObject> claimedParent;
  Ref<GameObject> closedChest;
  Ref<Text> coinsText;
  Ref<Text> ruleText;
  // Sells the pass to players who have reached the chest without buying the pass.
  Ref<SeasonPassPurchaseUIPanel> purchasePanel;
};
