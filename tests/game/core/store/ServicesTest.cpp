#include <gmock/gmock.h>

#include "engine/device/System.h"
#include "engine/time/Routine.h"
#include "game/core/json/Aes.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InjectedBaseService.h"
#include "game/core/services/KovrinRoutineManager.h"
#include "game/core/shelf/KovrinSkinData.h"
#include "game/core/shelf/KovrinUtilities.h"
#include "game/core/shelf/StaticMethods.h"
#include "game/core/shelf/Url.h"
#include "tests/support/EngineTest.h"

namespace {

struct GatedSample final : InjectedBaseService<GatedSample> {
  bool CanInitialize() override { return isGateOpen; }
  Routine InitializeManager() override {
    SetManagerReady();
    co_return;
  }

  bool isGateOpen = false;
};

using CoreServices = EngineTest;

TEST_F(CoreServices, WaitForActivationEndsOnceTheGateOpens) {
  GatedSample& service = GameObject::Create("Service").Add<GatedSample>();
  GatedSample& doomed = GameObject::Create("Doomed").Add<GatedSample>();
  int calls = 0;
  RunFor(Forever(), service.WaitForActivation({Forever(), [&] { ++calls; }}));
  const Running orphan = RunFor(Forever(), doomed.WaitForActivation({Forever(), [] { ADD_FAILURE(); }}));
  Step(5);
  EXPECT_EQ(calls, 0);
  service.isGateOpen = true;
  doomed.Object().Destroy();
  Step(2);
  EXPECT_EQ(calls, 1);
  EXPECT_FALSE(orphan.IsRunning());
}

TEST_F(CoreServices, TheRoutineManagerExistsOnceAndCallsWhenAConditionStopsHolding) {
  KovrinRoutineManager& routines = *KovrinRoutineManager::Instance();
  EXPECT_EQ(Scenes::FindTagged("Manager")->Name(), "_KovrinRoutineManager");
  const Ref<GameObject> second = &GameObject::Create("Second");
  second->Add<KovrinRoutineManager>();
  EXPECT_FALSE(second);

  std::string heard;
  const auto say = [&](char letter) { return Callback<>(Forever(), [&heard, letter] { heard += letter; }); };
  int rounds = 0;
  routines.waitFor([] { return false; }, say('a'));
  routines.repeatFor([&] { return rounds++ < 3; }, 1, say('r'), say('e'));
  routines.waitFor([&] { return rounds < 2; }, say('b'));
  routines.wait(2.5f, say('w'));
  EXPECT_EQ(heard, "ar");
  Advance(4);
  EXPECT_EQ(heard, "arrbrwe");
}

TEST_F(CoreServices, DiagnosticsAreWrittenInsideTheEditorOnly) {
  Tracked listener;
  std::vector<std::string> lines;
  Log::OnLine.Add(&listener, [&](LogKind, const std::string& line) { lines.push_back(line); });
  DebugClass::DebugErrorMessage("unseen");
  System::SetDevelopmentBuild(true);
  DebugClass::DebugMessageWithColor("ready", "yellow");
  EXPECT_THAT(lines, testing::ElementsAre("<color=yellow>ready</color>"));
}

TEST_F(CoreServices, TheSafeAreaBecomesAnchorsAndNumbersGetTheirZeros) {
  Device::Change({.width = 2400, .unsafe = {80, 0, 0, 0}});
  StaticMethods::CalculateScreenPositionForNotch();
  EXPECT_FLOAT_EQ(StaticMethods::MinAnchor.x, 80.0f / 2400);
  EXPECT_EQ(StaticMethods::MaxAnchor, (Vec2{1, 1}));
  const std::tuple<int, int, const char*> cases[] = {
      {7, 2, "07"}, {7, 1, "0007"}, {123, 2, "123"}, {42, 5, "00042"}, {-7, 3, "-007"}};
  for (const auto& [number, digits, text] : cases) EXPECT_EQ(StaticMethods::GetFormattedDigit(number, digits), text);
}

using JsonHelpers = EngineTest;

TEST_F(JsonHelpers, NothingGivesTheDefaultAndNonsenseGivesNone) {
  EXPECT_EQ(JsonSupport::LoadFromString<int>("null", 7), 7);
  EXPECT_EQ(JsonSupport::LoadFromEncryptedString<int>(""), 0);
  EXPECT_EQ(JsonSupport::LoadFromString<int>("{", 7), std::nullopt);
  EXPECT_EQ(JsonSupport::LoadFromEncryptedString<int>("c29tZQ==", 7), std::nullopt);

  data.Write("good.json", "3");
  data.Write("bad.json", "{");
  EXPECT_EQ(JsonSupport::LoadFromPersistent<int>("good.json", true, 7), 3);
  EXPECT_EQ(JsonSupport::LoadFromPersistent<int>("bad.json", true, 7), 7);
  EXPECT_EQ(JsonSupport::LoadFromResources<int>("no/such/text", 7), 7);
  std::string text;
  EXPECT_TRUE(JsonSupport::Save("new.json", 5, false, &text));
  EXPECT_EQ(text, "5");
  EXPECT_FALSE(JsonSupport::Exists("new.json"));
}

TEST_F(JsonHelpers, TreesOfRecordsLeaveEmptyMembersOutAndTakeEmptyListsForObjects) {
  KovrinSkinData skins;
  skins.unlockInfo["hat"] = {1, 2};
  const JsonObject tree = KovrinUtilities::serialize(skins);
  EXPECT_EQ(Json::toJson(tree), R"({"suli":{"hat":"[1,2]"}})");
  EXPECT_EQ(KovrinUtilities::parse<KovrinSkinData>(tree)->unlockInfo, skins.unlockInfo);

  const char* const withList = R"({"qst":[],"cqst":{"1":5}})";
  EXPECT_TRUE(KovrinUtilities::parseDebug<KovrinQuestsData>(withList));
  EXPECT_EQ(KovrinUtilities::parse<KovrinQuestsData>(withList)->CompletedQuests.size(), 1u);
  EXPECT_TRUE(KovrinUtilities::parse<KovrinQuestsData>("[]"));
  EXPECT_EQ(KovrinUtilities::DeepCopy(skins).unlockInfoWithString, skins.unlockInfoWithString);
}

TEST_F(JsonHelpers, ACipherTextSurvivesTheLossOfItsPlusSigns) {
  const std::string key(32, 'k');
  const std::string vector(16, 'v');
  const std::string plain(600, 'p');
  const std::string cipher = Aes::Encrypt(plain, key, vector).value();
  ASSERT_THAT(cipher, testing::HasSubstr("+"));
  EXPECT_EQ(Aes::Decrypt(Strings::Replace(cipher, "+", " "), key, vector), plain);
  EXPECT_EQ(Aes::Decrypt(cipher, "", vector), std::nullopt);
}

TEST_F(JsonHelpers, MapsMergeAndQueriesGrow) {
  using Map = std::map<std::string, int>;
  const Map base{{"k", 1}}, second{{"k", 2}}, third{{"j", 3}};
  const Map merged = KovrinUtilities::Merge(&base, {&second, nullptr, &third});
  EXPECT_EQ(merged, (Map{{"j", 3}, {"k", 2}}));
  EXPECT_EQ(KovrinUtilities::GetWithDefault(merged, "x", 9), 9);
  EXPECT_EQ(Url::getFullUrl("a", {{"z", "1"}, {"b", "2"}}), "a?z=1&b=2");
}

}  // namespace
