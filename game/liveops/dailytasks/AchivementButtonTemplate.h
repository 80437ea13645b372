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

// One note on the board of daily tasks: open with a button that swaps it, complete with one that claims it, or claimed.
class AchivementButtonTemplate final : public Component, public VideoGiver {
 public:
  static void Describe(Description<AchivementButtonTemplate>& type);

  void Show(const DailyTaskTemplate& task, int slotOnBoard, DailyTaskMaster& board);
  int Slot() const { return slot; }
  bool CanBeClaimed() const { return IsTaskComPleted && !isRetired; }
  bool IsClaimed() const { return TaskData.HasMark(TaskData.Claimed); }
  // Sets all from the store, and marks a task that has reached its target.
  void InitTask();
  // Nothing unless it is complete.
  void ClaimMe();
  // The task of this note is being replaced: the note stays as it looks and takes no more taps.
  void Retire() { isRetired = true; }
  // RefreshAnimation has the note fall off the board, RefreshAnimationIn has it swing in on its pin.
  void RefreshAnimation(Callback<> callback);
  void RefreshAnimationIn(float delay);

  void WatchAds() override;
  // What a swap costs, for a video that ends when there is nothing to swap any more, as after midnight.
  std::vector<ItemAmountPair> VideoGift() const override;
  void NoteEarned() override;
  void GiveAdWatchReward() override;

 private:
  void CheckForStayInGameTask();
  // Whether the task can be swapped. Has the board draw anew when its day is over.
  bool CanBeSwapped();
  void RefreshMeByCoins();
  void RefressMe();
  // For developers.
  void TestAddProgress();

  Ref<Image> taskImage;
  Ref<Image> FillerImage;
  Ref<Image> RewardImage;
  Ref<Text> TargetText;
  Ref<Text> CurrentValueText;
  Ref<Text> RewardText;
  Ref<Text> DescriptionText;
  Ref<Text> claimText;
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
  // The next task stands in the store, and is not shown yet.
  bool isSwapEarned = false;
};
