/*
 * Fills the purchase popup for the current pass each time it opens, and closes it when the pass is
 * bought or a purchase fails. m_iapButtons holds the offers by pass type. SetUI shows the matching
 * offer's button and copies its pictures to the popup, while texts and reward images come from the
 * pass's data. The controller's state event closes the popup too, so it also reacts if the pass is
 * bought elsewhere.
 */
#include "game/liveops/passes/screens/SeasonPassPurchasePopUp.h"

#include "engine/device/StoreButton.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"

REGISTER(SeasonPassPurchasePopUp);

namespace {

// The text key for players without a team. The gift for the team waits until they join one.
constexpr std::string_view kGiftForLaterTeam = "pass.buy.team.later";

// Players who aren't logged in count as having no team. A logged-in player whose data hasn't
// loaded yet counts as having one, so SetUI then shows the pass's usual message.
bool HasNoTeam() {
  if (!GameUtilities::IsLoggedIn()) return true;
  return CurrentUser::IsCurrentUserLoaded() && PlayerTexts::IsBlank(CurrentUser::User()->TeamID);
}

}  // namespace

void SeasonpassIAPButtons::Describe(Description<SeasonpassIAPButtons>& type) {
  using Self = SeasonpassIAPButtons;
  type.Field("type", &Self::type)
      .Field("iapButton", &Self::iapButton)
      .Field("window", &Self::window)
      .Field("ribbon", &Self::ribbon)
      .Field("picture", &Self::picture);
}

void SeasonPassPurchasePopUp::Describe(Description<SeasonPassPurchasePopUp>& type) {
  using Self = SeasonPassPurchasePopUp;
  type.Base<GamePopup>()
      .Field("seasonPassTimerText", &Self::seasonPassTimerText)
      .Field("m_firstRewardImage", &Self::m_firstRewardImage)
      .Field("m_thirdRewardImage", &Self::m_thirdRewardImage)
      .Field("m_firstRewardText", &Self::m_firstRewardText)
      .Field("firstRewardCard", &Self::firstRewardCard)
      .Field("m_thirdRewardText", &Self::m_thirdRewardText)
      .Field("m_titleText", &Self::m_titleText)
      .Field("window", &Self::window)
      .Field("ribbon", &Self::ribbon)
      .Field("picture", &Self::picture)
      .Field("m_iapButtons", &Self::m_iapButtons)
      .Call("OnSeasonPassPurchasePanelCloseButtonClick", &Self::OnCloseButtonClick);
}

void SeasonPassPurchasePopUp::OnCreated() {
  SeasonPassController::onSeasonPassStateChanged.Add(this, &SeasonPassPurchasePopUp::CloseIfBought);
  // Listens to the buttons of all offers, not just the visible one, because another pass may be
  // current the next time the popup opens.
  for (const SeasonpassIAPButtons& offer : m_iapButtons) {
    offer.iapButton->OnPurchased.Add(this, &SeasonPassPurchasePopUp::OnSeasonPassPurchaseSuccessfull);
    // Only close this popup. The button itself tells the player that the purchase has failed.
    offer.iapButton->OnFailed.Add(this, [this](PurchaseFailure) { Close(); });
  }
}

void SeasonPassPurchasePopUp::SetUI() {
  SeasonPassController& passes = *SeasonPassController::instance;
  const SeasonPassData& pass = passes.CurrentPassData();
  for (const SeasonpassIAPButtons& offer : m_iapButtons) {
    // Buttons of other types are switched off explicitly, since an earlier opening may have shown
    // one of them. If no offer has the current type, no button is shown and the pictures stay as
    // they were.
    offer.iapButton->Object().SetActive(offer.type == passes.CurrentType());
    if (offer.type != passes.CurrentType()) continue;
    window->SetSprite(offer.window);
    ribbon->SetSprite(offer.ribbon);
    picture->SetSprite(offer.picture);
  }
  passes.ShowCountdownOn(*seasonPassTimerText);
  // Hide the card "8 lives instead of 5" if the player has already bought a pass. Another one brings no further lives.
  firstRewardCard->SetActive(!SeasonPassController::IsSeasonPassPurchased_Static());
  m_firstRewardImage->SetSprite(pass.buyPassFirstReward);
  m_thirdRewardImage->SetSprite(pass.buyPassThirdReward);
  m_firstRewardText->SetTerm(pass.buyPassFirstMessage);
  m_thirdRewardText->SetTerm(HasNoTeam() ? kGiftForLaterTeam : pass.buyPassThirdMessage);
  m_titleText->SetTerm(pass.passName);
  m_titleText->SetOutlineColor(pass.highlightBGColor);
}

void SeasonPassPurchasePopUp::OnSeasonPassPurchaseSuccessfull(const Purchase& purchase) {
  // Closes before the delivery. If the delivery raises onSeasonPassStateChanged, CloseIfBought can
  // then see that the popup is already closing and doesn't close it a second time.
  Close();
  PurchaseDesk::Deliver(purchase);
}

void SeasonPassPurchasePopUp::CloseIfBought() {
  // The state can change for other reasons than a purchase, so the popup stays open unless the
  // pass is really bought.
  if (!IsClosing() && SeasonPassController::instance->IsSeasonPassPurchased()) Close();
}
