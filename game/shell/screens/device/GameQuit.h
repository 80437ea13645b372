#pragma once

#include "game/shell/popups/GamePopup.h"

class Text;

// Asks whether to leave the game, and says after how many more minutes of play the next reward comes.
class GameQuit final : public GamePopup {
 public:
  // The open popup, or null.
  static inline Ref<GameQuit> Instance;
  static void Describe(Description<GameQuit>& type);

  void OnEnabled() override;
  void OnDisabled() override;

  // Quits the game. If an ad is due, shows it first.
  void QuitGameNow();
  void CancelQuit();
  // Returns after how many minutes of play the next play-time reward comes, or 0 if none is left.
  int NextTarget() const;
  void OnClose_InterstitialAd();

 private:
  Ref<Text> m_rewardTime;
  Ref<GameObject> timerRewardContentHolder;
  bool isQuitting = false;
};
