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

// Runs the three passes in the main scene. One of them is the current one, which the screens show and ask about.
// Its sources: the state and the claims; ..Screens: what it opens, and the purchase; ..Reports: analytics.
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
  // A purchase, or a period's end. The lives listen, and fill up while a pass is bought.
  static inline Event<>& onSeasonPassStateChanged = SeasonPassPort::OnSeasonPassStateChanged;
  static inline Event<> onSeasonPassRewardClaimed;

  static void Describe(Description<SeasonPassController>& type);

  // The static questions need no controller, and so answer in a level too.
  static int GetSeasonPassCollectedKeyCount(SeasonPassType type);
  static void SetSeasonPassCollectedKeyCount(SeasonPassType type, int val);
  // To all passes.
  static void AddKeys(int keys);
  static bool IsSeasonPassPurchaseAny();
  static bool IsSeasonPassPurchased_Static();
  // Books the pass that the store has sold, whatever is on the screen. The period in which he went to pay counts, if he
  // had reached a step in it; else the running one.
  static void OnSeasonPassPurchased(SeasonPassType type, const DeliveryWishes& wishes);

  const SeasonPassData& CurrentPassData() const { return DataOf(m_seasonPassType); }
  SeasonPassType CurrentType() const { return m_seasonPassType; }
  // With its state, its progress and its chest.
  void SetCurrentType(SeasonPassType type);
  void ResetCurrentSeasonPassState();
  void UpdateSeasonPassStateData();

  bool IsUnlocked() const;
  bool IsSeasonPassPurchased() const;
  // The café's free track is open to all; those of the others only to a buyer.
  bool IsFreeTrackOpen() const { return m_seasonPassType == SeasonPassType::Cafe || IsSeasonPassPurchased(); }
  bool IsSeasonPassActive() const { return currentSeasonPassState != SeasonPassState::NONE; }
  bool IsSeasonPassPeriodActive() const;
  bool IsSeasonPassRewardClaimPeriodActive() const { return true; }
  DateTime GetUTCNowTime() const { return SeasonPassData::GetCurrentUTCTime(); }
  // The running one, unless the clock is behind that.
  static Payouts::Round PeriodByClock();
  TimeSpan GetPassRemainingTime() const;
  // For as long as the label lives.
  void ShowCountdownOn(Text& label);

  int GetSeasonPassProgress() const { return seasonPassStateData.currentSeasonPassProgress; }
  int GetNextSeasonPassProgressTarget() const { return seasonPassStateData.nextSeasonPassTarget; }
  int GetCurrentSeasonPassRewardIndex() const { return seasonPassStateData.currentSeasonPassRewardIndex; }
  int GetNextSeasonPassRewardIndex() const { return seasonPassStateData.nextSeasonPassRewardIndex; }
  int GetTotalCollectedKeys() const { return seasonPassStateData.totalKeysCollected; }
  // With `totalKeys` the answers are those for so many keys.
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
  // Only the record: the caller grants in the same call.
  void OnClaimSeasonPassReward(const Target& target, SeasonPassState state);
  // All that it answers is in the wallet.
  SeasonPassRewardCollection CollectAllRewardsAndGetCollectionSummary(bool withChest = true);
  // As the panel closes. The chest waits, as it could be taken only once.
  void CollectAllRewardsAutoClaimAndShowSummery(Callback<> action);
  void CollectAllRewardsAndShowSummery();
  // Makes a new one of what is stored.
  void InitializeNewSeasonPassPlayerData();
  // What the stored period has reached, for the reset that pays it.
  static std::vector<ItemAmountPair> TakeEndedPeriod();
  // The same for that player, and no more.
  static SeasonPassRewardCollection TakeReached(SeasonPassPlayerData& player);
  // See LiveEvent.
  static void BringBackBought(EventEntries& periodToCome);
  void ShowEndedPeriod(const Payouts::Receipt& receipt);
  bool HasEndedPeriodToShow() const { return !oldSeasonPassRewardCollection.rewards.empty(); }
  // Shows, once, what an ended period has paid. False when there is nothing; then the action does not run.
  bool CheckForOldSeasonPassCollectionRewards(Callback<> shown = {});

  // Opens the panel on the first pass that has something to claim. The action runs when it closes.
  void OnSeasonPassButtonClick(Callback<> actionToCall = {});
  void OnSeasonPassCloseButtonClick(Callback<> action) { CollectAllRewardsAutoClaimAndShowSummery(std::move(action)); }
  // Shows the panel, and runs the action that waited for its closing.
  void OnSeasonPassCloseButtonClick();
  // On the current pass, as it stands.
  SeasonPassUIPanel* EnableSeasonPassPanel();
  void OnSeasonPassHelpButtonClick();
  // For the log.
  void CheckForKeyAnimation() const;
  void OnSeasonPassKeyClaimAnimation();
  void OnSeasonPassClaimAnimation();
  bool CanPurchaseSeasonPass() const;
  // Keys come from levels. After the last one a pass opens what its keys have reached, and nothing more.
  bool IsWorthBuying() const;
  bool IsWithinReach(const Target& target) const;
  void OnSeasonPassPurchaseButtonClick();
  void CloseAllSeasonPassUI();
  void DeactivateShopPassIAPButton();
  // In real time; it outlasts the main scene.
  static void WaitAndCallFunction(float waitTime, Callback<> actionToCall);
  void RaiseOnSeasonPassStateChanged();
  void RaiseOnSeasonPassRewardClaimed();

  // Only the main panel's pass is reported.
  static void StartEvent(SidePanels panel);
  static void CompletEvent(SidePanels panel);
  static void CollectTargetEvent(SidePanels panel, SeasonPassState passState, int Target, const Items& rewards);
  static void CollectTargetEvent(SidePanels panel, const Items& rewards);
  static bool IsStartEntryAlreadyAdded(SidePanels panel);
  static bool IsCompleteEntryAlreadyAdded(SidePanels panel);
  static void AddFirebaseEntryInTestDoc(const Items& rewards);

  // In development builds only.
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
  // While the shop is open.
  Ref<GameObject> seasonPassShopIAPPurchaseButton;
  CookPass_GoogleSheet _ABTestingdata;
  bool IsABTestingDataLoaded = false;

 private:
  const SeasonPassData& DataOf(SeasonPassType type) const { return *passes[size_t(type)]; }
  SeasonPassStateData StateAt(int totalKeys) const { return {CurrentPassData(), totalKeys}; }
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
  // By SeasonPassType.
  std::array<std::shared_ptr<SeasonPassData>, std::size(kSeasonPassTypes)> passes;
  SeasonPassPlayerData seasonPassPlayerData;
  SeasonPassStateData seasonPassStateData;
  DateTime passStartUTCTime;
  DateTime passEndUTCTime;
  // The period for which the cloud copy has been asked.
  static inline std::string periodOfSync;
  // Paid, and not yet shown.
  SeasonPassRewardCollection oldSeasonPassRewardCollection;
  Payouts::Receipt receiptOfEndedPeriod;
};

// Whether the panel should replay the key of the last level.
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
