#include "engine/json/Json.h"

#include <gmock/gmock.h>

#include "engine/json/Bounded.h"
#include "engine/objects/Ordered.h"

namespace {

using testing::StartsWith;

NAMED_ENUM(Prize, Coin, Star = 5);

struct Gift {
  static void Describe(Description<Gift>& type) { type.Field("kind", &Gift::kind).Field("amount", &Gift::amount); }

  Prize kind = Prize::Coin;
  int amount = 1;
};

struct Ledger : Gift {
  static void Describe(Description<Ledger>& type) {
    type.Base<Gift>()
        .Field("ticks", &Ledger::ticks)
        .Field("share", &Ledger::share)
        .Field("gifts", &Ledger::gifts)
        .Field("seen", &Ledger::seen)
        .Field("totals", &Ledger::totals)
        .Field("byLevel", &Ledger::byLevel)
        .Field("best", &Ledger::best)
        .Field("extra", &Ledger::extra);
  }

  int64_t ticks = 0;
  float share = 2;
  std::vector<Gift> gifts{Gift()};
  std::vector<bool> seen;
  OrderedMap<Prize, int> totals;
  std::map<int, std::string> byLevel;
  std::optional<Gift> best;
  Json::Raw extra;
};

TEST(Json, ARecordComesBackAsItWasWritten) {
  const std::string text =
      R"({"kind":5,"amount":-3,"ticks":638712864000000001,"share":0.1,"gifts":[],"seen":[true,false],)"
      R"("totals":{"Star":2,"Coin":1},"byLevel":{"7":"\"é\"\n\u0001"},"best":{"kind":0,"amount":9},)"
      R"("extra":{"z":[1,2.0,null],"a":1e+20}})";
  const std::optional<Ledger> ledger = Json::Read<Ledger>(text);
  ASSERT_TRUE(ledger) << Json::Error();
  EXPECT_EQ(Json::Write(*ledger), text);
  EXPECT_EQ(Json::Write(*Json::Read<Ledger>(Json::Write(*ledger, Json::Indented))), text);
}

TEST(Json, MissingAndNullMembersKeepTheirDefaultsAndUnknownOnesAreIgnored) {
  const auto ledger = Json::Read<Ledger>(R"({ "gifts": null, "later": {}, "kind": "star", "ticks": "12" } // saved)");
  ASSERT_TRUE(ledger);
  EXPECT_EQ(Json::Write(*ledger), R"({"kind":5,"amount":1,"ticks":12,"share":2.0,"gifts":[{"kind":0,"amount":1}],)"
                                  R"("seen":[],"totals":{},"byLevel":{},"best":null,"extra":null})");
}

TEST(Json, WhatIsBrokenGivesNoneAndSaysWhere) {
  const std::pair<std::string, const char*> cases[] = {
      {"", "line 1: "},
      {"null", "line 1: there is no value"},
      {"[{},\n{]", "line 2: "},
      {"[] []", "line 1: "},
      {"{}", "line 1: expected a list"},
      {"[{\n\"amount\": 3000000000\n}]", "line 2: amount: expected a number from"},
      {R"([{ "amount": 1.5 }])", "line 1: amount: expected a whole number"},
      {R"([{ "kind": "Stat" }])", "line 1: kind: no such value \"Stat\"; did you mean \"Star\"?"},
      {std::string(100000, '['), "line 1: nested too deeply"},
  };
  for (const auto& [text, error] : cases) {
    EXPECT_FALSE(Json::Read<std::vector<Gift>>(text)) << error;
    EXPECT_THAT(Json::Error(), StartsWith(error));
  }
}

TEST(Json, ParseWithinEnforcesSizeAndDepthLimits) {
  const std::pair<std::string, const char*> cases[] = {
      {R"({"a": ["/*", "//"], "b": [{}, null]})", ""},
      {R"({"a": [1, 2], "b": [{}, null, []]})", "line 1: too many values"},
      {R"({"a": [[{}]]})", "line 1: nested too deeply"},
      {"{/*\"*/}", "line 1: "},
      {"{} // \"", "line 1: "},
  };
  for (const auto& [text, error] : cases) {
    EXPECT_EQ(Json::ParseWithin({.mostValues = 7, .deepest = 3}, text).IsObject(), *error == 0) << text;
    EXPECT_THAT(Json::Error(), StartsWith(error)) << text;
  }
}

TEST(Json, NumbersUseTheShortestTextThatReadsBack) {
  const std::vector<float> numbers = {0, 100000, 1.0f / 3, -1e-7f, INFINITY};
  const std::string text = Json::Write(numbers);
  EXPECT_EQ(text, R"([0.0,100000.0,0.33333334,-1e-07,"Infinity"])");
  EXPECT_EQ(Json::Read<std::vector<float>>(text), numbers);
}

TEST(Json, LookUpsChainThroughWhatIsMissing) {
  const Json::Node node = Json::Parse(R"({ "data": [ { "name": "a", "name": "b", "level": "12" } ] })");
  EXPECT_EQ(node["data"][0].Text("name", "default"), "b");
  EXPECT_EQ(node["data"][0].Int("level", 0), 12);
  EXPECT_EQ(node["data"][3]["deep"].Text("name", "default"), "default");
}

TEST(Json, ANodeMayBeGivenOneOfItsOwnMembers) {
  Json::Node node = Json::Parse(R"({ "data": { "list": ["a long text that lives on the heap", 2] } })");
  node = node["data"];
  node = std::move(*node.Find("list"));
  EXPECT_EQ(node.ToText(), R"(["a long text that lives on the heap",2])");
}

}  // namespace
