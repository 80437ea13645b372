#pragma once

#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/popups/GamePopup.h"

class Text;

// Pays a small gift to players who have come back to the game through a reminder.
class FreeCoinFromNotification final : public GamePopup {
 public:
  static void Describe(Description<FreeCoinFromNotification>& type);

  // Returns true if the player has had today's gift, on this device or another.
  static bool IsTodaysPaid();

  // Pays the gift. Further calls do nothing.
  void onClickClaim();
  void OnRewardClaim();
  void OnPopupOpen() override;
  void OnEscapePressed() override { onClickClaim(); }

 private:
  bool clicked = false;
  std::vector<ItemAmountPair> reawrds;
  // One label for each entry of `reawrds`.
  std::vector<Ref<Text>> amounts;
};
