#include <gmock/gmock.h>

#include "engine/ui/Button.h"
#include "engine/ui/Terms.h"
#include "game/core/store/MyDB.h"
#include "game/ports/CommunityPort.h"
#include "game/shell/helpers/FullLives.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/faq/FAQReader.h"
#include "tests/game/shell/widgets/Stage.h"

TEST(Help, OneAnswerAtATimeUnfoldsBelowItsQuestion) {
  Play({.open = "FAQPopUp"}, [](Game& game) {
    game.TapText("How do I make special sweets?");
    game.TapText("How do I win a level?");
    EXPECT_TRUE(game.Shows("Swap two neighbouring"));
    EXPECT_FALSE(game.Shows("Four in a line"));
    EXPECT_EQ(game.Find("answer")->Sibling(), 1);
    game.Find("topics")->Child(0)->Get<Button>()->Click();
    EXPECT_TRUE(game.Find("answer"));
    game.TapText("The manor");
    EXPECT_FALSE(game.Find("answer"));
    for (const bool open : {true, false}) {
      game.TapText("What are stars for?");
      EXPECT_EQ(game.Shows("You earn stars"), open);
    }
    game.Tap("close");
    EXPECT_FALSE(game.IsPopupOpen("FAQPopUp"));
  });
}

TEST(Help, EveryQuestionHasItsAnswerAndBothAreTerms) {
  OnStage([](Game&) {
    EXPECT_FALSE(FAQReader("<plist><dict>").Read);
    const FAQReader::Dict topics = FAQReader(*Assets::Load<std::string>("collections/faq")).plist.Dict;
    EXPECT_EQ(topics.Key.size(), topics.Dict2.size());
    for (const FAQReader::Dict& topic : topics.Dict2) {
      EXPECT_EQ(topic.Key.size(), topic.String.size());
      for (const auto& texts : {topics.Key, topic.Key, topic.String}) {
        for (const std::string& text : texts) EXPECT_TRUE(Terms::Has(text.substr(1))) << text;
      }
    }
  });
}

TEST(FullLives, LeadsToTheCommunityFromLevel11) {
  OnStage([](Game& game) {
    struct Community : Tracked, CommunityPort {
      void LeaderBoardCommonClick() override { ++opened; }
      int opened = 0;
    } community;
    CommunityPort::StandIn(&community);
    game.Open("FullLives");
    MyDB::SETDATA(DBKeys::Level, 10);
    game.Tap("community");
    game.UntilShows("Unlocks at level 11");
    EXPECT_EQ(community.opened, 0);
    MyDB::SETDATA(DBKeys::Level, 11);
    game.Tap("community");
    EXPECT_EQ(community.opened, 1);
    EXPECT_FALSE(game.IsPopupOpen("FullLives"));
  });
}
