/*
 * Edits one reward as a dropdown choice and a typed amount. Init stores the possible rewards and
 * shows the starting one; the dropdown's index is then an index into that list. GetReward builds
 * its result from the widgets at each call, and a change of the dropdown redraws the picture from
 * it.
 */
#include "game/meta/shelf/SupportMessageRewardItem.h"

#include <algorithm>
#include <charconv>

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/shell/helpers/BalanceExchangeExtension.h"

REGISTER(SupportMessageRewardItem);

void SupportMessageRewardItem::Describe(Description<SupportMessageRewardItem>& type) {
  using Self = SupportMessageRewardItem;
  type.Field("RewardTypeDropdown", &Self::RewardTypeDropdown)
      .Field("Value", &Self::Value)
      .Field("Image", &Self::Image)
      .Field("CancelButton", &Self::CancelButton);
}

void SupportMessageRewardItem::Init(std::vector<ExchangeDataBase> rewards, const ExchangeDataBase& initialValue) {
  _rewards = std::move(rewards);
  SetReward(initialValue);
}

void SupportMessageRewardItem::SetReward(const ExchangeDataBase& exchangeData) {
  const auto kind = std::ranges::find_if(_rewards, [&](const ExchangeDataBase& reward) {
    return reward.Type == exchangeData.Type && reward.SubType == exchangeData.SubType;
  });
  // A kind that isn't in the list leaves the dropdown as it was, but the amount is still written.
  if (kind != _rewards.end()) RewardTypeDropdown->SetValue(int(kind - _rewards.begin()));
  Value->SetText(KovrinExtensionsMethods::ToFormat(exchangeData.Value));
}

ExchangeDataBase SupportMessageRewardItem::GetReward() const {
  // As size_t a negative index becomes huge, so the range check below catches it along with an
  // empty list.
  const size_t chosen = RewardTypeDropdown->Value();
  if (chosen >= _rewards.size()) return {};
  const std::string& typed = Value->GetText();
  int amount = 0;
  // The whole text must be read: "250" gives 250, while "25x" stops at the x and gives 0. An empty
  // text gives 0 too, because `amount` keeps its initial value.
  const bool isNumber =
      std::from_chars(typed.data(), typed.data() + typed.size(), amount).ptr == typed.data() + typed.size();
  return {_rewards[chosen].Type, _rewards[chosen].SubType, isNumber ? amount : 0};
}

void SupportMessageRewardItem::OnValueChanged(int) {
  Image->SetSprite(BalanceExchangeExtension::GetSprite(GetReward()));
}

void SupportMessageRewardItem::OnStart() {
  // The listener added next hears only later changes, so the first picture is set by hand.
  OnValueChanged(RewardTypeDropdown->Value());
  RewardTypeDropdown->OnChanged.Add(this, &SupportMessageRewardItem::OnValueChanged);
  CancelButton->OnClick.Add(this, [this] { Object().Destroy(); });
}
