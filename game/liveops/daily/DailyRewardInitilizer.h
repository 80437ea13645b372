#pragma once

#include <optional>

#include "engine/objects/Event.h"
#include "engine/time/Routine.h"
#include "game/liveops/daily/DailyRewardContainer.h"
#include "game/liveops/daily/DailyRewardData.h"
#include "game/ports/IAdRewardProvider.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class CoinPurse;
class IFirebaseDataSave;
class List;
class Text;

// The window with the calendar of daily rewards. On each day on which the player comes, `InGameEventsHandler` moves the
// calendar on by one, whether the last gift was claimed or not. After a missed day it starts over.
class DailyRewardInitilizer final : public GamePopup, public IAdRewardProvider {
 public:
  static constexpr char EventStartKey[] = "Daily100DaysStartKey";
  static constexpr char EventCompleteKey[] = "Daily100DaysCompleteKey";
  // The number of days that the calendar shows. Day 100 completes it and has no cell.
  static constexpr int MaxRewardDays = 99;
  // Raised when a gift is claimed, with the index of its day.
  static inline Event<int> OnRewardClaimEvent;
  static void Describe(Description<DailyRewardInitilizer>& type);

  void _OnCollectButtonClicked();
  void _WatchAds();
  void OnCollectButtonClicked(bool _2xReward);
  void OnInfoButtonClicked();
  void OnCloseButtonClicked();
  // For developers: sets the calendar to day `_cheatDay`, counted from 0, with its gift unclaimed.
  void AddCheatDay();

  void WatchAds() override;
  void NoteEarned() override;
  void GiveAdWatchReward() override;

  void OnPopupOpen() override;

 private:
  using Rewards = std::vector<ItemAmountPair>;
  struct Gift {
    int day;
    DateTime date;
    Rewards rewards;
  };
  static constexpr int kDaysWithAd = 7;
  static constexpr double kCloseAfterSeconds = 2;
  static constexpr double kFillDelay = 0.1;
  static constexpr double kScrollRest = 0.1;
  static constexpr double kCentreDelay = 0.05;

  static void CollectTargetEvent(int target, const Rewards& rewards);
  static void StartEvent();
  static void CompletEvent();
  static bool IsStartEntryAlreadyAdded() { return WasSentToday(EventStartKey); }
  static bool IsCompleteEntryAlreadyAdded() { return WasSentToday(EventCompleteKey); }
  static bool WasSentToday(const char* key);

  void SetScreen();
  void ShowButtons();
  Routine waitAndActive();
  void OnActive();
  void SetData(bool isupdate);
  void SetCell(int index, bool isupdate);
  Routine ReloadOnActive();
  void OnDayChecked();
  Routine CountToMidnight();
  TabStatus StatusOf(int day) const;
  std::optional<int> NextGiftDay() const;
  Gift TodaysGift(bool doubled) const;
  // Stores that the gift is claimed. The caller then pays it with `Grant`.
  void Take(const Gift& gift);
  void Grant(int day, const Rewards& rewards, const GameObject& pressed);

  DailyRewardData calendar;
  Ref<IFirebaseDataSave> FirebaseData;
  std::vector<Ref<Text>> m_timerText;
  Ref<Text> m_streaksCount;
  Ref<GameObject> m_RewardCollectHolder;
  Ref<GameObject> m_CollectTimerBtn;
  Ref<Button> collectButton;
  Ref<GameObject> adButton;
  Ref<GameObject> m_infoButton;
  Ref<Text> m_nextMileStoneTxt;
  Ref<List> list;
  Ref<CoinPurse> purse;
  std::vector<DailyRewardCellData> cells;
  Running m_timerRoutine;
  int currentDay = 0;
  bool isClicked = false;
  // The doubled gift that the running video will pay. Chosen when the video starts, because the next day may begin
  // before it ends.
  std::optional<Gift> promised;
  // A gift that is claimed but not paid yet, because the video that doubles it still covers the game.
  std::optional<Gift> taken;
  int _cheatDay = 0;
};
