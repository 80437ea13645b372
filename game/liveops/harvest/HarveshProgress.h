#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/liveops/harvest/HarvestDataFile.h"

class Image;
class Text;

// What the last level has gathered, until the panel opens.
struct HarveshCollectGamplay {
  static void ResetDataVariables() { GameplayCollect = 0, IsLevelCompleted = IsInitDone = false; }
  static void PlayCollectAnimationInMainScene() {
    if (GameplayCollect > 0 && IsLevelCompleted) ResetDataVariables();
  }

  static inline int GameplayCollect = 0;
  static inline bool IsLevelCompleted = false;
  static inline bool IsInitDone = false;
};

// The bar towards the main track's cell, with that cell's reward: in the panel, and on the main screen's button.
// Candies that are still on their way from a level are left out until they land.
class HarveshProgress final : public Component {
 public:
  NAMED_ENUM_IN_CLASS(HarvestType, DishHarvest, CookingHarvest);

  static void Describe(Description<HarveshProgress>& type);
  // Only the grand prize is left, for which nobody has to gather any more.
  static bool IsEventOver();

  // `subType` is the track whose reward it shows.
  void InitProgress(bool isAnimated, BoosterHarvestType subType);
  bool IsReadyForBoosterJump() const;
  // Counts up the last so many candies, one a frame.
  void AnimateProgress(int amount);
  void ChangeToFinishView() { ShowCount(TargetAmount); }
  void TurnImagesToBlackAndWhite(bool areGrey);
  void ChestClick();

  void OnDisabled() override { myRoutine.Stop(); }

 private:
  int PendingAmount() const;
  void ShowProgress();
  void ShowCount(int count);
  void ShowReward();
  Routine CountUp(int amount);
  Routine ShowOnceFlightsEnd();

  std::shared_ptr<const HarvestDataFile> data;
  HarvestDataFile::Rewards rewardData;
  int TargetAmount = 1;
  bool hasLanded = false;
  Running myRoutine;
  Running waitForFlights;

  // The main screen has no room for it.
  Ref<Image> HarvestTargetRewardImage;
  Ref<Text> HarvestTargetRewardAmount;
  SpritePtr silverChest;
  Ref<Image> GreenFiller;
  Ref<Text> progress;
  Ref<GameObject> exclaimation;
};
