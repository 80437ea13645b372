#include "engine/json/Format.h"

#include <gtest/gtest.h>

#include <utility>

namespace {

TEST(Format, WritesNumbersInEveryForm) {
  const std::tuple<const char*, FormatValue, const char*> cases[] = {
      {"{0}", 100000.0f, "100000"},
      {"{0}", 0.1f, "0.1"},
      {"{0:00}", 5, "05"},
      {"{0:00}", 123, "123"},
      {"{0:D2}", -5, "-05"},
      {"{0:n0}", 1234567, "1,234,567"},
      {"{0:n0}", 999.5, "1,000"},
      {"{0:N}", INT64_MIN, "-9,223,372,036,854,775,808.00"},
      {"{0:0}", 0.5, "0"},
      {"{0:0}", 1.5, "2"},
      {"{0:0}", 2.5, "2"},
      {"{0:0}", 2.51, "3"},
      {"{0:0.00}", 0.125f, "0.12"},
      {"{0:0.00}", 2.675, "2.68"},
      {"{0:F1}", -0.04, "0.0"},
      {"{0:0.##}", 1.5, "1.5"},
      {"{0:0.##}", 2, "2"},
      {"{0:#,0}", 1200, "1,200"},
      {"{0:0%}", 0.256, "26%"},
      {"{0:P1}", 1, "100.0%"},
      {"{0:x0.0}", 2, "x2.0"},
      {"{0:X4}", 255, "00FF"},
      {"{0,4}|{0,-3}|", "é", "   é|é  |"},
      {"{0:00}", "text", "text"},
      {"{0}", true, "True"},
  };
  for (const auto& [pattern, value, expected] : cases) EXPECT_EQ(Format(pattern, value), expected) << pattern;
}

TEST(Format, LeavesWhatItCannotFill) {
  EXPECT_EQ(Format("{1} {0} {2} {name} {-1} {{0}} {{{0}}} {0,99999} {", "a", "{0}"),
            "{0} a {2} {name} {-1} {0} {a} {0,99999} {");
}

TEST(Format, TakesTheSignsOfARegion) {
  const FormatValue values[] = {1234.5};
  EXPECT_EQ(FormatList("{0:n2} {0}", values, {".", ","}), "1.234,50 1234,5");
}

}  // namespace
