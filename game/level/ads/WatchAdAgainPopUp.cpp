/*
 * Offers a reward the player already has coming, and an extra one for watching another ad.
 * Claiming, the finished ad and closing all lead to a payment, and IsClaimClicked makes sure that
 * the original reward is paid by only one of them. Until then UnusedPayment holds a note of what
 * is owed, which is dropped when the payment is made.
 */
#include "game/level/ads/WatchAdAgainPopUp.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/ports/LevelReportPort.h"
#include "game/ports/RewardPort.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/helpers/UnusedPayment.h"

REGISTER(WatchAdAgainPopUp);

namespace {

constexpr float kFlightSeconds = 2;

}  // namespace

void WatchAdAgainPopUp::Describe(Description<WatchAdAgainPopUp>& type) {
  using Self = WatchAdAgainPopUp;
  type.Base<GamePopup>()
      .Field("m_extraReward", &Self::m_extraReward)
      .Field("m_itemOriginPoint", &Self::m_itemOriginPoint)
      .Field("amountText", &Self::amountText)
      .Field("extraText", &Self::extraText)
      .Call("ClaimButtonClicked", &Self::ClaimButtonClicked)
      .Call("CloseButtonClicked", &Self::CloseButtonClicked)
      .Call("WatchAdAgainClicked", &Self::WatchAdAgainClicked);
}

void WatchAdAgainPopUp::OnPopupOpen() { extraText->SetPlain(Concat("+", m_extraReward.AmountDisplayString())); }

void WatchAdAgainPopUp::Init(const ItemAmountPair& originalReward) {
  m_originalReward = originalReward;
  // Noted as soon as the reward is known, before the player has chosen anything.
  UnusedPayment::NoteVideo({originalReward});
  amountText->SetPlain(Concat("+", originalReward.AmountDisplayString()));
}

void WatchAdAgainPopUp::ClaimButtonClicked() {
  // An empty list means no extra: PayAndLeave adds the original reward by itself.
  if (!IsClaimClicked) PayAndLeave({});
}

void WatchAdAgainPopUp::WatchAds() {
  if (!IsClaimClicked) GameUtilities::WatchAdToGetReward(this, WatchAdTypes::WatchAdAgainPop);
}

void WatchAdAgainPopUp::NoteEarned() {
  std::vector<ItemAmountPair> earned = {m_extraReward};
  // The original is listed only while it is still unpaid, so the note never contains it after a
  // claim.
  if (!IsClaimClicked && m_originalReward) earned.push_back(*m_originalReward);
  UnusedPayment::NoteVideo(earned);
}

void WatchAdAgainPopUp::GiveAdWatchReward() {
  PayAndLeave({m_extraReward});
  // The report names both rewards, even if the original was paid by an earlier claim.
  if (m_originalReward)
    LevelReportPort::Get().AddEntryForAdReward(WatchAdTypes::WatchAdAgainPop, {*m_originalReward, m_extraReward});
}

void WatchAdAgainPopUp::PayAndLeave(std::vector<ItemAmountPair> rewards) {
  // The first call sets the flag and puts the original in front, so after an ad the list is
  // original, then extra. A later call finds the flag set and pays only what it was given.
  if (!std::exchange(IsClaimClicked, true) && m_originalReward) rewards.insert(rewards.begin(), *m_originalReward);
  UnusedPayment::Forget(UnusedPayment::By::Video);
  RewardPort::Get().MoveItemsIn(rewards, *m_itemOriginPoint);
  // The popup stays open for 2 seconds after the items set off, and OnClose then finds the flag
  // set and pays nothing more.
  Tween::After(this, kFlightSeconds, [this] { Close(); });
}

void WatchAdAgainPopUp::OnClose() {
  GamePopup::OnClose();
  // Covers closing without a claim: the original reward goes straight to the inventory, with no
  // flight. Setting the flag here also keeps a second close from paying again.
  if (std::exchange(IsClaimClicked, true) || !m_originalReward) return;
  UnusedPayment::Forget(UnusedPayment::By::Video);
  GameExtensions::AddInInventory(*m_originalReward);
}
