#include "game/deeds/ChatTexts.h"

#include <gtest/gtest.h>

#include "game/social/chat/ChatHandler.h"

TEST(ChatTexts, AStoredFieldKeepsAllAfterItsFirstColon) {
  const struct {
    const char* value;
    MessageType kind;
    const char* text;
  } kCases[] = {{"ChatType:a:b ChatType :)", MessageType::ChatType, "a:b ChatType :)"},
                {"ChatType::)", MessageType::ChatType, ":)"},
                {"CookPassType:Coin/250/a", MessageType::CookPassType, "Coin/250/a"},
                {"emojitype:3", MessageType::ChatType, "3"},
                {":x", MessageType::ChatType, "x"}};
  for (const auto& [value, kind, text] : kCases) {
    const std::optional<StoredMessage> read = StoredMessage::Read("17", value);
    ASSERT_TRUE(read) << value;
    EXPECT_EQ(read->kind, kind) << value;
    EXPECT_EQ(read->text, text);
  }
  EXPECT_FALSE(StoredMessage::Read("soon", "ChatType:a"));
  EXPECT_FALSE(StoredMessage::Read("17", "ChatType"));
  EXPECT_FALSE(StoredMessage::Read("17", Fields{{"ChatType:", 1}}));
}

TEST(ChatTexts, ANoticeIsRebuiltFromThePresentName) {
  const MessageTypesClass notice("7", "a", "Ann", 17, MessageType::JoinedTeamType, "Old has joined the Team");
  EXPECT_EQ(notice.ToDictionary_NewTandrel(), (Fields{{"17", "JoinedTeamType:Ann joined the Team"}}));
}

TEST(ChatTexts, ALifeRequestCountsItsGivers) {
  const struct {
    const char* text;
    int count, total;
    size_t givers;
  } kCases[] = {{"0/5/", 0, 5, 0},        {"9/3/{1_a:4},{2_b:5},", 2, 3, 2},       {"1/x/{1_a:4},", 0, 5, 1},
                {"1/5/{1_a:4}", 0, 5, 0}, {"2/5/{1_a:x},{b:1:2},{c:3},", 1, 5, 1}, {"", 0, 5, 0}};
  for (const auto& [text, count, total, givers] : kCases) {
    const LifeRequest request = ChatHandler::GetHeartCountFromStringFormat(text);
    EXPECT_EQ(std::tuple(request.count, request.total, request.givers.size()), std::tuple(count, total, givers))
        << text;
  }
  EXPECT_EQ(ChatHandler::GetHeartCountFromStringFormat("9/3/{1_a:4},{2_b:5},").ToText(), "2/3/{1_a:4},{2_b:5},");
}

TEST(ChatTexts, AGiftNamesEachClaimerOnce) {
  using enum ChatHandler::RewardType;
  using Ids = std::vector<std::string>;
  EXPECT_EQ(ChatHandler::SetCookPassClaimUsersMsg(Coin, 250, {"A", "A", " ", "B"}), "Coin/250/A,B");
  EXPECT_EQ(ChatHandler::SetCookPassClaimUsersMsg(Coin, 250, {"A", "B", "A"}), "Coin/250/A,B,");
  const auto read = [](const char* text) {
    const PassGift gift = ChatHandler::GetCookPassClaimMsg(text);
    return std::tuple(gift.rewardType, gift.amount, gift.claimers);
  };
  EXPECT_EQ(read("Diamond/7/A,,B,"), std::tuple(Diamond, 7, Ids{"A", "B"}));
  EXPECT_EQ(read("Coin/5"), std::tuple(Coin, 100, Ids()));
}
