#pragma once

#include "game/shell/popups/GamePopup.h"

class Text;

// Says that the lives are full, and offers ways to use them. A button whose screen the game lacks is hidden.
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
