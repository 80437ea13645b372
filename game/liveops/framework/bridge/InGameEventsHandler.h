#pragma once

#include <map>
#include <span>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/liveops/framework/bridge/DailyHunt.h"
#include "game/liveops/framework/bridge/HenryFortune.h"
#include "game/liveops/framework/bridge/PlaytimeRewards.h"
#include "game/liveops/framework/bridge/UserPanelNotifications.h"
#include "game/ports/BoardEventsPort.h"
#include "game/ports/LevelEventsPort.h"
#include "game/ports/TaskGoalsPort.h"

class IFirebaseDataSave;

// What an event has earned in the running level, for the success popup and the board of losses.
class I_LevelEarnings {
 public:
  virtual ~I_LevelEarnings() = default;
  // 0 while the event does not run.
  virtual int PendingProgress() const = 0;
  virtual bool OutlastsALoss() const { return false; }
  virtual std::optional<DropItemType> CountedPiece() const = 0;
  virtual std::shared_ptr<const Sprite> ProgressIcon() const = 0;
};

// The bridge from the board and the level's course to the live events. It feeds the small models beside it, tells all
// others by the BridgeSignals, and watches for a new day.
class InGameEventsHandler final : public Component,
                                  public BoardEventsPort,
                                  public LevelEventsPort,
                                  public TaskGoalsPort {
 public:
  static inline Ref<InGameEventsHandler> Instance;
  static void Describe(Description<InGameEventsHandler>& type);
  // The hunt of this week.
  static const MyHuntDatas& GetHuntData();
  // By what is stored under DailyHuntOddEventKey.
  static const MyHuntDatas& HuntsOf(int week) { return week == 1 ? *Instance->HuntDatas1 : *Instance->HuntDatas2; }

  // The level's popups list only the events that have asked for it here.
  void AddEarningsSource(AllEvents event, Ref<I_LevelEarnings> source) { earnings[event] = source; }
  // A box, by the minutes that each takes, is reached and not claimed.
  bool IsPlayTimeRewardClaimIsAvailable(std::span<const int> minutesOfBoxes) const;
  void WaitAndCall(Callback<> actionToDo, float wait);
  void IncreaseSpringSeasonScore(int scoreAmount);
  void IncrementDavazuzevIvezaScore();

  void DropDestroyedCallbacks(DropItemType dropType) override;
  void BoosterUsedCallbacks(Match3BoosterType boosterType) override;
  void SwapCallback(SwapType swapType) override;
  void SingleBoosterUseCall(DropItemType type) override;
  void MultipleBoosterUseCall(DropItemType types1, DropItemType types2) override;
  void MultiColorBoosterUsed(DropItemType partner, int itemCounts) override;
  void IncreaseWrongSwipeCount(GameStuckReasons reason) override;
  void ResetWrongSwipeCount() override;

  void ResetLevelWinDependentEventProgress() override;
  void IncreaseDailyHuntMovesAddOn(int movesLeft) override;
  void CountWonLevel(int stars) override;
  void GameWonCallback(bool withBooster) override;
  void EventCollectCalled() override;
  void IncreaseSuperstarProgress(int stars) override;
  void GameLossCallback() override;
  void ReportStuckPlayer() override;
  std::vector<AllEvents> CountingEvents() const override;
  int PendingProgress(AllEvents event) const override;
  bool OutlastsALoss(AllEvents event) const override;
  std::optional<DropItemType> CountedPiece(AllEvents event) const override;
  std::shared_ptr<const Sprite> ProgressIcon(AllEvents event) const override;

  void CountMapTask() override;
  void CountTeamQuestTask() override;
  void CountWatchedAd() override;

  void OnCreated() override;
  void OnStart() override;
  void OnLateUpdate() override;
  void OnPause(bool paused) override;
  void OnQuit() override;

  ::DailyHunt DailyHunt;
  ::HenryFortune HenryFortune;
  PlaytimeRewards PlaytimeReward;
  UserPanelNotifications UserPanelNotification;

 private:
  static void IncreaseSeasonPassScore();
  static void RecordLevelTime();
  void SetCoinUsedData(int amount);
  void SetDaysRelatedData();
  void CheckDay();
  void CountDay();
  void FollowMidnight();
  static void NotePresence();
  void DailyRewardDayChange(DateTime lastGamePlayTime);
  const I_LevelEarnings* EarningsOf(AllEvents event) const;

  Ref<IFirebaseDataSave> FirebaseData;
  std::shared_ptr<MyHuntDatas> HuntDatas1;
  std::shared_ptr<MyHuntDatas> HuntDatas2;
  std::map<AllEvents, Ref<I_LevelEarnings>> earnings;
  DateTime dayAtHome;
  // Of the running level, whose ending may still bring something.
  bool isWon = false;
  bool hasUnstoredProgress = false;
};
