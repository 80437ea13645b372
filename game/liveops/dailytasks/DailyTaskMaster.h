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

// The board with today's three tasks. Closing it claims all completed ones. It is part of the main scene, so open it
// with `Show<DailyTaskMaster>({.IsInScene = true})`.
class DailyTaskMaster final : public GamePopup {
 public:
  static void Describe(Description<DailyTaskMaster>& type);

  static bool IsDailyTaskAvailable();
  static bool NotOpenedOnce();
  static bool IsDailyFreashUnlocked() { return IsDailyTaskAvailable() && NotOpenedOnce(); }
  // Whether the player has unlocked the daily tasks, but today's aren't drawn yet.
  static bool CheckNewsFeedClaim();

  // Whether the board shows the tasks, and not the lock that it has below level 20.
  bool CheckIsActive() const;
  // Whether all tasks on the board are claimed.
  bool IsAllTaskCompleted() const;
  bool IsAnyRewardClaimable() const;
  void CheckForAnyClaimReadyOrNot() const;
  // Swaps the row's task in the store only. This must not wait for the animation, because the swap is already paid for.
  // Call `ShowSuccessor` afterwards to show the new task.
  void RefreshTask(AchivementButtonTemplate& row);
  void ShowSuccessor(AchivementButtonTemplate& row);
  void OpenNotEnoughCoinsPanel();
  // Shows how long it is until the next tasks.
  void ShowCountdown();
  // Sets the countdown by the clock. If a new day has begun, pays the completed tasks and draws the new ones.
  void RestartCountdown();
  void OpenDailyTaskPanel() { IsPanelActive = true; }
  // Closes the board. `OnClose` claims the completed tasks, because the board can also be closed in other ways.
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
  // For developers: adds progress to the tasks of the kind `TestType`.
  void Test();

  Ref<IFirebaseDataSave> FirebaseData;
  std::shared_ptr<const Template> rowTemplate;
  Ref<GameObject> ParentHolder;
  Ref<GameObject> LockBtn;
  Ref<Text> lockText;
  // The text "More to come!", for a player who has too few levels or too little story left for three tasks.
  Ref<GameObject> moreToCome;
  Ref<Text> TimerText;
  Ref<BannerAdDisplay> bannerAdDisplay;
  DailyTaskType TestType{};
  // These two are the time until midnight: the seconds left in this hour, and the full hours after it.
  float Mytime = 0;
  float HoursCounter = 0;
  bool isFirstTimeShowAds = false;
};
