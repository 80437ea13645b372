#pragma once

#include <vector>

#include "game/liveops/panel/DailyHuntPopUp.h"
#include "game/shell/helpers/ItemAmountPair.h"

class HintInfo;
class Image;
class ImageTextItem;
class Text;

// The screen of today's hunt: a badge for each day of the week, the progress, and the claim button.
class WeaklyChallengesController final : public Component, public I_HuntScreen {
 public:
  static constexpr char EventStartKey[] = "WeeklyHuntStartKey";
  static constexpr char EventCompleteKey[] = "WeeklyHuntCompleteKey";
  static inline Ref<WeaklyChallengesController> instance;

  static void Describe(Description<WeaklyChallengesController>& type);
  // Returns the day of the week. Monday is 0.
  static int DayActiveID();
  static bool IsProgressReachToTargetReward();
  // These two report to analytics, each at most once a week.
  static void StartEvent();
  static void EventComplete();
  static void UpdateExclamationIcon();

  // Claims today's reward. If the target isn't reached yet, leads to the next level instead.
  void ClaimButtonOnClick() override;
  bool CloseHintIfAny() override;
  void ClickedOnClaimedButton();
  void LoadHuntHintOn_i_ButtonPress();
  // For developers: resets today's hunt.
  void TestReset();

  void OnCreated() override;
  void OnDisabled() override;

 private:
  static void CollectTargetEvent(int target, const ItemAmountPair& reward);
  static void AddFirebaseEntryInTestDoc(const std::vector<ItemAmountPair>& rewards, int dayIndex);
  void SetUp();
  void ShowWeek();
  void ShowProgress();
  void ShowRewards();

  // Its children are the seven days, each with the parts "badge", "tick" and "name".
  Ref<GameObject> week;
  Ref<Image> ProgressHuntSprite;
  Ref<Image> ProgressFillerImage;
  Ref<Text> m_progreeFillerText;
  Ref<Text> HuntName;
  Ref<Text> HuntHintText;
  Ref<Button> m_claimReward;
  Ref<GameObject> ClaimedButton;
  Ref<Text> m_claimButtonText;
  std::vector<Ref<ImageTextItem>> rewardSlots;
  Ref<Text> TimerText;
  Ref<GameObject> m_rewardOrigin;
  Ref<HintInfo> TempHintContainer;
  std::string _eventNameKey;
  Ref<PopupManager> popupManager;
};
