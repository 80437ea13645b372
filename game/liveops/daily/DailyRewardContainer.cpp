/*
 * Draws one day's cell of the daily rewards. UpdateData stores the rewards, then sets the look,
 * the label, the picture and the amount from the day's status. A claim is announced through a
 * shared event, and the cell with the matching index changes to the claimed look and drops a stamp
 * on itself. Each change of look also stops the cell's running animations, so a cell can be filled
 * again while they play.
 */
#include "game/liveops/daily/DailyRewardContainer.h"

#include "engine/audio/Audio.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/daily/DailyReturns.h"
#include "game/liveops/daily/DailyRewardInitilizer.h"

REGISTER(DailyRewardContainer);

void DailyRewardContainer::Describe(Description<DailyRewardContainer>& type) {
  using Self = DailyRewardContainer;
  type.Field("m_day", &Self::m_day)
      .Field("m_reward", &Self::m_reward)
      .Field("m_background", &Self::m_background)
      .Field("m_itemImage", &Self::m_itemImage)
      .Field("m_itemTickImage", &Self::m_itemTickImage)
      .Field("m_bgClaimableSprite", &Self::m_bgClaimableSprite)
      .Field("m_bgDefaultSprite", &Self::m_bgDefaultSprite)
      .Field("m_bgGiftSprite", &Self::m_bgGiftSprite)
      .Field("m_bgClaimedSprite", &Self::m_bgClaimedSprite)
      .Field("m_GiftImage", &Self::m_GiftImage)
      .Call("ShowAllRewards", &Self::ShowAllRewards);
}

void DailyRewardContainer::OnEnabled() {
  DailyRewardInitilizer::OnRewardClaimEvent.AddWhileEnabled(this, &DailyRewardContainer::OnRewardClaimed);
}

void DailyRewardContainer::UpdateData(const DailyRewardCellData& data, const std::vector<ItemAmountPair>& items) {
  // Store the rewards first, because OnSetCell reads them to choose the picture and the text.
  rewardHolder = items;
  OnSetCell(data.index, data.tabStatus);
}

void DailyRewardContainer::OnSetCell(int dayIndex, TabStatus status) {
  // The status is used as the index, so this order must match the values of TabStatus: 0 gives
  // Locked, 1 Claimable and 2 Unlocked.
  constexpr DailyRewardState kLookOfStatus[] = {DailyRewardState::Locked, DailyRewardState::Claimable,
                                                DailyRewardState::Unlocked};
  index = dayIndex;
  UpdateState(kLookOfStatus[int(status)]);
  // Days are stored from 0 but shown from 1, so index 0 reads "Day 1".
  m_day->SetPlain(Terms::Get("Day {0}", {index + 1}));
  // Only a single reward shows its own picture and amount. An empty list takes the gift's branch
  // as well, so element 0 is not read when there is none.
  const bool isSingle = rewardHolder.size() == 1;
  m_itemImage->SetSprite(isSingle ? RewardableItemCollection::Standard()->GetItemImage(rewardHolder[0].itemType)
                                  : m_GiftImage);
  m_reward->SetPlain(isSingle ? rewardHolder[0].AmountDisplayString() : std::string(Terms::Get("Gift")));
}

// Sets every part for every look, because a cell can change from one look to another and must keep
// nothing of the former one.
void DailyRewardContainer::UpdateState(DailyRewardState look) {
  // The gift's picture has an empty margin at the top, where its open lid would be. Without this scale, the gift would
  // look smaller than other rewards.
  constexpr float kGiftScale = 1.35f;
  constexpr float kClaimedAlpha = 0.5f;
  const bool isToday = look == DailyRewardState::Claimable;
  // Unlocked is the look of a reward that was already taken, not of one that is ready to be taken.
  const bool isClaimed = look == DailyRewardState::Unlocked;
  if (isToday) {
    m_background->SetSprite(m_bgClaimableSprite);
    m_day->SetStyle("label/green");
  } else if (isClaimed) {
    m_background->SetSprite(m_bgClaimedSprite);
    m_day->SetStyle("label/grey");
  } else {
    // A gift has its own background and label style only while it is locked.
    m_background->SetSprite(IsGift() ? m_bgGiftSprite : m_bgDefaultSprite);
    m_day->SetStyle(IsGift() ? "label/berry" : "label/blue");
  }
  Breathe(isToday);
  m_itemImage->Object().SetLocalScale(IsGift() ? kGiftScale : 1);
  m_itemImage->SetAlpha(isClaimed ? kClaimedAlpha : 1);
  m_reward->SetAlpha(isClaimed ? kClaimedAlpha : 1);
  // Stop a stamp that is still falling before its scale is reset. Otherwise the old tween would go
  // on changing the scale, and could show the stamp on a cell that isn't claimed.
  stampFall.Kill();
  m_itemTickImage->SetLocalScale(1);
  m_itemTickImage->SetActive(isClaimed);
}

// Lets today's cell grow and shrink slowly. This scales the whole cell, because a press already scales the leaf inside
// it.
void DailyRewardContainer::Breathe(bool isToday) {
  // If the cell were larger, the next one would cover its edge.
  constexpr float kFullScale = 1.1f;
  // The cell moves between 1.1 and 1.05, so it stays larger than the others, which have scale 1.
  // One way takes 0.8 seconds, and a full breath 1.6.
  constexpr float kShallowScale = 1.05f;
  constexpr float kBreathSeconds = 0.8f;
  // The old tween is endless, so it must be stopped before the scale is set. Otherwise it would
  // keep scaling a cell that is no longer today's.
  breath.Kill();
  Object().SetLocalScale(isToday ? kFullScale : 1);
  if (!isToday) return;
  breath = Tween::Scale(Object(), kShallowScale, kBreathSeconds)
               .SetEase(Ease::InOutSine)
               .SetLoops(Tween::kEndless, Loop::YoYo)
               .SetUnscaled();
}

// Call this after UpdateState, which stops an earlier fall and shows the stamp at once. Here the
// stamp is hidden again for 1.2 seconds, then shrinks from 1.6 to its normal size in 0.18 seconds.
// The sound plays as it lands, 1.38 seconds after the claim.
void DailyRewardContainer::DropStamp() {
  // The seconds until the reward has flown to its counter.
  constexpr float kDelay = 1.2f;
  constexpr float kRaisedScale = 1.6f;
  constexpr float kFallSeconds = 0.18f;
  m_itemTickImage->SetActive(false);
  m_itemTickImage->SetLocalScale(kRaisedScale);
  stampFall = Tween::Sequence(this)
                  .Interval(kDelay)
                  .Call([this] { m_itemTickImage->SetActive(true); })
                  .Append(Tween::Scale(m_itemTickImage, 1, kFallSeconds).SetEase(Ease::InQuad))
                  .Call([] { Audio::Play("ui/pick"); })
                  .SetUnscaled();
}

void DailyRewardContainer::OnRewardClaimed(int claimedIndex) {
  // The event reaches the other days' cells too, so each must check that it is the one meant.
  if (claimedIndex != index) return;
  UpdateState(DailyRewardState::Unlocked);
  DropStamp();
}

void DailyRewardContainer::ShowAllRewards() {
  if (IsGift()) DailyReturns::ShowBubble(rewardHolder, m_itemImage->Object());
}
