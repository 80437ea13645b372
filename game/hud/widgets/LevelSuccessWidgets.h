#pragma once

#include "engine/objects/Component.h"

class Button;
class Text;

// A part of the window that opens after a won level. Shows the time until the next play-time reward, and a card with
// which the player can share a streak.
class LevelSuccessPopUpTimeShare final : public Component {
 public:
  static constexpr char PlayTimeRewardText[] = "Next Play Time Reward In <color=#22762AHi>";

  static void Describe(Description<LevelSuccessPopUpTimeShare>& type);

  void ShareButton();
  void ShareClosed();
  void FacebookButton();

  void OnEnabled() override;

 private:
  Ref<GameObject> m_playtimeObject;
  Ref<Text> m_playtimeText;
  Ref<GameObject> m_strekObject;
  Ref<Text> m_streakText;
  Ref<GameObject> m_shareItemBG;
  Ref<GameObject> m_shareItem;
  Ref<Button> m_shareCloseButton;
  Ref<Text> m_streakTextShareScreen;
};
