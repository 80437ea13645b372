#pragma once

#include "game/meta/quests/screens/StarAdButtons.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/helpers/VideoGiver.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class LifeManager;
class LoadingManager;
class MyCandyLevelMaster;
class MyMockScoreManager;
class PointerArrow;
class Signals;

// Opens when a task costs more stars than the player has. The player can play a level or watch an ad to get a star.
class NoStarPopup final : public GamePopup, public VideoGiver {
 public:
  static void Describe(Description<NoStarPopup>& type);

  // Also opens the task list again.
  void Close();
  void Play();
  void LoadLevel();
  void WatchAds() override;
  std::vector<ItemAmountPair> VideoGift() const override;
  void GiveAdWatchReward() override;
  void UpdateTimer(const TimeSpan& left) { buttons.ShowTimeLeft(left); }
  void CheckForAdShow();
  // `started` says whether an ad is on the screen. The play button then does nothing, until the ad has ended without a
  // reward.
  void AfterWatchad(bool started);

  void OnEnabled() override;
  void OnPopupOpen() override;
  void OnClose() override;
  void OnEscapePressed() override;

 private:
  Routine ResumeUnlessRewarded();

  Ref<LifeManager> lives;
  Ref<Signals> _signalBus;
  Ref<MyMockScoreManager> score;
  Ref<MyCandyLevelMaster> levels;
  Ref<LoadingManager> loading;

  std::vector<ItemAmountPair> Reward;
  Ref<Button> PlayButton;
  Ref<Button> CloseButton;
  Ref<PointerArrow> _arrow;
  Ref<Button> WatchAdButton;
  Ref<Button> RemainnigButton;
  Ref<Text> RemainnigButtonText;
  StarAdButtons buttons;
  bool isRewarded = false;
};
