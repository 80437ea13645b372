#pragma once

#include "engine/time/Routine.h"
#include "game/shell/helpers/HintShowManager.h"
#include "game/shell/popups/GamePopup.h"

class PlayRewardClaimBox;
class Scroll;
class Text;
struct TimeRewardPair;

// The window with rewards for minutes of active play since the game was started. Closing it claims all boxes that the
// player has reached.
class PlayTimeRewardController final : public GamePopup {
 public:
  static constexpr char HintResourcePath[] = "popups/Playtime Rewards/HintPlayTimeReward";
  static inline Ref<PlayTimeRewardController> Instance;
  static void Describe(Description<PlayTimeRewardController>& type);

  void CloseButtonClicked();
  void InfoButtonClicked();
  void InfoBtnClick();
  void ClaimClicked();
  void AddTime();

  void OnPopupOpen() override;

 private:
  static constexpr char kRewardTitle[] = "Play Time Reward";
  // Whether this process has already reported the start of the event to analytics.
  static inline bool IsEventStartKeyrTrigger = false;

  static const TimeRewardPair& Steps();
  static void PayPendingRewards();
  int BoxCount() const;
  void LayOutBoxes();
  void ShowNextStep();
  Routine CountDown();
  void RingBells();
  void ScrollTo(int box);

  Ref<Text> m_timerText;
  Ref<Text> m_nextMilestone;
  Ref<Text> m_bestStreak;
  std::vector<Ref<PlayRewardClaimBox>> m_rewardClaimBox;
  Ref<GameObject> m_infoButton;
  Ref<GameObject> timerObject;
  Ref<GameObject> bells;
  Ref<Scroll> scroll;
  Running countdown;
  // The index of the first box that the player has not reached.
  int currentObject = 0;
  bool isCollectingReward = false;
  bool SetFirstTimerScroll = true;
};

// The help page about play-time rewards. It has no animation and shows no dates.
class HintPlayTimeReward final : public Component, public I_HintPage {
 public:
  void StartAnimation() override {}
  void SetDates(std::string_view /*startDate*/, std::string_view /*endDate*/) override {}
};
