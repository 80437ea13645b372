#pragma once

#include <string>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class Text;

// Pays the reward for installing a new version of the game. It is paid once, and only if the device's clock is right.
class UpdateClaimPopup final : public GamePopup {
 public:
  static void Describe(Description<UpdateClaimPopup>& type);
  static bool IsDue();

  void OnClaimRewardClicked();
  // Reports the claim to analytics.
  void CollectTargetEvent(const std::vector<ItemAmountPair>& rewards);
  void OnClaimAnimationComplete();

  void OnPopupOpen() override;
  void OnEscapePressed() override { OnClaimRewardClicked(); }

 private:
  void Claim();

  Ref<Button> claimButton;
  std::vector<ItemAmountPair> m_itemAmountPairs;
  // One label for each entry of `m_itemAmountPairs`.
  std::vector<Ref<Text>> amounts;
  std::string claimTitle = "Update Reward";
  bool claimed = false;
  bool reported = false;
};
