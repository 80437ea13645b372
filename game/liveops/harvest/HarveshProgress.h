#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/liveops/harvest/HarvestDataFile.h"

class Image;
class Text;

// The candies of the last level. Nothing sets these values: BoosterHarvest counts the candies, and
// Event_Collectable_Data carries them to the main screen.
struct HarveshCollectGamplay {
  static void ResetDataVariables() { GameplayCollect = 0, IsLevelCompleted = IsInitDone = false; }
  static void PlayCollectAnimationInMainScene() {
    if (GameplayCollect > 0 && IsLevelCompleted) ResetDataVariables();
  }

  static inline int GameplayCollect = 0;
  static inline bool IsLevelCompleted = false;
  static inline bool IsInitDone = false;
};

// The bar that shows how full the main track's active cell is, in the harvest's panel and on its button. Candies that
// are still flying from a level to the button are left out until they land.
class HarveshProgress final : public Component {
 public:
  NAMED_ENUM_IN_CLASS(HarvestType, DishHarvest, CookingHarvest);

  static void Describe(Description<HarveshProgress>& type);
  // True if all cells before the grand prize are claimed. The grand prize needs no candies.
  static bool IsEventOver();

  // Fills the bar for the main track's active cell. The reward beside it is the one that the track `subType` pays for
  // this cell.
  void InitProgress(bool isAnimated, BoosterHarvestType subType);
  bool IsReadyForBoosterJump() const;
  // Counts the label up by the last `amount` candies, one per frame.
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

  // These two are null in the button's bar, which has no room for the reward.
  Ref<Image> HarvestTargetRewardImage;
  Ref<Text> HarvestTargetRewardAmount;
  SpritePtr silverChest;
  Ref<Image> GreenFiller;
  Ref<Text> progress;
  Ref<GameObject> exclaimation;
};
