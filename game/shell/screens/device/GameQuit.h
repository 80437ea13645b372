#pragma once

#include "game/shell/popups/GamePopup.h"

class Text;

// Asks whether to leave the game, and tells how near the next play-time reward is.
class GameQuit final : public GamePopup {
 public:
  // The open one, or none.
  static inline Ref<GameQuit> Instance;
  static void Describe(Description<GameQuit>& type);

  void OnEnabled() override;
  void OnDisabled() override;

  // After the exit ad, if one is due.
  void QuitGameNow();
  void CancelQuit();
  // The minutes of play at which the next reward comes; 0 when none is left.
  int NextTarget() const;
  void OnClose_InterstitialAd();

 private:
  Ref<Text> m_rewardTime;
  Ref<GameObject> timerRewardContentHolder;
  bool isQuitting = false;
};
