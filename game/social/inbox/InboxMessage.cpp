#include "game/social/inbox/InboxMessage.h"

#include <algorithm>

#include "engine/cloud/FieldValue.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/social/inbox/InboxHandler.h"

namespace {

std::vector<std::string> TextsOf(const FieldValue& list) {
  std::vector<std::string> texts;
  for (const FieldValue& item : list.Items()) texts.push_back(item.Text());
  return texts;
}

std::optional<RewardableItemEnum> WalletKindOf(InboxRewardDataType::RewardType type) {
  using enum InboxRewardDataType::RewardType;
  switch (type) {
    case Coin: return RewardableItemEnum::Coin;
    case MultiColorBooster: return RewardableItemEnum::MultiColorBooster;
    case InfiniteHeartTime: return RewardableItemEnum::Unlimited_Life;
    case NormalHeart: return RewardableItemEnum::Life;
    default: return std::nullopt;
  }
}

}  // namespace

void InboxRewardDataType::Describe(Description<InboxRewardDataType>& type) {
  type.Field("SelectRewardType", &InboxRewardDataType::SelectRewardType).Field("Amount", &InboxRewardDataType::Amount);
}

void InboxMessage::Describe(Description<InboxMessage>& type) {
  type.Field("messageSendTime", &InboxMessage::messageSendTime)
      .Field("messageText", &InboxMessage::messageText)
      .Field("messageRewardData", &InboxMessage::messageRewardData)
      .Field("sendTo", &InboxMessage::sendTo)
      .Field("version", &InboxMessage::version);
}

InboxMessage InboxMessage::From(const FieldValue& document) {
  InboxMessage message{.messageSendTime = document["messageSendTime"].AsInteger().value_or(0),
                       .messageText = document["messageText"].Text(),
                       .sendTo = TextsOf(document["sendTo"]),
                       .claimedBy = TextsOf(document[InboxHandler::claimUserFieldName]),
                       .version = document["version"].Text()};
  for (const FieldValue& reward : document["messageRewardData"].Items()) {
    message.messageRewardData.push_back(
        {InboxRewardDataType::RewardType(reward["SelectRewardType"].Int()), reward["Amount"].Int()});
  }
  return message;
}

Fields InboxMessage::ToFields() const {
  std::vector<FieldValue> rewards;
  for (const InboxRewardDataType& reward : messageRewardData)
    rewards.emplace_back(Fields{{"SelectRewardType", int(reward.SelectRewardType)}, {"Amount", reward.Amount}});
  Fields fields = {{"messageSendTime", messageSendTime},
                   {"messageText", messageText},
                   {"messageRewardData", FieldValue::List(rewards)},
                   {"sendTo", FieldValue::ListOf(sendTo)},
                   {"version", version}};
  if (!claimedBy.empty()) fields[InboxHandler::claimUserFieldName] = FieldValue::ListOf(claimedBy);
  return fields;
}

std::vector<ItemAmountPair> InboxMessage::WalletItems() const {
  // The operator may mistype an amount. Without a maximum, a single letter could then spoil the game.
  constexpr int kMaxOfOneKind = 100'000;
  std::vector<ItemAmountPair> items;
  for (const InboxRewardDataType& reward : messageRewardData) {
    const std::optional<RewardableItemEnum> kind = WalletKindOf(reward.SelectRewardType);
    if (kind && reward.Amount > 0) items.emplace_back(*kind, std::min(reward.Amount, kMaxOfOneKind));
  }
  return items;
}

bool InboxMessage::IsPlatformNote() const {
  return !sendTo.empty() &&
         (sendTo[0] == InboxHandler::patchNoteIdAndroidKey || sendTo[0] == InboxHandler::patchNoteIdIOSKey) &&
         std::ranges::count(sendTo, CurrentUser::User()->ID) == 0;
}

bool InboxMessage::IsClaimedBy(const std::string& userId) const { return std::ranges::count(claimedBy, userId) > 0; }
