#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/liveops/dailytasks/DailyTaskSO.h"
#include "game/shell/helpers/VideoGiver.h"

class Button;
class DailyTaskMaster;
class Group;
class Image;
class Particles;
class Text;

// One task on the board of daily tasks, shown as a paper note. An open task has a button that swaps it for another
// task, and a completed one has a button that claims its reward.
class AchivementButtonTemplate final : public Component, public VideoGiver {
 public:
  // The price of a day's first swap in coins.
  static constexpr int kSwapPrice = 50;

  static void Describe(Description<AchivementButtonTemplate>& type);

  void Show(const DailyTaskTemplate& task, int slotOnBoard, DailyTaskMaster& board);
  int Slot() const { return slot; }
  bool CanBeClaimed() const { return IsTaskComPleted && !isRetired; }
  bool IsClaimed() const { return TaskData.HasMark(TaskData.Claimed); }
  // Shows the stored progress. Marks the task as completed if it has reached its target.
  void InitTask();
  // Pays the reward, and marks the task as claimed. Does nothing if the task isn't completed or was claimed before.
  void ClaimMe();
  // Call this when the task is swapped. Until the paper note is removed, it keeps its look and ignores taps.
  void Retire() { isRetired = true; }
  // These two move the paper note. The first lets it fall off the board and then runs `callback`. The second makes a
  // new one swing on its pin after `delay` seconds.
  void RefreshAnimation(Callback<> callback);
  void RefreshAnimationIn(float delay);

  void WatchAds() override;
  // Returns the coins that the player gets if there is nothing left to swap when the video ends, for example after
  // midnight. They are the price of a swap.
  std::vector<ItemAmountPair> VideoGift() const override;
  void NoteEarned() override;
  void GiveAdWatchReward() override;

 private:
  void CheckForStayInGameTask();
  // Whether the task can be swapped. If a new day has begun, lets the board draw its new tasks and returns false.
  bool CanBeSwapped();
  void RefreshMeByCoins();
  void RefressMe();
  // For developers: adds progress to this task.
  void TestAddProgress();

  Ref<Image> taskImage;
  Ref<Image> FillerImage;
  Ref<Image> RewardImage;
  Ref<Text> TargetText;
  Ref<Text> CurrentValueText;
  Ref<Text> RewardText;
  Ref<Text> DescriptionText;
  Ref<Text> claimText;
  Ref<Text> swapPrice;
  Ref<GameObject> CompletedObj;
  Ref<GameObject> ProgressObj;
  Ref<Button> Claim;
  Ref<GameObject> Refresh;
  Ref<GameObject> RefreshByCoins;
  Ref<Group> canvasGrp;
  Ref<Particles> RefreshParticle;

  Ref<DailyTaskMaster> master;
  DailyTaskSO::AchievementTaskData TaskData;
  int testProgressAddCount = 1;
  int slot = 0;
  bool IsTaskComPleted = false;
  bool isRetired = false;
  // Whether a video has paid for a swap whose new task is stored, but not shown yet.
  bool isSwapEarned = false;
};
