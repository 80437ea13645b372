#include <gmock/gmock.h>
#include "engine/files/ContentFiles.h"
#include "engine/ui/Terms.h"
#include "game/core/time/TimeUnits.h"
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

// Their names come from a library, whose English ones must be those of the records.
TEST(TermStore, KnowsTheCountriesOfThePlayers) {
  Play({.language = "de"}, [](Game& game) {
    game.Step();
    EXPECT_EQ(Terms::Get("South Korea"), "Südkorea");
    for (const Json::Node& record : ContentFiles::ReadJson("community/village.json")) {
      EXPECT_TRUE(Terms::Has(record["Country"].Text())) << record["Country"].Text();
    }
  });
}

TEST(TermStore, AlsoReadsWhatWasDownloadedForAnOlderProgram) {
  TermStore german("de");
  german.Add(Json::Parse(R"({ "a": { "en": "A", "de": "Ah" }, "b": { "es": "Be" }, "c": "Ce", "a": "no" })"));
  EXPECT_EQ(*german.Find("a") + *german.Find("c"), "AhCe");
  EXPECT_FALSE(german.Find("b"));
  TermStore english("en");
  english.Add(Json::Parse(R"({ "a": { "en": "A", "de": "Ah" }, "Same": { "de": "Gleich" }, "Level {0}": {} })"));
  EXPECT_EQ(*english.Find("a") + *english.Find("Same"), "ASame");
  EXPECT_THAT(
      english.UnknownTermsIn(Json::Parse(R"({ "a": ["@Same", "@@home", { "text": "@Nobody" }, "@Level {0}"] })")),
      ElementsAre(HasSubstr("@Nobody"), HasSubstr("has places")));
}

TEST(TimeUnits, FollowTheLanguage) {
  for (const auto& [language, expected] : {std::pair{"en", "2d 5h, 5h 45m, +2,000"},
                                           {"de", "2\u00a0T 5\u00a0h, 5\u00a0h 45\u00a0min, +2.000"},
                                           {"ja", "2日5時間, 5時間45分, +2,000"}}) {
    Play({.language = language}, [expected](Game& game) {
      game.Step();
      EXPECT_EQ(Concat(TimeUnits::Exact({2, 5, 7, 0}), ", ", TimeUnits::Minutes(345), ", ", Terms::Get("+{0}", {2000})),
                expected);
    });
  }
}

TEST(TimeUnits, LabelsShowOneUnitAndAClockInTheLastTenMinutes) {
  const struct {
    TimeSpan time;
    const char* left;
    const char* countdown;
    const char* exact;
    const char* ago;
  } cases[] = {{{3, 5, 0, 0}, "3d", "3d", "3d 5h", "3 days ago"},
               {{2, 0, 0, 0}, "2d", "2d", "2d 0h", "2 days ago"},
               {{1, 5, 7, 0}, "29h", "29h 7m", "1d 5h", "1 day ago"},
               {{11, 20, 0}, "11h", "11h 20m", "11h 20m", "11 hours ago"},
               {{0, 29, 59}, "29m", "29:59", "29m 59s", "29 min ago"},
               {{0, 9, 41}, "9:41", "9:41", "9m 41s", "9 min ago"},
               {{0, 0, 5}, "0:05", "0:05", "5s", "just now"},
               {{0, 0, -5}, "0:00", "0:00", "0s", "just now"}};
  Play({.language = "en"}, [&](Game& game) {
    game.Step();
    for (const auto& row : cases) {
      EXPECT_EQ(TimeUnits::Left(row.time), row.left);
      EXPECT_EQ(TimeUnits::Countdown(row.time), row.countdown);
      EXPECT_EQ(TimeUnits::Exact(row.time), row.exact);
      EXPECT_EQ(TimeUnits::Ago(row.time), row.ago);
    }
  });
}
