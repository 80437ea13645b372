#include <gmock/gmock.h>

#include "engine/cloud/SignedToken.h"
#include "tests/host/Handset.h"
#include "tests/host/RawClient.h"

namespace {

using testing::StartsWith;

constexpr const char* kHouse = "127.0.0.2";
constexpr const char* kOtherHouse = "127.0.0.3";

// The daily limits for one address. In these tests they are 1 MB, and 4 new devices, accounts and players in total.
class LimitsTest : public testing::Test {
 protected:
  std::string Ask(std::string_view path, std::string_view body, const std::string& headers = "",
                  const char* from = kHouse) const {
    const std::string post = Strings::Replace(Post("", body, headers), "/documents/", Concat("/", path));
    return RawClient(server.Address(), post, from).Answer();
  }

  const TempFolder folder;
  const TrialServer server{folder.Path() / "documents.db", {"--address-devices", "4", "--address-megabytes", "1"}};
};

TEST_F(LimitsTest, WhoStoresWithoutEndIsStoppedAndHisNeighbourSavesAsEver) {
  ASSERT_EQ(server.EnrolAll({"7", "8"}), CloudResult::Done);
  const auto fill = [&](const std::string& player, const std::string& area, const char* from = kHouse) {
    Json::Node fields = Json::Node::Object();
    for (int i = 1; i <= 60; ++i) fields.Set(Concat("MapArea_", i), area);
    const std::string save = Concat(R"({"writes": [["Merge", "UserGameProgressData/)", player, R"(/Data/MapData", )",
                                    fields.ToText(), "]]}");
    return Ask("documents/commit", save, With(server.SessionTokenOf(player, SignedToken::RealNow() + 600), player),
               from);
  };
  // Each round stores 240 KB. The first megabyte counts only for the device, the second one for its address. That makes
  // 9 rounds.
  const std::string full(4000, 'a');
  int count = 0;
  for (; count < 20 && fill("8", full).starts_with("200 "); ++count) fill("8", "");
  EXPECT_EQ(count, 9);
  EXPECT_THAT(fill("8", full), StartsWith("429 "));
  for (int i = 0; i < 4; ++i) {
    EXPECT_THAT(fill("7", full), StartsWith("200 "));
    EXPECT_THAT(fill("7", ""), StartsWith("200 "));
  }
  EXPECT_THAT(fill("8", full, kOtherHouse), StartsWith("200 "));
}

// For each sender the server stores the number of the last save, which takes room too. Somebody could invent a new
// sender for each save.
TEST_F(LimitsTest, NewSendersCountTowardsTheStorageLimit) {
  const std::unique_ptr<DocumentStore> store = server.OpenDatabase();
  const auto growthBy = [&](const char* sender, int64_t number) {
    const DocumentCommit save{
        .writes = {{WriteKind::Merge, "AssetBundle/MapBundle", {{"1", "x"}}}}, .sender = sender, .number = number};
    return store->CommitAll({&save, 1}).front().growth;
  };
  growthBy("phone", 1);
  EXPECT_EQ(growthBy("phone", 2), 0);
  EXPECT_GT(growthBy("tablet", 1), 100);
}

TEST_F(LimitsTest, NewDevicesAccountsAndPlayersAreCountedTogether) {
  const auto knock = [&](const char* request, const std::string& device, const std::string& secret,
                         const char* from = kHouse, const std::string& more = "") {
    return Ask(Concat("accounts/", request),
               Concat(R"({"device": ")", device, R"(", "secret": ")", secret, "\"", more, "}"), "", from);
  };
  const auto secretOf = [&](const std::string& device) {
    return Json::Parse(knock("device", device, "").substr(4))["secret"].Text();
  };
  // Devices that have only asked for a secret don't count towards the limit.
  for (int i = 0; i < 10; ++i) secretOf(Concat("tablet ", i));
  const std::string phone = secretOf("phone");
  EXPECT_THAT(knock("pass", "phone", phone), StartsWith("200 "));
  const auto makeAccount = [&](const char* name) {
    const std::string proof = PasswordHash::Make("a good password", "");
    return knock("sign-in", "phone", phone, kHouse,
                 Concat(R"(, "name": ")", name, R"(", "new": true, "provider": "Google", "proof": ")", proof, "\""));
  };
  const Json::Node account = Json::Parse(makeAccount("Hazel").substr(4));
  const std::string player = Concat(R"({"owner": {"Device": "phone", "Goolge": [")", account["id"].Text(), "\"]}}");
  EXPECT_THAT(Ask("players/new", player, With(account["pass"].Text())), StartsWith("200 "));
  EXPECT_THAT(knock("pass", "second", secretOf("second")), StartsWith("200 "));

  const std::string third = secretOf("third");
  EXPECT_THAT(knock("pass", "third", third), StartsWith("429 {\"minutes\":"));
  EXPECT_THAT(makeAccount("Mallory"), StartsWith("429 "));
  EXPECT_THAT(knock("pass", "phone", phone), StartsWith("200 "));
  EXPECT_THAT(knock("pass", "third", third, kOtherHouse), StartsWith("200 "));
}

}  // namespace
