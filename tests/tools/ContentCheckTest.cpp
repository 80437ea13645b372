/*
 * Tests CheckContent on the game's real content and on small broken files. Each test writes its
 * files into the temporary content folder of EngineTest, where they join the game's own, and
 * compares the messages, which name file, line and fault. Tests with an exact list of messages
 * therefore also rely on the game's content being free of faults.
 */
#include "engine/app/ContentCheck.h"

#include <gmock/gmock.h>

#include "engine/objects/Component.h"
#include "engine/ui/Text.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::HasSubstr;

// Gives the test files a component with a reference to check. Its hook fails the test, which
// proves that the check reads components without creating them.
struct MustSleep final : Component {
  static void Describe(Description<MustSleep>& type) { type.Field("label", &MustSleep::label); }
  void OnCreated() override { ADD_FAILURE() << "the check has run a hook"; }
  Ref<Text> label;
};
REGISTER(MustSleep);

using ContentCheck = EngineTest;

TEST_F(ContentCheck, TheGamesContentHasNoFaults) { EXPECT_THAT(CheckContent(PackedBundles()), testing::IsEmpty()); }

TEST_F(ContentCheck, FindsFaultsOfEveryKindWithoutRunningHooks) {
  WriteContent("templates/odd.json", R"({ "components": { "MustSleep": {} }, "sprite": "no/such/picture" })");
  // MustSleep describes a label but nothing called Wake, so the press must be reported.
  WriteContent("scenes/odd.json", R"({ "installers": ["Nobody"], "children": [ { "press": "MustSleep.Wake" } ] })");
  WriteContent("levels/odd.json", "{");
  // A superset is enough here, because one broken file may cause further messages.
  EXPECT_THAT(CheckContent(), testing::IsSupersetOf({HasSubstr("templates/odd.json:1: sprite: no such"),
                                                     HasSubstr("scenes/odd.json:1: installers: no such"),
                                                     HasSubstr("scenes/odd.json:1: press: MustSleep has no"),
                                                     HasSubstr("levels/odd.json:1: ")}));
}

TEST_F(ContentCheck, AMissingCommaIsToldWithoutAllThatFollowsFromIt) {
  WriteContent("templates/part.json", R"({ "name": "sign" "text": "Open" })");
  // This template is sound, but its label points to a child from the broken part. The exact list
  // below shows that this brings no second message.
  WriteContent("templates/whole.json", R"({ "components": { "MustSleep": { "label": "#sign" } },
    "children": [ { "name": "sign", "from": "part" } ] })");
  const auto inPart = HasSubstr("templates/part.json:1: Missing a comma");
  EXPECT_THAT(CheckContent(), testing::ElementsAre(inPart));
  WriteContent("terms/startup.json", "\xef\xbb\xbf{ \"Play\": \"Play\"\n\"Tip\": \"Tip\" }");
  // Uses a term from the file that can't be read. It must not be reported as unknown.
  WriteContent("templates/odd.json", R"({ "text": "@Play" })");
  EXPECT_THAT(CheckContent(),
              testing::UnorderedElementsAre(inPart, HasSubstr("terms/startup.json:2: Missing a comma")));
}

// The game looks up such names only when it needs them. So without this check, a misspelt one could stay unnoticed for
// long.
TEST_F(ContentCheck, FindsNamesThatStandInMereTexts) {
  WriteContent("settings/odd.json", R"({ "picture": "shop/coin-1" })");
  WriteContent("collections/odd.json", R"({ "term": "hunt.propellor" })");
  // The field holds only the popup's own name, but the message gives the template path that it
  // leads to, with Popups/ in front.
  WriteContent("templates/odd.json", R"({ "components": { "PopupButton": { "popup": "LivesPopop" } } })");
  EXPECT_THAT(CheckContent(),
              testing::IsSupersetOf({HasSubstr("settings/odd.json:1: there is no \"shop/coin-1\"; did you mean"),
                                     HasSubstr("collections/odd.json:1: \"hunt.propellor\" is in no file"),
                                     HasSubstr("templates/odd.json:1: there is no \"Popups/LivesPopop\"; did you")}));
}

TEST_F(ContentCheck, FindsAWindowThatShowsAnotherPrizeThanItPays) {
  WriteContent("templates/Popups/odd.json", R"({ "components": { "FreeCoinFromNotification": {
    "reawrds": [ { "itemType": "Coin", "amount": 60 } ] } }, "children": [
    { "from": "slot/reward", "amount": "60" }, { "from": "slot/reward", "amount": "+50" } ] })");
  EXPECT_THAT(CheckContent(), testing::ElementsAre(HasSubstr("odd.json:3: shows 50, which is the amount of no")));
}

TEST_F(ContentCheck, FindsPrizesThatNobodyCouldGet) {
  // Tries the limit from both sides: 100 minutes pass and 101 are reported. The 900 for
  // Unlimited_Life pass too, because the limit is for boosters.
  WriteContent("collections/odd.json", R"({ "prizes": [ { "itemType": "Unlimited_Life", "amount": 900 },
    { "itemType": "Unlimited_Propeller", "amount": 100 },
    { "itemType": "Unlimited_Propeller", "amount": 101 } ] })");
  EXPECT_THAT(CheckContent(), testing::ElementsAre(HasSubstr("odd.json:3: timed boosters last 100 minutes at most")));
}

}  // namespace
