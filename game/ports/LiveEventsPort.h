#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/objects/Enum.h"
#include "engine/objects/Event.h"
#include "game/ports/Port.h"

class GameObject;
struct Sprite;

struct CollectedEventItem {
  std::shared_ptr<const Sprite> eventIcon;
  int amount = 0;
};

enum class DropItemType;
enum class Match3BoosterType;
enum class SwapType;

// The events whose screen may open by itself in the main scene.
enum class StartEvent { CarRace, BlastFever, SpringSeason };

struct EventStartCheck {
  // Its start check is in the scene, and active.
  bool isActive = false;
  bool needsNetwork = false;
  bool isReadyToStart = false;
  bool isRewardReady = false;
};

struct PiggyBankState {
  bool isUnlocked = false;
  int unlockLevel = 0;
  int pot = 0;
  // By the level that was just won; not in the pot yet.
  int addedCoins = 0;
};

enum class AllEvents;

enum class UserPanelButtonKind {
  Cards,
  FreeCoin,
  DailyReward,
  Inbox,
  MiniGame,
  BoosterBagpack,
  DailyQuest,
  SettingButton
};
ENUM_NAMES(UserPanelButtonKind, Cards, FreeCoin, DailyReward, Inbox, MiniGame, BoosterBagpack, DailyQuest,
           SettingButton);

enum class GameStuckReasons { None, Shuffle, UserInterationStuck, EmptyPosForSwipe, BoardSwapPosLocks, MultiShuffle };
ENUM_NAMES(GameStuckReasons, None, Shuffle, UserInterationStuck, EmptyPosForSwipe, BoardSwapPosLocks, MultiShuffle);

enum class DropItemType;

// Events, passes and daily rewards.
class LiveEventsPort : public Port<LiveEventsPort, PortIs::Awaited> {
 public:
  virtual bool CanClaimSpinWheel() { return false; }
  virtual bool CanClaimDailyReward() { return false; }
  virtual EventStartCheck GetStartCheck(StartEvent /*event*/) { return {}; }
  // Opens the event's screen, or says in a toast why not.
  virtual void PressUnlockButton(StartEvent /*event*/) {}

  // Power-ups have been fired: what the move brought together, each kind, and how many pieces a booster struck.
  virtual void SwapCallback(SwapType /*swap*/) {}
  virtual void SingleBoosterUseCall(DropItemType /*type*/) {}
  virtual void MultipleBoosterUseCall(DropItemType /*primary*/, DropItemType /*secondary*/) {}
  virtual void MultiColorBoosterUsed(DropItemType /*selectedType*/, int /*count*/) {}

  virtual bool IsWelcomeBackTimerExpired() { return false; }
  // Calls back when its popup is hidden, and not at all when the reward is no longer due.
  virtual void ShowWelcomeReward(Callback<> /*hidden*/) {}
  // The welcome-back manager's own check of whether its panel should appear.
  virtual void CheckWelcomeBack() {}

  virtual bool IsSeasonPassPurchased() const { return false; }
  // A piece of the board has been destroyed.
  virtual void DropDestroyedCallbacks(DropItemType /*dropType*/) {}
  // The level scene's report of a player who seems stuck.
  virtual void IncreaseWrongSwipeCount(GameStuckReasons /*reason*/) {}
  virtual void ResetWrongSwipeCount() {}

  virtual bool AreDailyTasksAvailable() const { return false; }
  virtual bool AreAchievementsUnlocked() const { return false; }
  virtual bool IsAchievementRewardReady() const { return false; }
  // The minutes of play at which the next play-time reward comes; 0 when none is left.
  virtual int NextPlayTimeTarget() const { return 0; }
  // The unread notices behind a button of the user panel.
  virtual int NotificationCount(UserPanelButtonKind /*button*/) const { return 0; }
  virtual void NotificationRead(UserPanelButtonKind /*button*/) {}

  static inline Event<> OnSeasonPassStateChanged;

  // What the running level has earned for an event; 0 while the event does not run.
  virtual int PendingProgress(AllEvents /*event*/) const { return 0; }
  virtual std::optional<DropItemType> CountedPiece(AllEvents /*event*/) const { return std::nullopt; }
  virtual std::shared_ptr<const Sprite> ProgressIcon(AllEvents /*event*/) const { return nullptr; }
  // The harvest's bar is in the scene, visible and filled in.
  virtual bool IsReadyForBoosterJump() const { return false; }
  // A cutscene has ended, which counts as a task for the team's quest.
  virtual void CountCompletedTask() {}
  // If the button belongs to the news feed too, a click there does the same.
  virtual void SetNewsFeedClick(GameObject& /*button*/, Callback<> /*action*/) {}
  virtual PiggyBankState GetPiggyBank() const { return {}; }
  virtual void StartGrannyMission() {}
  virtual int MinutesToNextPlayTimeReward() const { return 0; }
  virtual void ShowAchievementTestAnimation() {}

  // The popups of a level have an empty place for each of these panels, which the event fills.
  virtual bool BoosterRushIsUnlocked() const { return false; }
  virtual bool IsBoosterRushAtStake() const { return false; }
  virtual void InitBoosterRushPanel(GameObject& /*place*/) {}
  virtual void ManageEventSidePanels(GameObject& /*place*/, bool /*isFromMainMap*/) {}
  virtual bool IsEventSidePanelShowing() const { return false; }

  // The events take what the won level has collected for them.
  virtual void CollectLevelEventItems() {}
  virtual void IncreaseSuperstarProgress(int /*stars*/) {}
  virtual void IncreasePotAmount() {}
  virtual void GameLossCallback() {}
  virtual void ReportStuckPlayer() {}

  virtual void ResetLevelWinDependentEventProgress() {}
  virtual bool IsDuelRunning() const { return false; }
  // The tier of the win streak.
  virtual int BoosterRushCurrentLevel() const { return 0; }
  // Drops the tier's power-ups onto the squares that the booster manager has prepared.
  virtual void PlayBoosterRushAnimation(Callback<> done) { done(); }
  virtual void BoosterUsedCallbacks(Match3BoosterType /*booster*/) {}
  virtual void IncreaseDailyHuntMovesAddOn(int /*movesLeft*/) {}
  virtual void GameWonCallback() {}
  // The pot that fills, or the piggy bank's popup when it is full; calls back when that is hidden.
  virtual void ShowPiggyBankAfterWin(Callback<> done) { done(); }
};
