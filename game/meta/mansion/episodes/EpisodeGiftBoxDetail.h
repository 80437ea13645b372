#pragma once

#include <memory>
#include <optional>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/meta/mansion/episodes/GiftRecord.h"
#include "game/meta/mansion/episodes/MansionEpisodeData.h"
#include "game/shell/payouts/Payouts.h"

class Image;
class ImageTextItem;
class SkeletonView;
struct RewardableItemCollection;

// Manages the gift boxes along the story's progress bar. Its own object is the tool tip that shows what a box contains.
// The last box stands for the episode's chest, which MansionEpisodeCompletePopup pays. Template: mansion/gift-boxes.
class EpisodeGiftBoxDetail final : public Component {
 public:
  static constexpr float kBarLength = 665;
  // The index of the last box on the bar; -1 until the bar has been shown.
  static inline int LastGiftBoxIndex = -1;

  static void Describe(Description<EpisodeGiftBoxDetail>& type);

  // Pays the first box that is due, and shows its contents. If none is due, lets the player touch the list again.
  void CheckForRewardComplete();
  bool IsRewardReady() const { return DueGift().has_value(); }
  // True while a box that was just paid jumps out of the bar. Its contents are shown afterwards, so the list must not
  // close yet.
  bool IsBoxJumping() const;
  // Shows the boxes of the active episode. Call this when the next episode has begun while the list is open.
  void FollowActiveEpisode();
  void TurnOnBlocker();
  void TurnOffBlocker();
  // Blocks touches for half a second, until the ad covers the screen.
  void BlockForAd();
  bool IsBlockerEnable() const;
  void OnGiftClickShowInfo(int GiftBoxIndex);

  // These two are for developers who test the boxes.
  void PlaceLastGiftBoxIndex(int index) { LastGiftBoxIndex = index; }
  void GiveRewardTest() { GiveReward(0); }

  void OnStart() override;
  void OnDestroyed() override;

 private:
  void LoadCompletedRewards() { CompletedRewards = GiftRecord::Load(); }
  void SaveCompletedRewards() const;
  void PlaceGiftBoxesOnProgress();
  bool IsGranted(const MansionEpisodeData::AllRewards& gift) const;
  int BoxCount() const;
  std::optional<int> DueGift() const;
  void GiveReward(int RewardIndex);
  void ShowGiftInChest(int index);
  void OnGiftCollected(int index);
  GameObject& HolderOf(int index) const;

  void TurnOffAllObjOfGifts();
  void SetGiftBoxInfos(const std::vector<ItemAmountPair>& RewardDetails);
  void AnimateGiftsShow(int GiftBoxIndex);
  void CloseGiftsBoxInfos();
  Routine WaitAndCloseToolTip();
  void CheckForCloseGiftBox();

  std::vector<Ref<GameObject>> GiftBoxesOnProgress;
  // The boxes' skeletons. Each one's parent is the holder that leaves the box to jump.
  std::vector<Ref<SkeletonView>> GiftBoxesOnProgress_Spine;
  // The name of the skeleton that the last box shows, because it is the chest.
  std::string chest;
  std::optional<MansionEpisodeData> episode;
  Ref<GameObject> TaskTab;
  Ref<GameObject> mainParent;
  Ref<Image> Blocker;
  std::shared_ptr<RewardableItemCollection> _RewardableItemCollection;
  float _toolTipCloseWaitTime = 1.5f;
  Running _waitTimeRoutine;
  // The widget whose press opened the tool tip.
  Ref<GameObject> selected;
  std::vector<Ref<ImageTextItem>> Rewards;
  GiftRecord CompletedRewards;
  // The payment of the box that is jumping, until the player is shown its contents.
  Payouts::Receipt receipt;
  bool isGiftUnderWay = false;
  double jumpEnd = 0;
};
