#pragma once

#include <vector>

#include "game/liveops/panel/DailyHuntPopUp.h"
#include "game/shell/helpers/ItemAmountPair.h"

class HintInfo;
class Image;
class ImageTextItem;
class Text;

// The screen of today's hunt: the week's badges, the progress, and the claim.
class WeaklyChallengesController final : public Component, public I_HuntScreen {
 public:
  static constexpr char EventStartKey[] = "WeeklyHuntStartKey";
  static constexpr char EventCompleteKey[] = "WeeklyHuntCompleteKey";
  static inline Ref<WeaklyChallengesController> instance;

  static void Describe(Description<WeaklyChallengesController>& type);
  // Monday is 0.
  static int DayActiveID();
  static bool IsProgressReachToTargetReward();
  // Each once a week.
  static void StartEvent();
  static void EventComplete();
  static void UpdateExclamationIcon();

  // Short of the target it leads to the next level.
  void ClaimButtonOnClick() override;
  bool CloseHintIfAny() override;
  void ClickedOnClaimedButton();
  void LoadHuntHintOn_i_ButtonPress();
  // In development builds: today begins anew.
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
