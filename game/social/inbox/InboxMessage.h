#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/cloud/FieldValue.h"
#include "engine/objects/Description.h"
#include "game/shell/helpers/ItemAmountPair.h"

struct InboxRewardDataType {
  // Documents hold these numbers.
  enum class RewardType {
    Coin,
    Diamond,
    MultiColorBooster,
    InstaServe,
    CandyBooster,
    InstaCook,
    NoBurn,
    TwoXCoin,
    ExtraChanceCustomer,
    ExtraChanceTime,
    ExtraChanceThreeConstraint,
    BronzeCard,
    SilverCard,
    GoldCard,
    PinkCard,
    Dish1,
    Dish2,
    Dish3,
    Dish4,
    BadFood,
    InfiniteHeartTime,
    GrossaryFood1,
    GrossaryFood2,
    GrossaryFood3,
    GrossaryFood4,
    GrossaryFood5,
    Spoon,
    Flower,
    AutoServeBooster,
    DishHarvestTarget,
    Key,
    CookingHarvestTarget,
    _3xComboTarget,
    _4xComboTarget,
    _5xComboTarget,
    CustomerTarget,
    Spring,
    Like,
    CollectionCards,
    WildCards,
    WildCardTokens,
    CookPassStar,
    SpoonPass,
    HalloweenPass,
    EmptySpot = 50,
    NoBurnInfinite,
    InstaCookInfinite,
    TwoXCoinInfinite,
    AutoServeInfinite,
    NormalHeart
  };

  static void Describe(Description<InboxRewardDataType>& type);

  RewardType SelectRewardType = RewardType::Coin;
  int Amount = 0;
};

// One document of the inbox, or a note that only this device has.
struct InboxMessage {
  static void Describe(Description<InboxMessage>& type);
  // What has a wrong shape reads as empty.
  static InboxMessage From(const FieldValue& document);
  Fields ToFields() const;

  std::string Id() const { return std::to_string(messageSendTime); }
  // The message's rewards that this game has.
  std::vector<ItemAmountPair> WalletItems() const;
  // To all on a platform, and not to him by his id.
  bool IsPlatformNote() const;
  bool IsClaimedBy(const std::string& userId) const;

  // In ticks.
  int64_t messageSendTime = 0;
  // With tags; a backslash and "n" stand for a line break.
  std::string messageText;
  std::vector<InboxRewardDataType> messageRewardData;
  // Players' ids, or first of all a platform's key.
  std::vector<std::string> sendTo;
  std::vector<std::string> claimedBy;
  std::string version;
};
