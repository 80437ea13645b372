#pragma once

#include "game/minigames/tray/Config.h"
#include "game/minigames/tray/popups/AdOfferingPanel.h"

class Group;
class Image;
class Text;

// Offers one piece of a booster that has run out, for an ad or for coins.
class FreeItemPopup final : public AdOfferingPanel {
 public:
  static void Describe(Description<FreeItemPopup>& type);
  FreeItemPopup();

  void OpenFreeItemPopup(ITEMHELP_TYPE itemHelpType);
  void TouchClose();
  void TouchContinue_Coin();
  void NoteEarned() override;
  void GiveAdWatchReward() override { WatchAds_Finished(); }
  void WatchAds_Finished();
  // Closes only the popup. TouchClose also lets the level go on.
  void Hide();
  bool IsShown() const;

 private:
  Ref<GameObject> popup;
  // The parent of all buttons. It takes no taps while the coins fly.
  Ref<Group> controls;
  Ref<Image> icon;
  Ref<Text> txtTitle;
  Ref<Text> txtAbout;
  Ref<Text> txtCount;
  Ref<Text> coinAmount;
  Ref<GameObject> coinSource;
  ConfigItemShopData configItemShop;
  // True if the player has watched the ad to the end, but it still covers the game. The booster has been given already.
  bool isEarned = false;
};
