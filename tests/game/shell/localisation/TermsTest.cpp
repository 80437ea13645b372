#include <gmock/gmock.h>
#include "engine/files/ContentFiles.h"
#include "engine/ui/Terms.h"
#include "game/core/time/DurationText.h"
#include "game/shell/localisation/MyLocalizationManager.h"
#include "game/shell/localisation/TermStore.h"
#include "tests/driver/Play.h"

using testing::ElementsAre;
using testing::HasSubstr;

TEST(TermStore, EveryLabelHasItsTerm) {
  Play({}, [](Game&) {
    const TermStore& store = TermStore::Get();
    for (const char* const folder : {"templates", "scenes", "collections"}) {
      for (const std::string& file : ContentFiles::List(folder, ".json")) {
        EXPECT_EQ(Strings::Join(store.UnknownTermsIn(ContentFiles::ReadJson(file)), "\n"), "");
      }
    }
  });
}

// A library translates the names of countries. It must know the English names that are stored in the players' records.
TEST(TermStore, KnowsTheCountriesOfThePlayers) {
  Play({.language = "de"}, [](Game& game) {
    game.Step();
    EXPECT_EQ(Terms::Get("South Korea"), "Südkorea");
    for (const Json::Node& record : ContentFiles::ReadJson("community/village.json")) {
      EXPECT_TRUE(Terms::Has(record["Country"].Text())) << record["Country"].Text();
    }
  });
}

TEST(TermStore, NamesTheTermsThatItLacks) {
  TermStore terms;
  terms.Add(Json::Parse(R"({ "a": "A", "Same": "Same", "Level {0}": "Level {0}", "a": "no" })"));
  EXPECT_EQ(*terms.Find("a"), "A");
  EXPECT_THAT(terms.UnknownTermsIn(Json::Parse(R"({ "a": ["@Same", "@@home", { "text": "@Nobody" }, "@Level {0}"] })")),
              ElementsAre(HasSubstr("@Nobody"), HasSubstr("has places")));
}

TEST(TimeUnits, FollowTheLanguage) {
  for (const auto& [language, expected] : {std::pair{"en", "02d 05h, 5h 45m ago, +2,000"},
                                           {"de", "02T 05h, vor 5\u00a0h 45\u00a0min, +2.000"},
                                           {"ja", "02日05時間, 5時間45分前, +2,000"}}) {
    Play({.language = language}, [expected](Game& game) {
      game.Step();
      EXPECT_EQ(Concat(DurationText::Left({2, 5, 7, 0}), ", ", DurationText::Ago({5, 45, 0}), ", ",
                       Terms::Get("+{0}", {2000})),
                expected);
    });
  }
}

TEST(TimeUnits, WriteTheirTwoLargestUnits) {
  const struct {
    TimeSpan time;
    const char* left;
    const char* plain;
    const char* apart;
    const char* clock;
    const char* ago;
  } cases[] = {{{2, 3, 5, 9}, "02d 03h", "2d 3h", "02 d 03h", "02:03:05:09", "2d 3h ago"},
               {{1, 0, 0, 0}, "01d 00h", "1d 0h", "01 d 00h", "01:00:00:00", "1d 0h ago"},
               {{3, 59, 59}, "03h 59m", "3h 59m", "03 h 59m", "03:59:59", "3h 59m ago"},
               {{1, 0, 0}, "01h 00m", "1h 0m", "01 h 00m", "01:00:00", "1h 0m ago"},
               {{0, 48, 3}, "48m 03s", "48m 3s", "48 m 03s", "00:48:03", "48m 3s ago"},
               {{0, 0, 59}, "00m 59s", "0m 59s", "00 m 59s", "00:00:59", "60s ago"},
               {{0, -3, -20}, "00m 00s", "0m 0s", "00 m 00s", "00:00:00", "21s ago"}};
  Play({.language = "en"}, [&](Game& game) {
    game.Step();
    for (const auto& row : cases) {
      EXPECT_EQ(DurationText::Left(row.time), row.left);
      EXPECT_EQ(DurationText::Plain(row.time), row.plain);
      EXPECT_EQ(DurationText::Apart(row.time), row.apart);
      EXPECT_EQ(DurationText::Clock(row.time), row.clock);
      EXPECT_EQ(DurationText::Ago(row.time), row.ago);
    }
  });
}
