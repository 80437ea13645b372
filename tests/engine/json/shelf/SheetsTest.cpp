#include <gmock/gmock.h>

#include "engine/json/Xml.h"
#include "engine/json/shelf/Csv.h"

namespace {

TEST(Csv, ReadsQuotesAndWritesThemBack) {
  const std::vector<Csv::Row> rows = {{"a", "b;c", ""}, {"say \"hi\"", "two\nlines"}, {""}, {"", ""}};
  EXPECT_EQ(Csv::Parse("\xef\xbb\xbf"
                       "a;\"b;c\";\r\n\r\n\"say \"\"hi\"\"\";\"two\nlines\"\n\"\"\n;",
                       ';'),
            rows);
  EXPECT_EQ(Csv::Parse(Csv::Write(rows)), rows);
  EXPECT_EQ(Csv::Parse("\"never,closed"), std::vector<Csv::Row>(1, {"never,closed"}));
}

TEST(Csv, NamesCellsByTheFirstRow) {
  EXPECT_EQ(Csv::ParseRecords("level, moves\n1,20,extra\n2,\n").ToText(),
            R"([{"level":"1","moves":"20"},{"level":"2"}])");
}

TEST(Xml, KeepsChildrenInOrder) {
  const auto top = Xml::Parse(R"(<?xml version="1.0"?><dict id="7"><key>a &amp; b</key><!-- no -->
                                 <string><![CDATA[<b>]]></string><key> </key></dict>)");
  ASSERT_TRUE(top);
  EXPECT_EQ(top->Attribute("id"), "7");
  ASSERT_EQ(top->children.size(), 3);
  EXPECT_EQ(top->Child("string"), &top->children[1]);
  EXPECT_EQ(top->AllText(), "a & b<b> ");
}

TEST(Xml, BrokenAndHostileTextsGiveNone) {
  EXPECT_FALSE(Xml::Parse(""));
  EXPECT_FALSE(Xml::Parse("<a>\n<b></a>"));
  EXPECT_THAT(Json::Error(), testing::StartsWith("line 2: "));
  std::string deep;
  for (int i = 0; i < 1000; ++i) deep = "<a>" + deep + "</a>";
  EXPECT_FALSE(Xml::Parse(deep));
}

}  // namespace
