#include <gmock/gmock.h>

#include <thread>

#include "engine/cloud/SignedToken.h"
#include "tests/host/RawClient.h"
#include "tools/host/trial/TrialHosts.h"

namespace {

using enum CloudResult;
using testing::HasSubstr;
using testing::StartsWith;

constexpr const char* kHouse = "127.0.0.2";
constexpr const char* kRead = R"({"place": "FBLeaderBoardNew/LeaderBoard/LBTeam/none"})";
constexpr const char* kRefusal = "429 That was too much at once. Come again later.\n";

// What is saved up is ten times what comes in a second. Ann (7) and Eve (8) share an address.
class LimitsTest : public testing::TestWithParam<bool> {
 protected:
  LimitsTest() {
    const std::vector<std::string> players = {"7", "8"};
    EXPECT_EQ(server.EnrolAll(players), Done);
    for (const std::string& player : players) {
      headers[player] = With(server.PassOf(player, SignedToken::RealNow() + 600), player);
    }
  }

  std::string Ask(const std::string& headersOfPlayer, std::string_view path = "read", std::string_view body = kRead) {
    return RawClient(server.Address(), Post(path, body, headersOfPlayer), kHouse).Answer();
  }
  // How many he gets before he is refused.
  int CountUntilRefused(const std::string& headersOfPlayer, std::string_view path, std::string_view body, int most) {
    for (int count = 0; count < most; ++count) {
      const std::string answer = Ask(headersOfPlayer, path, body);
      if (answer == kRefusal) return count;
      EXPECT_THAT(answer, StartsWith("200 "));
    }
    return most;
  }

  const TempFolder folder;
  const std::optional<TrialPostgres> postgres = GetParam() ? std::optional<TrialPostgres>(std::in_place) : std::nullopt;
  const TrialServer server{postgres ? postgres->Address() : (folder.Path() / "documents.db").string(),
                           {"--player-requests", "5", "--player-megabytes", "1", "--address-requests", "30",
                            "--address-megabytes", "2", "--address-devices", "10"}};
  std::map<std::string, std::string> headers;
};

INSTANTIATE_TEST_SUITE_P(Server, LimitsTest, testing::Bool(),
                         [](const auto& info) { return info.param ? "OnPostgres" : "OnAFile"; });

TEST_P(LimitsTest, WhoAsksOrWritesTooMuchIsRefusedAndHisNeighbourIsServed) {
  // A body of 120 KB.
  const std::string save = Concat(R"({"writes": [["Merge", "UserGameProgressData/8/Data/GlobalData", {"Level": 9}]]})",
                                  std::string(120'000, ' '));
  EXPECT_THAT(CountUntilRefused(headers["8"], "commit", save, 30), testing::AllOf(testing::Ge(8), testing::Le(9)));
  EXPECT_THAT(Ask(headers["8"]), StartsWith("200 "));
  EXPECT_LT(CountUntilRefused(headers["8"], "read", kRead, 1000), 1000);
  std::string refusal;
  // On a slow machine he may have one more meanwhile.
  for (int tries = 0; tries < 100 && refusal.find(" 429 ") == refusal.npos; ++tries)
    refusal = RawClient(server.Address(), Post("read", kRead, headers["8"]), kHouse).Text();
  EXPECT_THAT(refusal, HasSubstr("\r\nRetry-After: 1\r\n"));
  EXPECT_THAT(Ask(headers["7"]), StartsWith("200 "));

  // Strangers at the same address.
  EXPECT_LT(CountUntilRefused("", "read", R"({"place": "AssetBundle/MapBundle"})", 3000), 3000);
  EXPECT_THAT(Ask(headers["7"]), StartsWith("200 "));

  EXPECT_THAT(RawClient(server.Address(), Post("read", kRead, headers["7"]), "127.0.0.3").Answer(), StartsWith("200 "));
}

TEST_P(LimitsTest, NewOnesUseUpWhatTheirAddressHasAndShutOutNobodyElse) {
  const auto save = [](std::string_view player, size_t size) {
    return Concat(R"({"writes": [["Merge", "UserGameProgressData/)", player, R"(/Data/GlobalData", {"Level": 9}]]})",
                  std::string(size, ' '));
  };
  const auto enterNew = [&](const std::string& player) {
    EXPECT_EQ(server.Enrol(player), Done);
    return With(server.PassOf(player, SignedToken::RealNow() + 600, SignedToken::RealNow()), player);
  };
  int refused = 0;
  for (const char* const troll : {"20", "21", "22", "23"}) {
    const std::string pass = enterNew(troll);
    for (int i = 0; i < 8; ++i) refused += Ask(pass, "commit", save(troll, 120'000)) == kRefusal;
  }
  EXPECT_GT(refused, 5);
  EXPECT_THAT(Ask(headers["7"], "commit", save("7", 120'000)), StartsWith("200 "));
  EXPECT_THAT(Ask(enterNew("24"), "commit", save("24", 10'000)), StartsWith("200 "));

  const auto knock = [&](std::string_view request, const std::string& device, const std::string& secret) {
    const std::string question = Concat(R"({"device": ")", device, R"(", "secret": ")", secret, "\"}");
    const std::string post = Strings::Replace(Post(request, question), "/documents/", "/accounts/");
    return RawClient(server.Address(), post, kHouse).Answer();
  };
  const auto secretOf = [&](const std::string& device) {
    return Json::Parse(knock("device", device, "").substr(4))["secret"].Text();
  };
  const std::string phone = secretOf("phone");
  EXPECT_THAT(knock("pass", "phone", phone), StartsWith("200 "));
  // Those who have only asked for one take nobody's place.
  for (int i = 0; i < 100; ++i) secretOf(Concat("tablet ", i));
  int entered = 1;
  while (entered < 20 && knock("pass", Concat(entered), secretOf(Concat(entered))).starts_with("200 ")) ++entered;
  EXPECT_THAT(entered, testing::AllOf(testing::Ge(2), testing::Le(4)));
  EXPECT_LT(CountUntilRefused("", "read", R"({"place": "AssetBundle/MapBundle"})", 3000), 3000);
  EXPECT_THAT(knock("pass", "phone", phone), StartsWith("200 "));
}

TEST_P(LimitsTest, AGameThatIsRefusedWaitsAndItsPlayerNoticesNothing) {
  HostedDocuments line(server.LineOf("7"));
  line.TakeChanged({"UserGameProgressData/7/Data"});
  for (int i = 0; i < 56; ++i) {
    const DocumentCommit save{{{WriteKind::Merge, "UserGameProgressData/7/Data/GlobalData", {{"Level", i}}}}, {}, "7"};
    ASSERT_EQ(line.Commit(save), Done) << i;
  }
  EXPECT_EQ(line.Read({"UserGameProgressData/7/Data"}, "7").documents.size(), 1u);
}

}  // namespace
