#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/shell/popups/GamePopup.h"

class AchivementButtonTemplate;
class BannerAdDisplay;
class IFirebaseDataSave;
class Template;
class Text;
enum class DailyTaskType;
struct DailyTaskTemplate;

// The board with today's three tasks. It stands in the main scene: Show<DailyTaskMaster>({.IsInScene = true}).
// Closing claims those that are complete.
class DailyTaskMaster final : public GamePopup {
 public:
  static void Describe(Description<DailyTaskMaster>& type);

  static bool IsDailyTaskAvailable();
  static bool NotOpenedOnce();
  static bool IsDailyFreashUnlocked() { return IsDailyTaskAvailable() && NotOpenedOnce(); }
  // New tasks are waiting to be drawn.
  static bool CheckNewsFeedClaim();

  // The daily tasks are not locked.
  bool CheckIsActive() const;
  // All three are done and claimed.
  bool IsAllTaskCompleted() const;
  bool IsAnyRewardClaimable() const;
  void CheckForAnyClaimReadyOrNot() const;
  // Stores the row's successor at once, so that nothing paid for is lost; ShowSuccessor then changes the notes.
  void RefreshTask(AchivementButtonTemplate& row);
  void ShowSuccessor(AchivementButtonTemplate& row);
  void OpenNotEnoughCoinsPanel();
  // Sets it from the clock; on a new day the tasks are drawn anew.
  void ShowCountdown();
  void RestartCountdown();
  void OpenDailyTaskPanel() { IsPanelActive = true; }
  // However the board is hidden, OnClose pays what is complete.
  void CloseDailyTaskPanel();

  bool IsPanelActive = false;

  void OnPopupOpen() override;
  void OnCloseButtonClick() override { CloseDailyTaskPanel(); }
  void OnClose() override;
  void OnUpdate() override;
  void OnPause(bool paused) override;
  void OnDisabled() override;

 private:
  std::vector<AchivementButtonTemplate*> Rows() const;
  void AddRow(const DailyTaskTemplate& task, int place, float delay);
  void CheckForClaimReadyInStart();
  void ClaimCompletedRows();
  void StartCheck();
  void UpdateNewsFeedBtnState();
  void SetCountdown();
  void WriteInServer();
  // For developers: some progress of the kind TestType.
  void Test();

  Ref<IFirebaseDataSave> FirebaseData;
  std::shared_ptr<const Template> rowTemplate;
  Ref<GameObject> ParentHolder;
  Ref<GameObject> LockBtn;
  Ref<Text> lockText;
  // In the place of tasks that wait for new levels.
  Ref<GameObject> moreToCome;
  Ref<Text> TimerText;
  Ref<BannerAdDisplay> bannerAdDisplay;
  DailyTaskType TestType{};
  // The seconds left of the hour, and the whole hours after it.
  float Mytime = 0;
  float HoursCounter = 0;
  bool isFirstTimeShowAds = false;
};
