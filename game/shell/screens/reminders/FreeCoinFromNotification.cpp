/*
 * Shows the gift's amounts, pays it on the first claim and closes once the reward animation
 * reports back. The payment is recorded under a name that contains the day, which IsTodaysPaid
 * looks up.
 */
#include "game/shell/screens/reminders/FreeCoinFromNotification.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/ports/RewardPort.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/screens/reminders/LocalNotificationManager.h"

REGISTER(FreeCoinFromNotification);

namespace {

// The date gives each day its own name, so a record made for good blocks only that day's gift.
std::string GiftOfToday() { return Concat("ComeBack ", GameUtilities::Now().ToText("yyyy-MM-dd")); }

}  // namespace

void FreeCoinFromNotification::Describe(Description<FreeCoinFromNotification>& type) {
  type.Base<GamePopup>()
      .Field("reawrds", &FreeCoinFromNotification::reawrds)
      .Field("amounts", &FreeCoinFromNotification::amounts)
      .Call("onClickClaim", &FreeCoinFromNotification::onClickClaim);
}

bool FreeCoinFromNotification::IsTodaysPaid() { return Payouts::IsPaid(GiftOfToday(), Payouts::Round::ForGood()); }

void FreeCoinFromNotification::OnPopupOpen() {
  for (size_t i = 0; i < std::min(amounts.size(), reawrds.size()); ++i)
    amounts[i]->SetPlain(reawrds[i].AmountDisplayString());
}

void FreeCoinFromNotification::onClickClaim() {
  // The claim button and the back key both lead here, so a second press must not pay again.
  if (std::exchange(clicked, true)) return;
  // The waiting gift is cleared and the payment noted before the animation starts, so neither
  // depends on its end.
  LocalNotificationManager::NoteGiftClaimed();
  Payouts::NoteClaimed(GiftOfToday(), Payouts::Round::ForGood(), reawrds);
  RewardPort::Get().MoveItemInScreen(reawrds, {this, &FreeCoinFromNotification::OnRewardClaim}, "Come Back Reward!",
                                     false);
}

void FreeCoinFromNotification::OnRewardClaim() { Close(); }
