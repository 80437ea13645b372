#pragma once

#include "game/shell/popups/GamePopup.h"

class Text;

// Tells the player that all lives are full, and offers ways to use them. The button for the season pass is hidden if
// the pass can't be bought now.
class FullLives final : public GamePopup {
 public:
  static void Describe(Description<FullLives>& type);

  bool IsCookPassAvailable() const;
  void ShowHideCookPassTag();
  void ClosePanel() { Close(); }
  void OpenLevelPanel();
  void OpenCommunityPanel();
  void OpenCookPass();

  void OnStart() override;

 private:
  Ref<GameObject> CookPassTag;
  Ref<Text> livesCountText;
  Ref<GameObject> passButton;
};
