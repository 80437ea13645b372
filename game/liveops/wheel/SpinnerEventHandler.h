#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Ease.h"
#include "engine/time/Routine.h"
#include "game/liveops/wheel/JackpotSpinerRewardsSO.h"
#include "game/liveops/wheel/SpinWheelDataHandler.h"
#include "game/ports/IAdRewardProvider.h"

class AnimateSpinWheel;
class Control;
class IFirebaseDataSave;
class Image;
class PopupManager;
class SpinWheelControllerScript;
class SpinnerJacpotUserHandler;
class Text;
struct TimeParts;

// The wheels' popup at work: a free spin a day, one more for an ad, and bought ones. What it shows is in
// SpinnerEventHandlerScreen.cpp.
class SpinnerEventHandler final : public Component, public IAdRewardProvider {
 public:
  static constexpr char EventStartKey[] = "SpinnerStartKey";
  static constexpr char EventCompleteKey[] = "SpinnerCompleteKey";
  static constexpr int JackpotID = JackpotSpinerRewardsSO::kJackpotSlot;

  static inline Ref<SpinnerEventHandler> instance;
  // From the start of a turn until its reward screen has closed.
  static inline bool isSpining = false;

  static void Describe(Description<SpinnerEventHandler>& type);
  // What the owed spins bring without their wheels turning, for the reset that pays it.
  static std::vector<ItemAmountPair> TakeOwedSpins();
  // A kill may cut off a turning wheel. Its prize was drawn, so it is paid, and nobody spins for a better one.
  static void PayBrokenTurn();

  static bool IsFreePlayAvalible();
  static bool IsTimerRunning();
  static bool IsAdWatchAvalible();
  static void SetIsAdWatchAvalible(bool isAvailable);

  static void StartEvent();
  static void CompleteEvent();
  static bool IsStartEntryAlreadyAdded();
  static bool IsCompleteEntryAlreadyAdded();
  static void CollectTargetEvent(SpinnerType spinnerType, int Target, const std::vector<ItemAmountPair>& rewards);

  // A purchase has succeeded, whether the popup is open or not.
  static void PremiumSpinTheWheel() { OweBoughtSpin(SpinnerType::Premium); }
  static void CoinspinTheWheel() { OweBoughtSpin(SpinnerType::Diamond); }
  static void BoosterSpinTheWheel() { OweBoughtSpin(SpinnerType::Booster); }

  void SpinnerSwitch_Premium(bool animate);
  void SpinnerSwitch_Diamond() { SwitchTo(SpinnerType::Diamond); }
  void SpinnerSwitch_Booster() { SwitchTo(SpinnerType::Booster); }
  void LuckySpinTheWheel();
  void WatchAds() override;
  void NoteEarned() override;
  void GiveAdWatchReward() override;
  void InfoPanelOpen();
  void ResetSpinner();
  void _Cheat_RemoveSpinnerTime();

  void SetABTestingData();
  // None is the kind that is shown.
  const JackpotSpinerRewardsSO& RewardData(SpinnerType spinnerType = SpinnerType::None) const;
  std::vector<int> RewardProbabilityArray() const { return RewardData().Percentages(); }
  int GetRewardAsProbability() const { return RewardData().DrawSlot(); }
  void ChangeSpinner(SpinnerType spinnerType);

  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override;

  SpinnerType currentSpinnerType = SpinnerType::Lucky;
  SpinnerEvent_GoogleSheet _ABTestingdata;
  bool IsABTestingDataLoaded = false;

 private:
  // What the first tab offers now.
  static SpinnerType KindOfTheDay();
  static void OweBoughtSpin(SpinnerType kind);

  void SwitchTo(SpinnerType kind);
  void _LuckySpinTheWheel();
  void SpinWhatIsOwed();
  void SpinWheel(SpinnerType kind, const std::string& owed = {});
  void GiveReward();
  void AfterReward(SpinnerType kind);
  void ShowTurning(bool isTurning);
  Routine RunTimer();
  void SaveToCloud();
  void RefreshAfterSync();

  void ChangeSelection(int Index);
  void ChangeHeaderTextPosition(int Index);
  void ShowSlots(const JackpotSpinerRewardsSO& wheel);
  void SetTimerText(const TimeParts& fulltime);
  Routine StartPremiumBtnAnimation(Ref<GameObject> btn);

  Ref<PopupManager> m_popupManager;
  Ref<IFirebaseDataSave> FirebaseData;
  std::shared_ptr<SpinWheelBinderSO> wheels;
  Running timerRoutine;
  // By a video that still covers the game.
  bool isSpinEarned = false;
  Running premiumSpinnerAnimationRoutine;
  // The controls that do nothing while the wheel turns.
  std::vector<Ref<Control>> restingControls;

  Ref<GameObject> luckySpinnerPanel;
  Ref<GameObject> premiumSpinnerPanel;
  Ref<GameObject> premiumSpineBtn;
  Ref<GameObject> CoinspinnerPanel;
  Ref<GameObject> boosterSpinnerPanel;
  Ref<GameObject> WatchAdBtn;
  Ref<GameObject> luckySpinBtn;
  Ref<GameObject> timerObj;
  Ref<GameObject> jackpotNote;
  Ref<GameObject> _hintHandAnimation;
  Ref<GameObject> _hintHandAnimation2;
  std::vector<Ref<GameObject>> ButtonSpine;
  // Of the slots after the jackpot.
  std::vector<Ref<Text>> itemAmt;
  std::vector<Ref<Image>> spinnerImages;
  Ref<Text> timerText;
  Ref<Text> m_jackpotText;
  Ref<Text> m_winnerJackpotText;
  Ref<Text> m_headerText;
  // One for each tab.
  std::vector<float> XPosForTextObj;
  Ref<Text> m_sideBtnText;
  Ref<Image> m_jackpotImage;
  Ref<Image> m_winnerJackpotImage;
  Ref<Image> m_headerImage;
  Ref<Image> m_wheelImage;
  Ref<Image> m_mainBGImage;
  Ref<Image> m_innerBGImage;
  Ref<Image> standImage;
  Ref<Image> firstCrest;
  Ref<SpinWheelControllerScript> turner;
  Ref<SpinnerJacpotUserHandler> m_spinnerJacpotUserHandler;
  Ref<AnimateSpinWheel> animationScript;
  Ease animationType = Ease::OutBack;
};
