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

// The gift boxes along the story's progress bar; its own object is their tool tip. Template: mansion/gift-boxes.
// The last box stands for the episode's chest, which MansionEpisodeCompletePopup grants.
class EpisodeGiftBoxDetail final : public Component {
 public:
  static constexpr float kBarLength = 665;
  // The index of the last box on the bar; -1 until the bar has been shown.
  static inline int LastGiftBoxIndex = -1;

  static void Describe(Description<EpisodeGiftBoxDetail>& type);

  // Grants the first box that is due, and shows what it holds; without one it releases the blocker.
  void CheckForRewardComplete();
  bool IsRewardReady() const { return DueGift().has_value(); }
  // Already paid; what it holds shows in a moment.
  bool IsBoxJumping() const;
  // For a story that has entered its next episode while the popup was open.
  void FollowActiveEpisode();
  void TurnOnBlocker();
  void TurnOffBlocker();
  // For the half second in which an ad comes up.
  void BlockForAd();
  bool IsBlockerEnable() const;
  void OnGiftClickShowInfo(int GiftBoxIndex);

  // For developers.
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
  // Each is the only child of its box's first child.
  std::vector<Ref<SkeletonView>> GiftBoxesOnProgress_Spine;
  // The skeleton that the last box shows instead.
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
  // Of the box that jumps.
  Payouts::Receipt receipt;
  bool isGiftUnderWay = false;
  double jumpEnd = 0;
};
