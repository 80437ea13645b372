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
  // Leaves the game's state alone.
  void Hide();
  bool IsShown() const;

 private:
  Ref<GameObject> popup;
  // Of all its buttons; off while the coins fly.
  Ref<Group> controls;
  Ref<Image> icon;
  Ref<Text> txtTitle;
  Ref<Text> txtAbout;
  Ref<Text> txtCount;
  Ref<Text> coinAmount;
  Ref<GameObject> coinSource;
  ConfigItemShopData configItemShop;
  // By a video that still covers the game; it is granted already.
  bool isEarned = false;
};
