#pragma once

#include <array>
#include <optional>

#include "engine/objects/Callback.h"
#include "game/liveops/eventdata/EventTables.h"
#include "game/liveops/passes/SeasonPassActiveTimer.h"
#include "game/liveops/passes/SeasonPassCoinsChest.h"
#include "game/ports/SeasonPassPort.h"
#include "game/shell/payouts/Payouts.h"

class PopupManager;
class SeasonPassMainButtonUI;
class SeasonPassUIPanel;
class Text;
struct DeliveryWishes;
struct EventEntries;
struct RewardableItemCollection;

// Runs the three passes in the main scene. One of them is the current pass, which the screens show.
// The code is in three files. SeasonPassController.cpp has the state and the claims, SeasonPassControllerScreens.cpp
// opens popups and delivers purchases, and SeasonPassControllerReports.cpp sends analytics.
class SeasonPassController final : public Component {
 public:
  using Items = std::vector<ItemAmountPair>;
  using Target = SeasonPassRewardTargetData;

  static constexpr char EventName[] = "CafePassEvent";
  static constexpr char SeasonPassGiftBox[] = "SeasonPassGiftbox";
  static constexpr char EventStartKey[] = "CookPassStartKey";
  static constexpr char EventCompleteKey[] = "CookPassCompleteKey";
  static constexpr char kRewardsTitle[] = "Pass Rewards";

  static inline Ref<SeasonPassController> instance;
  // Raised when a pass is bought and when a period ends. LifeManager listens, and fills up the lives if a pass is
  // bought.
  static inline Event<>& onSeasonPassStateChanged = SeasonPassPort::OnSeasonPassStateChanged;
  static inline Event<> onSeasonPassRewardClaimed;

  static void Describe(Description<SeasonPassController>& type);

  // The static functions work without an `instance`, so also in a level.
  static int GetSeasonPassCollectedKeyCount(SeasonPassType type);
  // Returns how many keys the player had at the end of the period that was running at `moment`. Returns 0 if the game
  // hasn't begun another period since.
  static int KeysOfEndedPeriod(SeasonPassType type, DateTime moment);
  static void SetSeasonPassCollectedKeyCount(SeasonPassType type, int val);
  // Adds this number of keys to each of the three passes. The number may be negative.
  static void AddKeys(int keys);
  static bool IsSeasonPassPurchaseAny();
  static bool IsSeasonPassPurchased_Static();
  // Delivers the pass that the player has paid for, whatever the screen shows. Usually the pass counts for the running
  // period. If a period has ended while the player was paying, the pass counts for that one, but only if the player had
  // reached a step in it.
  static void OnSeasonPassPurchased(SeasonPassType type, const DeliveryWishes& wishes);

  const SeasonPassData& CurrentPassData() const { return DataOf(m_seasonPassType); }
  SeasonPassType CurrentType() const { return m_seasonPassType; }
  // Makes this pass the current one, and loads its state, progress and chest.
  void SetCurrentType(SeasonPassType type);
  void ResetCurrentSeasonPassState();
  void UpdateSeasonPassStateData();

  bool IsUnlocked() const;
  bool IsSeasonPassPurchased() const;
  // Whether the player can claim the free track of the current pass. The café's free track is open to everybody. Those
  // of the other passes open with the purchase.
  bool IsFreeTrackOpen() const { return m_seasonPassType == SeasonPassType::Cafe || IsSeasonPassPurchased(); }
  bool IsSeasonPassActive() const { return currentSeasonPassState != SeasonPassState::NONE; }
  bool IsSeasonPassPeriodActive() const;
  bool IsSeasonPassRewardClaimPeriodActive() const { return true; }
  DateTime GetUTCNowTime() const { return SeasonPassData::GetCurrentUTCTime(); }
  // Returns the period that the clock shows. If the clock is behind, the stored period is a later one.
  static Payouts::Round PeriodByClock();
  TimeSpan GetPassRemainingTime() const;
  // Shows the time left on this label, and updates it for as long as the label exists.
  void ShowCountdownOn(Text& label);

  int GetSeasonPassProgress() const { return seasonPassStateData.currentSeasonPassProgress; }
  int GetNextSeasonPassProgressTarget() const { return seasonPassStateData.nextSeasonPassTarget; }
  int GetCurrentSeasonPassRewardIndex() const { return seasonPassStateData.currentSeasonPassRewardIndex; }
  int GetNextSeasonPassRewardIndex() const { return seasonPassStateData.nextSeasonPassRewardIndex; }
  int GetTotalCollectedKeys() const { return seasonPassStateData.totalKeysCollected; }
  // These four overloads are for a player with `totalKeys` keys. Those without a parameter take the keys that the
  // player really has.
  int GetSeasonPassProgress(int totalKeys) const { return StateAt(totalKeys).currentSeasonPassProgress; }
  int GetNextSeasonPassProgressTarget(int totalKeys) const { return StateAt(totalKeys).nextSeasonPassTarget; }
  int GetCurrentSeasonPassRewardIndex(int totalKeys) const { return StateAt(totalKeys).currentSeasonPassRewardIndex; }
  int GetNextSeasonPassRewardIndex(int totalKeys) const { return StateAt(totalKeys).nextSeasonPassRewardIndex; }
  bool IsKeyClaimedAndTargetReached() const { return GetSeasonPassProgress() == 0; }
  int ClampRewardIndex(int index) const;

  bool CanClaimReward(const Target& target, SeasonPassState state) const;
  bool CanClaimReward(const Target& target, SeasonPassState state, int nextRewardTargetIndex) const;
  bool IsRewardClaimed(const Target& target, SeasonPassState state) const;
  bool IsRewardClaimed(std::string_view key) const { return seasonPassPlayerData.HasCollected(key); }
  bool IsAnyRewardClaimable() const { return HasClaim(m_seasonPassType, true); }
  bool IsAnyRewardClaimable_WithoutInitialReward() const { return HasClaim(m_seasonPassType, false); }
  bool CanCollectAnyRewardFromAnyPass() const { return CanCollectRewardFromPassType().has_value(); }
  bool HasClaimAvailableOnClose() const;
  // Stores the claim, but pays nothing. The caller must pay in the same frame, so that both are saved together.
  void OnClaimSeasonPassReward(const Target& target, SeasonPassState state);
  // Claims and pays every open reward of the current pass. Returns the paid items.
  SeasonPassRewardCollection CollectAllRewardsAndGetCollectionSummary(bool withChest = true);
  // Used when the back key closes the panel. Claims and shows the open rewards, then runs the action. Leaves out the
  // chest: it can be claimed only once in a period, and its coins still grow.
  void CollectAllRewardsAutoClaimAndShowSummery(Callback<> action);
  void CollectAllRewardsAndShowSummery();
  // Stores a new period, in which the player has no keys yet. Rounds calls this.
  void InitializeNewSeasonPassPlayerData();
  // Claims everything that the player has reached in the stored period, and returns the items. EventReset calls this
  // when the period ends, and pays them.
  static std::vector<ItemAmountPair> TakeEndedPeriod();
  // Claims everything that this player has reached in the stored period, and returns the items. Unlike TakeEndedPeriod,
  // doesn't remember them for the summary.
  static SeasonPassRewardCollection TakeReached(SeasonPassPlayerData& player);
  // Moves a pass that was bought for the future period `periodToCome` to the stored period. See
  // LiveEvent::bringBackBought.
  static void BringBackBought(EventEntries& periodToCome);
  void ShowEndedPeriod(const Payouts::Receipt& receipt);
  bool HasEndedPeriodToShow() const { return !oldSeasonPassRewardCollection.rewards.empty(); }
  // Shows once what an ended period has paid, then runs `shown`. Returns false if there is nothing to show, and doesn't
  // run `shown` then.
  bool CheckForOldSeasonPassCollectionRewards(Callback<> shown = {});

  // Opens the panel on the first pass that has something to claim, otherwise on the café's. The action runs when the
  // panel closes.
  void OnSeasonPassButtonClick(Callback<> actionToCall = {});
  void OnSeasonPassCloseButtonClick(Callback<> action) { CollectAllRewardsAutoClaimAndShowSummery(std::move(action)); }
  // Shows the panel, and at once runs the action that was waiting until the panel closes.
  void OnSeasonPassCloseButtonClick();
  // Opens the panel on the current pass.
  SeasonPassUIPanel* EnableSeasonPassPanel();
  void OnSeasonPassHelpButtonClick();
  // Only writes to the log whether a key waits for its animation.
  void CheckForKeyAnimation() const;
  void OnSeasonPassKeyClaimAnimation();
  void OnSeasonPassClaimAnimation();
  bool CanPurchaseSeasonPass() const;
  // False if a purchase would open nothing: the player has won every level, so there are no more keys, and has reached
  // no step.
  bool IsWorthBuying() const;
  // True if the player has reached this step, or can still win keys for it.
  bool IsWithinReach(const Target& target) const;
  void OnSeasonPassPurchaseButtonClick();
  void CloseAllSeasonPassUI();
  void DeactivateShopPassIAPButton();
  // Runs the action after this many seconds of real time, even if the main scene is gone by then.
  static void WaitAndCallFunction(float waitTime, Callback<> actionToCall);
  void RaiseOnSeasonPassStateChanged();
  void RaiseOnSeasonPassRewardClaimed();

  // For analytics. Only the café's pass, which has SidePanels::MainPanel, is reported.
  static void StartEvent(SidePanels panel);
  static void CompletEvent(SidePanels panel);
  static void CollectTargetEvent(SidePanels panel, SeasonPassState passState, int Target, const Items& rewards);
  static void CollectTargetEvent(SidePanels panel, const Items& rewards);
  static bool IsStartEntryAlreadyAdded(SidePanels panel);
  static bool IsCompleteEntryAlreadyAdded(SidePanels panel);
  static void AddFirebaseEntryInTestDoc(const Items& rewards);

  // These three change keys and purchases for tests. They only work in development builds.
  void AddSeasonPassKeys(SeasonPassType seasonPassType);
  void AddSeasonPassKeys_Tst();
  void ClearSeasonPassPlayerData();

  void OnCreated() override;
  void OnStart() override { OnInitializeSeasonPass(); }
  void OnDestroyed() override;
  void OnPause(bool paused) override;

  int keysToAdd = 1;
  std::shared_ptr<RewardableItemCollection> shopBuyableItem;
  SeasonPassState currentSeasonPassState = SeasonPassState::NONE;
  std::optional<SeasonPassCoinsChest> seasonPassCoinsChest;
  SeasonPassActiveTimer seasonPassActiveTimer;
  Ref<SeasonPassUIPanel> seasonPassPanel;
  // The passes' button in the shop. Null while the shop is closed.
  Ref<GameObject> seasonPassShopIAPPurchaseButton;
  CookPass_GoogleSheet _ABTestingdata;
  bool IsABTestingDataLoaded = false;

 private:
  const SeasonPassData& DataOf(SeasonPassType type) const { return *passes[size_t(type)]; }
  SeasonPassStateData StateAt(int totalKeys) const { return {CurrentPassData(), totalKeys}; }
  int KeysOfShownPeriod(SeasonPassType type) const;
  void OnInitializeSeasonPass();
  void SetPeriod();
  void BeginNextPeriodIfDue();
  void RestartCountdown();
  void InitializeOldPlayerData();
  void CheckForPlayerDataReset();
  void AddEarlyKeys();
  bool AwaitCloudSaveOnce();
  void OnCheckForLBUserDetailUpdate() const;
  void OnSeasonPassEnded();
  bool HasClaim(SeasonPassType type, bool withInitialReward) const;
  std::optional<SeasonPassType> CanCollectRewardFromPassType() const;
  void DropEndedPeriodSummary();
  bool PlaySeasonPassPurchaseAnimations(SeasonPassType type, const Payouts::Receipt& receipt, Callback<> shown);
  static void SetSeasonPurchaseReward();
  static void DeliverRunningPeriod(SeasonPassType type, const DeliveryWishes& wishes);
  static void DeliverEndedPeriod(const SeasonPassData& pass, int keys, Callback<> shown);
  void RefreshAfterCheat();
  void RefreshAfterSync();

  Ref<::PopupManager> PopupManager;
  int unlockAtLevel = 0;
  Ref<SeasonPassMainButtonUI> seasonPassMainButtonUI;
  SeasonPassType m_seasonPassType = SeasonPassType::Cafe;
  // The three passes, in the order of SeasonPassType.
  std::array<std::shared_ptr<SeasonPassData>, std::size(kSeasonPassTypes)> passes;
  SeasonPassPlayerData seasonPassPlayerData;
  SeasonPassStateData seasonPassStateData;
  DateTime passStartUTCTime;
  DateTime passEndUTCTime;
  // True while the next period waits for a sync; see AwaitCloudSaveOnce. The passes are already set to that period, but
  // the stored keys are still those of the ended one.
  bool isNextPeriodAwaited = false;
  // The start of the last period for which AwaitCloudSaveOnce has started a sync.
  static inline std::string periodOfSync;
  // These two hold what an ended period has paid, and the receipt for it, until the player has seen the summary.
  SeasonPassRewardCollection oldSeasonPassRewardCollection;
  Payouts::Receipt receiptOfEndedPeriod;
};

// Decides whether the panel shows how the last level's key has completed a step. Also holds the action that runs when
// the panel closes.
class ScesonPassKeyAnimationPlayer final : public Component {
 public:
  static inline Ref<ScesonPassKeyAnimationPlayer> instance;

  bool CheckForAnimationPlay() const;
  void InitialPanelOpenCall(Callback<> closeCallback) { onClosed = std::move(closeCallback); }
  void PanelCloseCallback() { std::exchange(onClosed, {})(); }

  void OnCreated() override;

 private:
  Callback<> onClosed;
};
