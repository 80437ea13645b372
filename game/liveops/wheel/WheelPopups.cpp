/*
 * Holds back the close button of the wheel window while a wheel spins, and fills the table of
 * prizes and odds. SetRewardOdsPanel takes everything from the wheel it is given and writes one
 * row per slot, with PercentText wording the chance.
 */
#include "game/liveops/wheel/WheelPopups.h"

#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/wheel/SpinnerEventHandler.h"

REGISTER(JackpotSpinerPopUp);
REGISTER(HintJackpotRewardOds);

namespace {

// Returns "<1%" for a slot that is possible, but rounds to 0 %. Otherwise the jackpot would look impossible.
std::string PercentText(int percent, bool isPossible) {
  return percent == 0 && isPossible ? Concat("<", Terms::Get("{0}%", {1})) : Terms::Get("{0}%", {percent});
}

}  // namespace

void JackpotSpinerPopUp::OnCloseButtonClick() {
  // A tap during a spin is dropped, not remembered: the player has to tap again afterwards.
  if (!SpinnerEventHandler::isSpining) GamePopup::OnCloseButtonClick();
}

void HintJackpotRewardOds::Describe(Description<HintJackpotRewardOds>& type) {
  using Self = HintJackpotRewardOds;
  type.Base<GamePopup>()
      .Field("infoPanelHeader", &Self::infoPanelHeader)
      .Field("infoPanelNameTxt", &Self::infoPanelNameTxt)
      .Field("infoPanelAmtTxt", &Self::infoPanelAmtTxt)
      .Field("infoPanelProbTxt", &Self::infoPanelProbTxt)
      .Field("infoPanelImages", &Self::infoPanelImages)
      .Call("CloseButtonClicked", &Self::CloseButtonClicked);
}

void HintJackpotRewardOds::SetRewardOdsPanel(const JackpotSpinerRewardsSO& wheel) {
  const auto items = RewardableItemCollection::Standard();
  const std::vector<double> odds = wheel.Odds();
  const std::vector<int> percents = wheel.ShownOdds();
  infoPanelHeader->SetTerm(wheel.spinnerName);
  // The row is also the slot number and the index into the panel's lists, so each of them needs at
  // least kSlots entries. An entry for an image may be null, one for a text may not.
  for (int row = 0; row < JackpotSpinerRewardsSO::kSlots; ++row) {
    const ItemAmountPair reward = wheel.GetReward(row);
    infoPanelNameTxt[row]->SetTerm(items->GetItemName(reward.itemType));
    infoPanelAmtTxt[row]->SetText(reward.AmountDisplayString());
    // The unrounded odds decide whether a prize is possible, because a shown 0 can't tell a tiny
    // chance from none.
    infoPanelProbTxt[row]->SetPlain(PercentText(percents[row], odds[row] > 0));
    if (infoPanelImages[row]) infoPanelImages[row]->SetSprite(items->GetItemImage(reward.itemType));
  }
}
