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

// Runs the wheels in their window: a free spin a day, one more for a video, and bought ones. The functions that update
// the screen are in SpinnerEventHandlerScreen.cpp.
class SpinnerEventHandler final : public Component, public IAdRewardProvider {
 public:
  static constexpr char EventStartKey[] = "SpinnerStartKey";
  static constexpr char EventCompleteKey[] = "SpinnerCompleteKey";
  static constexpr int JackpotID = JackpotSpinerRewardsSO::kJackpotSlot;

  static inline Ref<SpinnerEventHandler> instance;
  // True from the start of a turn until the player has closed the screen with its prize.
  static inline bool isSpining = false;

  static void Describe(Description<SpinnerEventHandler>& type);
  // Returns the prizes of all spins that are owed or were interrupted, without turning the wheels. EventReset pays
  // them.
  static std::vector<ItemAmountPair> TakeOwedSpins();
  // Pays the prize of a turn that was interrupted, for example because the game ended. The prize was drawn before the
  // wheel turned. So players can't end the game and spin again for a better one.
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

  // These three are called when the player has bought a spin, even if the wheels' window is closed.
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
  // Returns the wheel for this kind of spin. None stands for the kind that the window shows now.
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
  // Returns what the first tab offers now: the free spin, the spin for a video, or the premium spin.
  static SpinnerType FirstTabKind();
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
  // True if the player has earned a spin by a video that may still cover the game.
  bool isSpinEarned = false;
  Running premiumSpinnerAnimationRoutine;
  // The buttons and other controls that are switched off while a wheel turns.
  std::vector<Ref<Control>> disabledControls;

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
  // These two belong to the slots after the jackpot: their amounts and their pictures.
  std::vector<Ref<Text>> itemAmt;
  std::vector<Ref<Image>> spinnerImages;
  Ref<Text> timerText;
  Ref<Text> m_jackpotText;
  Ref<Text> m_winnerJackpotText;
  Ref<Text> m_headerText;
  // The horizontal position of the title, for each tab.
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
