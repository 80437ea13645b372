#pragma once

#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/popups/GamePopup.h"

class Text;

// A small gift for coming back.
class FreeCoinFromNotification final : public GamePopup {
 public:
  static void Describe(Description<FreeCoinFromNotification>& type);

  // On any of the player's devices.
  static bool IsTodaysPaid();

  // Only the first call acts.
  void onClickClaim();
  void OnRewardClaim();
  void OnPopupOpen() override;
  void OnEscapePressed() override { onClickClaim(); }

 private:
  bool clicked = false;
  std::vector<ItemAmountPair> reawrds;
  // One for each reward.
  std::vector<Ref<Text>> amounts;
};
