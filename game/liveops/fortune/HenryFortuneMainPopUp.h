#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/time/Routine.h"
#include "game/liveops/common/EventPopup.h"
#include "game/liveops/fortune/HenryFortuneData.h"

class HenryFortuneChest;
class HenryFortunePanelHandler;
class ProfilePictureController;

// The window with the islands and the balloon. While it is open, its bar fills up to the stored score. When the bar is
// full, the next chest opens and is paid. So players win chests only in this window.
class HenryFortuneMainPopUp final : public EventPopup {
 public:
  static void Describe(Description<HenryFortuneMainPopUp>& type);

  FortuneType ShownTrack() const { return m_currentFortuneData->fortuneType; }
  // Shows a track. The chests before `chest` are open. If the bar was just filling up, it begins again.
  void ShowTrack(const HenryFortuneData& track, int chest);
  // Pays the chests that are still unpaid on the track that is shown. Does nothing if the track was not bought.
  void ClaimAllPendingReward();

  void ProgressChestClick();
  void FinishButtonClicked();
  // For developers: deletes the player's progress in the fortune.
  void ResetHenry();

  void OnCreated() override;
  void OnPopupOpen() override;
  void OnEventEnded() override;
  void OnClose() override;

 private:
  void SetChest(int level);
  void ShowScore(int score);
  void StopProgress();
  Routine AnimateScore();
  Tween TweenScoreTxt(int currentVal, int newVal);
  Routine LevelComplete();
  void SetUIAfterClaimAndGiveReward();
  void ShowClaimedTrack(FortuneType track);
  Vec2 MooringOf(int chest) const;
  void AssignNewBalloonPoss();
  void PlaceBalloon(Vec2 poss);
  Tween JumpBalloon(Vec2 poss);
  void StartBounceBalloon();
  void StopBounceBalloon();

  Ref<HenryFortunePanelHandler> panel;
  Ref<Text> m_progressText;
  Ref<Image> m_progressSlider;
  std::vector<Ref<HenryFortuneChest>> m_rewardChest;
  Ref<GameObject> m_ballon;
  Ref<Image> m_targetImage;
  Ref<GameObject> HanryImage;
  Ref<ProfilePictureController> profilePictureController;
  const HenryFortuneData* m_currentFortuneData = nullptr;
  Vec2 bPoss;
  int currentChest = 0;
  Running progress;
  Tween _activeTween;
};
