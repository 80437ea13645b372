#include "engine/time/Clock.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/helpers/Utils.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/devtools/shelf/JsonToClass.h"
#include "game/ports/ServerClockPort.h"
#include "tests/support/EngineTest.h"

NAMED_ENUM(TestSide, Left = 1, Right = 2, Top = 8);
template <>
inline constexpr bool kIsFlagsEnum<TestSide> = true;

namespace {

using namespace KovrinExtensionsMethods;
using TextHelpers = EngineTest;

TEST_F(TextHelpers, WriteTimes) {
  const std::tuple<int, std::string, std::string, std::string> cases[] = {
      {0, "00:00:00", "00:00", ""},
      {90, "00:01:30", "01:30", " 1*m 30*s"},
      {3599, "00:59:59", "59:59", " 59*m 59*s"},
      {3600, "01:00:00", "01:00", "1*h"},
      {360061, "100:01:01", "100:01", "100*h 1*m 1*s"}};
  for (const auto& [seconds, whole, brief, marked] : cases) {
    EXPECT_EQ(Utils::ChangeTimeValueToHMSValue(seconds), whole);
    EXPECT_EQ(Utils::ChangeTimeValueToHMSValueShort(seconds), brief);
    EXPECT_EQ(Utils::ChangeTimeValueToTimeString(seconds), marked);
  }
  EXPECT_EQ(Utils::GetRemainingTimeInFormat(Clock::Utc() + TimeSpan(2, 0, 4, 5)), "2 d 4 m 5 s ");
  EXPECT_EQ(Utils::GetRemainingTimeInFormat(Clock::Utc().AddHours(-30)), "");
}

TEST_F(TextHelpers, ParseTolerantly) {
  for (const char* const bad : {"", "1.5", "12a", "+-3", "2147483648"}) EXPECT_EQ(ParseOrDefault(bad, 7), 7) << bad;
  EXPECT_EQ(ParseOrDefault(" +12 ", 7), 12);
  EXPECT_TRUE(ParseBoolean(" YES ", false));
  EXPECT_FALSE(ParseBoolean("NO", true));
  EXPECT_FALSE(ParseBoolean("1", false));
  EXPECT_EQ(ConvertEncodedStringToNormal("&lt;b&gt; &amp;lt; a\\nb"), "<b> &lt; a\nb");
  const std::pair<const char*, int> sides[] = {{"rIGHT", 2},       {"1", 1},  {"4", 8},
                                               {"Left, Right", 3}, {"Up", 8}, {"", 8}};
  for (const auto& [text, value] : sides) EXPECT_EQ(int(ToEnum(text, TestSide::Top)), value) << text;
}

TEST_F(TextHelpers, ParseStrictly) {
  EXPECT_EQ(Utils::GetFloatParse("1,200.5"), 1200.5f);
  EXPECT_THROW(Utils::GetFloatParse("1.5x"), std::invalid_argument);
  EXPECT_THROW(Utils::GetBoolParse("yes"), std::invalid_argument);
  EXPECT_EQ(GameUtilities::HexToColor("#FF000080"), (Color{1, 0, 0, 128 / 255.0f}));
  EXPECT_EQ(GameUtilities::ColorToHex(GameUtilities::HexToColor("0x0aff80")), "0AFF80");
  EXPECT_THROW(GameUtilities::HexToColor("#fff"), std::invalid_argument);
  const std::pair<const char*, int> versions[] = {{"2.1.0", 210}, {"1.10.3", 203}, {"1.x.3", 103}, {"", 0}};
  for (const auto& [text, number] : versions) EXPECT_EQ(GameUtilities::GetVersionNumberFromString(text), number);
}

TEST_F(TextHelpers, TakeAddressesApart) {
  const std::map<std::string, std::string> expected{{"a", "2 3"}, {"b", ""}, {"c", ""}};
  EXPECT_EQ(Utils::GetUrlParameters("https://x.test/p?a=1&b&c=1=2&a=2%203"), expected);
  EXPECT_EQ(Utils::GetBaseUrl("https://x.test/p?a=1"), "https://x.test/p");
  EXPECT_EQ(Utils::GetBaseUrl("https://x.test/p"), "");
  EXPECT_EQ(Utils::EscapeURL("a b+ü"), "a%20b%2B%C3%BC");
}

TEST_F(TextHelpers, NowFollowsTheServerOnlyWhileItsClockRuns) {
  struct Server : Tracked, ServerClockPort {
    bool IsTimerActive() const override { return runs; }
    DateTime GameClockTime() const override { return {2030, 4, 3, 9, 5, 0}; }
    bool runs = false;
  } server;
  ServerClockPort::StandIn(&server);
  EXPECT_EQ(GameUtilities::Now(), Clock::Utc());
  server.runs = true;
  EXPECT_EQ(GameUtilities::GetDataEntryDateString(), "03/04/2030 09:05:00");
}

TEST_F(TextHelpers, ImportTheRewardTable) {
  JsonToClass importer;
  importer.FillData();
  ASSERT_EQ(importer.data.data.size(), 100u);
  importer.data.data[0] = {.Coins = "250 coins", .TNT = "1"};
  importer.data.data[1] = {.Propeller = "30 min"};
  importer.data.data[2] = {.Propeller = "2"};
  importer.data.data[3] = {};
  importer.FillDataInItems();
  using enum RewardableItemEnum;
  const ItemAmountPair expected[] = {{Coin, 250}, {Unlimited_Propeller, 30}, {Propeller, 2}, {None, 0}};
  EXPECT_TRUE(std::ranges::equal(std::span(importer.rewardHolder.items).first(4), expected));
  importer.data.data[50] = {.Mallet = "some"};
  EXPECT_THROW(importer.FillDataInItems(), std::invalid_argument);
}

}  // namespace
