#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/cloud/FieldValue.h"
#include "engine/objects/Description.h"
#include "game/shell/helpers/ItemAmountPair.h"

struct InboxRewardDataType {
  // The database stores these numbers, so never reorder them.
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

// A letter in the inbox: a document of the database, or a letter that only this device knows.
struct InboxMessage {
  static void Describe(Description<InboxMessage>& type);
  // Fields that are missing or have the wrong type become empty.
  static InboxMessage From(const FieldValue& document);
  Fields ToFields() const;

  std::string Id() const { return std::to_string(messageSendTime); }
  // Returns the rewards that this game can pay. Leaves out types that it doesn't have.
  std::vector<ItemAmountPair> WalletItems() const;
  // Whether this letter goes to everybody on a platform. False if it also names the signed-in player.
  bool IsPlatformNote() const;
  bool IsClaimedBy(const std::string& userId) const;

  // In ticks. Also the letter's id.
  int64_t messageSendTime = 0;
  // May contain tags. A backslash followed by "n" stands for a line break.
  std::string messageText;
  std::vector<InboxRewardDataType> messageRewardData;
  // The ids of the players who get the letter. A letter to everybody on a platform has "Android" or "IOS" as first
  // entry.
  std::vector<std::string> sendTo;
  std::vector<std::string> claimedBy;
  std::string version;
};
