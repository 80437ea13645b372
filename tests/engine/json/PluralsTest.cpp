#include "engine/json/Plurals.h"

#include <gmock/gmock.h>

#include "engine/json/Format.h"

namespace {

std::string Chosen(std::string_view text, const FormatValue& value, PluralRule rule) {
  const FormatValue values[] = {"x", value};
  return Plurals::Choose(text, values, rule);
}

TEST(Plurals, EachRuleTakesTheFormOfItsNumber) {
  const struct {
    PluralRule rule;
    const char* text;
    std::vector<std::pair<double, const char*>> forms;
  } cases[] = {
      {PluralRule::One, "{1|move|moves}", {{0, "moves"}, {1, "move"}, {-1, "move"}, {1.5, "moves"}, {21, "moves"}}},
      {PluralRule::ZeroOrOne,
       "{1|coup|coups}",
       {{0, "coup"}, {1, "coup"}, {1.5, "coup"}, {2, "coups"}, {100, "coups"}}},
      {PluralRule::Slavic,
       "{1|ход|хода|ходов}",
       {{0, "ходов"},
        {1, "ход"},
        {2, "хода"},
        {4, "хода"},
        {5, "ходов"},
        {11, "ходов"},
        {12, "ходов"},
        {14, "ходов"},
        {21, "ход"},
        {22, "хода"},
        {111, "ходов"},
        {1001, "ход"},
        {1.5, "хода"}}},
      {PluralRule::None, "{1|手}", {{0, "手"}, {1, "手"}, {2, "手"}}}};
  for (const auto& [rule, text, forms] : cases) {
    for (const auto& [number, form] : forms) EXPECT_EQ(Chosen(text, number, rule), form) << number;
  }
}

TEST(Plurals, ANumberMayBeWrittenOutAndAnyOtherTextTakesTheLastForm) {
  for (const char* const text : {"1", " 1 ", "+1", "<b>1</b>", "1.0", "001"})
    EXPECT_EQ(Chosen("{1|one|more}", text, PluralRule::One), "one") << text;
  for (const char* const text : {"1,001", "1.021", "1 000 001", "1\u202f001"})
    EXPECT_EQ(Chosen("{1|а|б|в}", text, PluralRule::Slavic), "а") << text;
  for (const char* const text : {"", "Olivia", "1x", ",", "1,001,"})
    EXPECT_EQ(Chosen("{1|one|more}", text, PluralRule::One), "more") << text;
}

TEST(Plurals, LeaveTheOtherPlaceholdersAlone) {
  EXPECT_EQ(Chosen("{0} {1:00} {[Name]} {2|a|b} {1|a|b}{1|!|} {", 1, PluralRule::One),
            "{0} {1:00} {[Name]} {2|a|b} a! {");
  EXPECT_EQ(Chosen("{1|a}", 7, PluralRule::Slavic), "a");
}

}  // namespace
