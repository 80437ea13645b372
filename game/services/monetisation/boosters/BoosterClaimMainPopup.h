#pragma once

#include "game/shell/popups/GamePopup.h"

class Image;
class Text;
enum class Match3BoosterType;

// Shows a free pack of a booster, which is the first parameter. If the second parameter is true, the player already has
// the pack. Otherwise they get it when the window closes.
class BoosterClaimMainPopup final : public GamePopup {
 public:
  static void Describe(Description<BoosterClaimMainPopup>& type);

  void OnPopupOpen() override;
  void OnClose() override;

 private:
  Ref<Text> titleText;
  Ref<Text> infoText;
  Ref<Text> amountText;
  Ref<Image> m_boosterImage;
  Match3BoosterType boosterType{};
  int buyAmount = 0;
  // True if the player got the pack before this window opened.
  bool isPaid = false;
};
