/*
 * Places the gift boxes of the active episode along the story's progress bar, pays a box once the
 * story has reached its percentage, and opens a tool tip with the contents of a tapped box. A
 * payout is a chain: CheckForRewardComplete notes the reward id, GiveReward pays and lets the box
 * jump, ShowGiftInChest opens the panel, and OnGiftCollected puts everything back. The flag
 * isGiftUnderWay covers the whole chain and keeps a second gift from starting. FollowActiveEpisode
 * has to set the episode first, because no box counts without one. The tool tip runs beside this,
 * with tweens that belong to this component and one waiting routine.
 */
#include "game/meta/mansion/episodes/EpisodeGiftBoxDetail.h"

#include "engine/draw/SkeletonView.h"
#include "engine/files/Assets.h"
#include "engine/inject/Container.h"
#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "game/core/services/DontSaveAnything.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/widgets/ImageTextItem.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(EpisodeGiftBoxDetail);

namespace {

constexpr float kWholeBar = 100;
constexpr Vec3 kGiftLanding{0, -100, 0};
constexpr float kGiftJumpHeight = 300;
constexpr float kGiftJumpSeconds = 0.4f;
constexpr float kGiftGrowSeconds = 0.3f;
// Extends IsBoxJumping a little past the end of the tween, so that the panel has time to open
// before the list may close.
constexpr float kFrameToShow = 0.05f;
constexpr Vec2 kTipFromBox{-80, 268};
constexpr float kTipOpenSeconds = 0.2f;
constexpr float kAdBlockSeconds = 0.5f;
constexpr float kTipCheckSeconds = 0.1f;

// Index 1 gives blue and 2 gives red. All other indexes, 0 included, give green.
ChestBoxColor ColorOfGift(int index) {
  if (index == 1) return ChestBoxColor::RGB_Blue;
  return index == 2 ? ChestBoxColor::RGB_Red : ChestBoxColor::RGB_Green;
}

// Without a controller the story counts as 0 percent, so no box with a higher requirement can
// become due.
float StoryPercentage() {
  return QuestTaskController::Instance ? QuestTaskController::Instance->EpisodeCompletePercentage : 0;
}

}  // namespace

void EpisodeGiftBoxDetail::Describe(Description<EpisodeGiftBoxDetail>& type) {
  using Self = EpisodeGiftBoxDetail;
  type.Field("GiftBoxesOnProgress", &Self::GiftBoxesOnProgress)
      .Field("GiftBoxesOnProgress_Spine", &Self::GiftBoxesOnProgress_Spine)
      .Field("chest", &Self::chest)
      .Field("TaskTab", &Self::TaskTab)
      .Field("mainParent", &Self::mainParent)
      .Field("Blocker", &Self::Blocker)
      .Field("_RewardableItemCollection", &Self::_RewardableItemCollection)
      .Field("_toolTipCloseWaitTime", &Self::_toolTipCloseWaitTime)
      .Field("Rewards", &Self::Rewards)
      .Call("OnGiftClickShowInfo", &Self::OnGiftClickShowInfo)
      .Call("PlaceLastGiftBoxIndex", &Self::PlaceLastGiftBoxIndex)
      .Call("GiveRewardTest", &Self::GiveRewardTest);
}

void EpisodeGiftBoxDetail::OnStart() {
  const Ref<MyAssetBundleManager> bundles = MyAssetBundleManager::instance;
  if (!QuestTaskController::Instance) Log::Error("EpisodeGiftBoxDetail:: Start:: _extendedQuestManager::True");
  const bool isOnDevice = bundles && bundles->IsAreaLocallyCached(MyAssetBundleManager::ActiveArea());
  // The list starts blocked when the area is on the device. CheckForRewardComplete then either
  // starts a gift or lifts the block.
  Blocker->SetEnabled(isOnDevice);
  if (isOnDevice) FollowActiveEpisode();
}

// The list may close before the player has collected the gift, for example because a timed task ends. The coin counter
// must then show the real balance again.
void EpisodeGiftBoxDetail::OnDestroyed() {
  if (isGiftUnderWay && SceneButtonsUI::Instance) SceneButtonsUI::Instance->ShowBalances();
}

void EpisodeGiftBoxDetail::FollowActiveEpisode() {
  const Ref<QuestTaskController> story = QuestTaskController::Instance;
  const MansionEpisodeData* const active = story ? story->GetEpisodeByNo(story->ActiveEpisodeNo()) : nullptr;
  if (!active) return Log::Error("EpisodeGiftBoxDetail:: Start:: episode::True");
  // A repeated call for the same episode keeps the boxes and the record in memory as they are.
  if (episode && episode->episodeNo == active->episodeNo) return;
  // This is a copy, so the gift code goes on reading the same episode until this method is called
  // again.
  episode = *active;
  LoadCompletedRewards();
  // A finished episode has no boxes left: its chest pays everything that is still due.
  if (StoryPercentage() < kWholeBar) PlaceGiftBoxesOnProgress();
  // A record covers one episode only. If the loaded one belongs to another, an empty list under
  // the current number takes its place in memory, and it is stored with the next
  // SaveCompletedRewards.
  if (!CompletedRewards.IsOf(episode->episodeNo)) CompletedRewards = {Concat(episode->episodeNo)};
}

void EpisodeGiftBoxDetail::SaveCompletedRewards() const {
  if (DontSaveAnything::IsOn()) return;
  CompletedRewards.Save();
  IFirebaseDataSave& cloudSave = *Container::Process().Get<IFirebaseDataSave>();
  // The local copy is written by now, so only the upload is skipped. The callback below captures
  // nothing of this component and can therefore run after the list has closed.
  if (!cloudSave.CanWriteToServer()) return;
  cloudSave.WriteOtherStringDataToServer({Forever(), [](bool written) {
                                            if (written) Log::Info("OtherDataWriteSuccess...");
                                          }});
}

// Either source is enough: the list of ids kept here, or the payment known to Payouts. The episode
// must be set, since it is read without a check.
bool EpisodeGiftBoxDetail::IsGranted(const MansionEpisodeData::AllRewards& gift) const {
  return CompletedRewards.Has(gift.RewardID) || GiftRecord::IsPaid(episode->episodeNo, gift.RewardID);
}

// Takes the smaller count, so an index below it is valid in both lists: 5 rewards and 4 box
// objects give 4. It is 0 without an episode, which also keeps the loops and index checks that use
// it from reading a missing episode.
int EpisodeGiftBoxDetail::BoxCount() const {
  return episode ? int(std::min(episode->MyEpisodeRewardsData.size(), GiftBoxesOnProgress.size())) : 0;
}

// Goes upwards from the skeleton, so it finds the holder wherever that hangs at the moment: under
// its box, TaskTab or mainParent.
GameObject& EpisodeGiftBoxDetail::HolderOf(int index) const {
  return *GiftBoxesOnProgress_Spine[index]->Object().Parent();
}

void EpisodeGiftBoxDetail::PlaceGiftBoxesOnProgress() {
  if (!CompletedRewards.granted) return Log::Error("Its nulll");
  for (int index = 0; index < BoxCount(); ++index) {
    const MansionEpisodeData::AllRewards& entry = episode->MyEpisodeRewardsData[index];
    // A paid box is passed over, so LastGiftBoxIndex ends at the last box that is still unpaid. If
    // all are paid, it keeps its earlier value.
    if (IsGranted(entry)) continue;
    GiftBoxesOnProgress[index]->SetActive(true);
    // A box that requires 40 percent stands at 40 / 100 * 665 = 266.
    GiftBoxesOnProgress[index]->SetLocalPosition({entry.RewardPercentageRequired / kWholeBar * kBarLength, 0, 0});
    // Compares addresses to find the episode's last reward, not the last box object. With fewer
    // box objects than rewards, no box gets the chest skeleton.
    if (&entry == &episode->MyEpisodeRewardsData.back()) GiftBoxesOnProgress_Spine[index]->SetSkeleton(chest);
    HolderOf(index).SetActive(true);
    HolderOf(index).SetParent(TaskTab);
    LastGiftBoxIndex = index;
  }
}

std::optional<int> EpisodeGiftBoxDetail::DueGift() const {
  const float percentage = StoryPercentage();
  // At the end of the bar, the episode's chest pays everything that is still due.
  if (!episode || percentage >= kWholeBar) return std::nullopt;
  const auto& entries = episode->MyEpisodeRewardsData;
  // The last entry is left out because it stands for the chest. With requirements of 30, 60 and
  // 100 and a story at 65 percent, index 0 is returned first, then index 1 once 0 is granted, and
  // after that nothing.
  for (int index = 0; index < BoxCount() && index + 1 < int(entries.size()); ++index) {
    if (percentage >= entries[index].RewardPercentageRequired && !IsGranted(entries[index])) {
      return index;
    }
  }
  return std::nullopt;
}

void EpisodeGiftBoxDetail::CheckForRewardComplete() {
  // The blocker stays on here, because OnGiftCollected lifts it when the running gift is done.
  if (isGiftUnderWay) return;
  const std::optional<int> due = DueGift();
  if (!due) return TurnOffBlocker();
  // The list has no value if the stored record lacked it, and push_back needs one.
  if (!CompletedRewards.granted) CompletedRewards.granted.emplace();
  CompletedRewards.granted->push_back(episode->MyEpisodeRewardsData[*due].RewardID);
  GiveReward(*due);
  // Stored only after GiveReward has paid, so the saved list does not run ahead of the payment.
  // One call pays one box; a second box that is due needs another call after this one is
  // collected.
  SaveCompletedRewards();
}

void EpisodeGiftBoxDetail::GiveReward(int RewardIndex) {
  // This also covers a missing episode, for which BoxCount is 0.
  if (RewardIndex >= BoxCount()) return;
  const MansionEpisodeData::AllRewards& gift = episode->MyEpisodeRewardsData[RewardIndex];
  // Must be read before Pay. With 200 coins and a gift of 50, the counter stays at 200 until
  // ShowBalances is called.
  const int coins = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
  receipt = GiftRecord::Pay(episode->episodeNo, gift.RewardID, gift.rewards, "Gift");
  // The coins are paid already, but the player sees the counter while the box is still shut. Show the old amount until
  // the gift is collected.
  if (SceneButtonsUI::Instance) SceneButtonsUI::Instance->TempSetCoinTextAmount(coins);
  isGiftUnderWay = true;
  // The jump takes 0.4 seconds, so IsBoxJumping stays true for 0.45 seconds.
  jumpEnd = Clock::Now() + kGiftJumpSeconds + kFrameToShow;
  TurnOnBlocker();
  SkeletonView& visual = *GiftBoxesOnProgress_Spine[RewardIndex];
  visual.Play(0, "Idle", true);
  GameObject& holder = HolderOf(RewardIndex);
  holder.SetActive(true);
  // The holder changes its parent before the jump, because the landing point is local to
  // mainParent.
  holder.SetParent(mainParent);
  // The sequence belongs to mainParent and not to this component. The tool tip calls
  // Tween::KillAll(this), which would otherwise stop the jump, and without OnComplete the panel
  // would not open and the blocker would stay on.
  Tween::Sequence(mainParent)
      .Append(Tween::JumpLocal(holder, kGiftLanding, kGiftJumpHeight, 1, kGiftJumpSeconds))
      .Join(Tween::Scale(visual.Object(), 1, kGiftGrowSeconds))
      .OnComplete(this, [this, RewardIndex] { ShowGiftInChest(RewardIndex); });
}

// Goes by the clock alone. The time in which the panel is open is not included; isGiftUnderWay
// covers that.
bool EpisodeGiftBoxDetail::IsBoxJumping() const { return Clock::Now() < jumpEnd; }

void EpisodeGiftBoxDetail::ShowGiftInChest(int index) {
  HolderOf(index).SetActive(false);
  HolderOf(index).SetParent(TaskTab);
  AudioManager::Play(UIAudioClipEnum::ChestBoxOpen);
  // The exchange leaves an empty receipt behind, so the same payment is handed to the panel only
  // once.
  SidePanelPopUp::ShowGrantedInChest(episode->MyEpisodeRewardsData[index].rewards,
                                     {this, [this, index] { OnGiftCollected(index); }}, {}, ColorOfGift(index), {},
                                     std::exchange(receipt, {}));
}

void EpisodeGiftBoxDetail::OnGiftCollected(int index) {
  if (SceneButtonsUI::Instance) SceneButtonsUI::Instance->ShowBalances();
  // The box is hidden before its holder returns to it. The holder can then be switched on again
  // without being seen, and is ready for the next time the box is shown.
  GiftBoxesOnProgress[index]->SetActive(false);
  HolderOf(index).SetParent(GiftBoxesOnProgress[index]);
  HolderOf(index).SetActive(true);
  isGiftUnderWay = false;
  TurnOffBlocker();
}

void EpisodeGiftBoxDetail::TurnOnBlocker() { Blocker->SetEnabled(true); }

void EpisodeGiftBoxDetail::TurnOffBlocker() { Blocker->SetEnabled(false); }

void EpisodeGiftBoxDetail::BlockForAd() {
  TurnOnBlocker();
  // The timer belongs to Blocker, so the tool tip's Tween::KillAll(this) can't cancel it and leave
  // the list blocked.
  Tween::After(Blocker, kAdBlockSeconds, Callback<>(this, &EpisodeGiftBoxDetail::TurnOffBlocker));
}

bool EpisodeGiftBoxDetail::IsBlockerEnable() const { return Blocker->IsEnabled(); }

void EpisodeGiftBoxDetail::OnGiftClickShowInfo(int GiftBoxIndex) {
  if (GiftBoxIndex < 0 || GiftBoxIndex >= BoxCount()) return;
  // Slots are cleared first, or a box with fewer rewards would still show some from the box tapped
  // before.
  TurnOffAllObjOfGifts();
  SetGiftBoxInfos(episode->MyEpisodeRewardsData[GiftBoxIndex].rewards);
  AnimateGiftsShow(GiftBoxIndex);
  selected = Input::Selected();
  // The wait of an earlier tool tip must end here, or it would close the new one too soon.
  _waitTimeRoutine.Stop();
  _waitTimeRoutine = Run(WaitAndCloseToolTip());
  // Starts after AnimateGiftsShow, which kills the tweens of this component and with them the
  // check left from an earlier tool tip.
  Tween::Every(this, kTipCheckSeconds, &EpisodeGiftBoxDetail::CheckForCloseGiftBox);
}

void EpisodeGiftBoxDetail::TurnOffAllObjOfGifts() {
  for (const Ref<ImageTextItem>& slot : Rewards) slot->Object().SetActive(false);
}

void EpisodeGiftBoxDetail::SetGiftBoxInfos(const std::vector<ItemAmountPair>& RewardDetails) {
  // Rewards beyond the number of slots are not shown.
  for (size_t i = 0; i < std::min(RewardDetails.size(), Rewards.size()); ++i) {
    Rewards[i]->Object().SetActive(true);
    Rewards[i]->Init(_RewardableItemCollection->GetItemImage(RewardDetails[i].itemType),
                     RewardDetails[i].AmountDisplayString());
  }
}

void EpisodeGiftBoxDetail::AnimateGiftsShow(int GiftBoxIndex) {
  Tween::KillAll(this);
  // The tool tip follows the box sideways only; its height is fixed. For a box at 266 it is placed
  // at 186, 268.
  Object().SetLocalPosition({GiftBoxesOnProgress[GiftBoxIndex]->LocalPosition().x + kTipFromBox.x, kTipFromBox.y, 0});
  Object().SetLocalScale(0);
  Tween::Sequence(this).Append(Tween::Scale(Object(), 1, kTipOpenSeconds).SetEase(Ease::Linear));
}

void EpisodeGiftBoxDetail::CloseGiftsBoxInfos() {
  // Also ends the repeated CheckForCloseGiftBox. Afterwards the object stays active at scale 0,
  // because it carries the gift logic too.
  Tween::KillAll(this);
  Tween::Sequence(this).Append(Tween::Scale(Object(), 1.2f, 0.1f)).Append(Tween::Scale(Object(), 0, 0.05f));
}

Routine EpisodeGiftBoxDetail::WaitAndCloseToolTip() {
  co_await Seconds(_toolTipCloseWaitTime);
  CloseGiftsBoxInfos();
}

// Closes the tool tip early if the player has pressed something else.
void EpisodeGiftBoxDetail::CheckForCloseGiftBox() {
  if (Input::Selected() == selected.Get()) return;
  // If the wait went on, it would play the closing tween a second time, and the hidden tool tip
  // would briefly grow to 1.2.
  _waitTimeRoutine.Stop();
  CloseGiftsBoxInfos();
}
