#include "game/shell/screens/reminders/FreeCoinFromNotification.h"

#include "engine/objects/Description.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/ports/AccountPort.h"
#include "game/ports/RewardPort.h"

REGISTER(FreeCoinFromNotification);

void FreeCoinFromNotification::Describe(Description<FreeCoinFromNotification>& type) {
  type.Base<GamePopup>()
      .Field("reawrds", &FreeCoinFromNotification::reawrds)
      .Call("onClickClaim", &FreeCoinFromNotification::onClickClaim);
}

void FreeCoinFromNotification::onClickClaim() {
  if (std::exchange(clicked, true)) return;
  AccountPort::Get().NoteGivenForGood(Concat("ComeBack ", GameUtilities::Now().ToText("yyyy-MM-dd")), reawrds);
  RewardPort::Get().MoveItemInScreen(reawrds, {this, &FreeCoinFromNotification::OnRewardClaim}, "Come Back Reward!",
                                     false);
}

void FreeCoinFromNotification::OnRewardClaim() { Close(); }
