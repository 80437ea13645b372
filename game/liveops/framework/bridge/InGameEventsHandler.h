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

// Tells what the player has won for an event in the running level. The success popup shows it. The question before
// leaving the level shows it too, as a loss.
class I_LevelEarnings {
 public:
  virtual ~I_LevelEarnings() = default;
  // Returns how much the player has won for the event in the running level. 0 while the event doesn't run.
  virtual int PendingProgress() const = 0;
  // True if the player keeps these winnings even if the level is lost.
  virtual bool OutlastsALoss() const { return false; }
  virtual std::optional<DropItemType> CountedPiece() const = 0;
  virtual std::shared_ptr<const Sprite> ProgressIcon() const = 0;
};

// Tells the live events what happens on the board and in levels. It calls the small classes in this folder directly,
// such as DailyHunt, and raises BridgeSignals for all other events. It also checks whether a new day has begun.
class InGameEventsHandler final : public Component,
                                  public BoardEventsPort,
                                  public LevelEventsPort,
                                  public TaskGoalsPort {
 public:
  static inline Ref<InGameEventsHandler> Instance;
  static void Describe(Description<InGameEventsHandler>& type);
  // Returns the daily hunts of this week.
  static const MyHuntDatas& GetHuntData();
  // Returns the hunts of the odd week if `week` is 1, otherwise those of the even week. DailyHuntOddEventKey stores
  // which week it is.
  static const MyHuntDatas& HuntsOf(int week) { return week == 1 ? *Instance->HuntDatas1 : *Instance->HuntDatas2; }

  // Makes the level's popups show what `source` tells about this event. They leave out events that don't call this.
  void AddEarningsSource(AllEvents event, Ref<I_LevelEarnings> source) { earnings[event] = source; }
  // True if the player has reached a box for play time but not claimed it. `minutesOfBoxes` has the minutes after which
  // each box is reached.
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
  // These two are about the running level: whether it is won, and whether its ending has brought points that aren't
  // stored yet.
  bool isWon = false;
  bool hasUnstoredProgress = false;
};
