#include "game/shell/localisation/TextSearch.h"

#include "engine/ui/Terms.h"
#include "tests/driver/Play.h"

namespace {

TEST(TextSearch, FindsANameAsAReaderOfThePlayersLanguageWould) {
  const struct {
    const char* language;
    const char* name;
    const char* typed;
    bool isFound = true;
  } cases[] = {{"en", "İrem", "irem"},
               {"en", "İrem", "IREM"},
               {"tr", "İrem", "irem"},
               {"tr", "Isparta", "isparta", false},
               {"tr", "Isparta", "ısparta"},
               {"de", "Straßenkatze", "STRASSE"},
               {"de", "STRASSENKATZE", "straße"},
               {"de", "Straßenkatze", "stras"},
               {"en", "Straßenkatze", "strass"},
               {"fr", "Zoë et Chloé", "chloe"},
               {"en", "Zoe", "Zoë"},
               {"ru", "Ёлка", "елка"},
               {"ru", "АННА", "анна"},
               {"ja", "ねこ", "ネコ"},
               {"zh", "小明的店", "明"},
               {"ko", "고양이", "양이"},
               {"en", "Team 42", "42"},
               {"en", "Team 42", "team  42", false},
               {"en", "Café 🐱", "🐱"},
               {"en", "Dango", "dong", false},
               {"en", "A. B.", "."},
               {"en", "Zoe", " zoe "}};
  Play({}, [&](Game& game) {
    game.Begin();
    for (const auto& each : cases) {
      Terms::SetLanguage(each.language);
      EXPECT_EQ(IsFoundIn(each.name, each.typed), each.isFound)
          << each.language << ": " << each.typed << " in " << each.name;
    }
  });
}

}  // namespace
