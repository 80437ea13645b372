#include <gmock/gmock.h>

#include "engine/app/Setup.h"
#include "engine/files/TempFolder.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/GameObject.h"
#include "game/shell/localisation/Translation.h"
#include "tests/driver/Play.h"
#include "tools/importer/MultiLangScriptableFiller.h"
#include "tools/importer/SheetImport.h"
#include "tools/importer/SheetImporters.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

enum class SheetShade { Light = 1, Dark = 2 };
ENUM_NAMES(SheetShade, Light, Dark);

struct TrialRow {
  static void Columns(auto& type) {
    type.Field("count", &TrialRow::count)
        .Field("Parts", &TrialRow::parts)
        .Field("on", &TrialRow::on)
        .Field("shade", &TrialRow::shade);
  }
  static void Describe(Description<TrialRow>& type) { Columns(type); }

  int count = -1;
  std::vector<int> parts;
  bool on = false;
  SheetShade shade = SheetShade::Light;
};

// The authors' text files, to be spoilt.
class ContentCopy {
 public:
  ContentCopy() {
    for (const char* const part : {"story", "levels", "terms", "episodes"}) {
      std::filesystem::copy(Setup::ProjectFolder() / "content" / part, folder.Path() / part);
    }
  }
  std::vector<std::string> Import(const char* kind, const char* csv) const {
    return SheetImport::Run(kind, csv, folder.Path());
  }
  std::string Read(const char* file) const { return ReadWholeFile(folder.Path() / file).value(); }

 private:
  TempFolder folder;
};

TEST(Sheets, AreSplitByTheirOwnRulesForQuotes) {
  const std::pair<const char*, const char*> cases[] = {{"a,b\r\nc,d\n\n", "a|b/c|d/"},
                                                       {",a,,b,", "|a||b/"},
                                                       {R"("a,""b\"",c)", "a,\"b\"|c/"},
                                                       {"\"a\\nb\\t\"\nc", "a\nb\\t/c/"},
                                                       {R"("ab"cd,"open)", "ab|cd|open/"}};
  for (const auto& [text, expected] : cases) {
    std::string seen;
    for (const SheetRow& row : CSVParser::ParseCSV(text)) seen += Strings::Join(row.cells, "|") + "/";
    EXPECT_EQ(seen, expected);
  }
}

TEST(Sheets, FillTypedRows) {
  const auto rows = CSVParser::Deserialize<TrialRow>("Co unt,Parts,ON,shade\n7.5,\"1,2\",TRUE,Dark\n6.5\n,3");
  ASSERT_EQ(rows.size(), 3u);
  EXPECT_THAT((std::vector{rows[0].count, rows[1].count, rows[2].count}), ElementsAre(8, 6, -1));
  EXPECT_THAT(rows[0].parts, ElementsAre(1, 2));
  EXPECT_TRUE(rows[0].on && rows[0].shade == SheetShade::Dark);
  EXPECT_EQ(CSVParser::DeserializeIdValue<TrialRow>("name,value\ncount  ,4").count, 4);
  for (const char* const wrong : {"", "Co unt,count", "count\nx", "shade\ndark"}) {
    EXPECT_THROW(CSVParser::Deserialize<TrialRow>(wrong), SheetError) << wrong;
  }
  EXPECT_EQ(MainTaskParser().GetModelType().columns.size(), 72u);
}

TEST(Sheets, GoIntoTheAuthorsFiles) {
  const struct {
    const char *kind, *csv, *file, *expected;
  } cases[] = {{"levels", "Level,Moves\n1,33", "levels/001-010.txt", "level 1 First sweets\nmoves 33\n"},
               {"characters", "CharactersName,Age,Role\nOlivia,27,", "story/cast.md", "age: 27\nrole: Restorer"},
               {"tasks", "TaskNumber,Star,Image\n15,3,x", "story/episode-2.md", "title: Cool Theo down\nprice: 3"},
               {"dialogues", "DialogID,Suborder,Expression\ntheo-comfort/after,4,happy", "story/episode-2.md",
                "Lucas (happy): Half."},
               {"makeovers", "TaskNumber,TaskColor,TaskColor_1,TaskColor_2\n19,#111111,#222222,#333333",
                "episodes/episode-2.json", R"("colours": ["#111111", "#222222", "#333333"])"},
               {"animations", "SpineAnimationName,QuestDescription\ntheo-comfort,Fan Theo", "story/episode-2.md",
                "id: 15\ntitle: Fan Theo"},
               {"terms-es", "Key,Value\nLog_Out,\"A \"\"b\"\"\"", "terms/account.json", R"("es": "A \"b\"", "ru")"}};
  const ContentCopy content;
  for (const auto& [kind, csv, file, expected] : cases) {
    EXPECT_EQ(content.Import(kind, csv).size(), 1u) << kind;
    EXPECT_THAT(content.Read(file), HasSubstr(expected));
  }
}

TEST(Sheets, AWrongHeaderOrCellIsNamedWithItsLineAndNothingIsWritten) {
  const struct {
    const char *kind, *csv, *fault;
  } cases[] = {{"levels", "Level,Mooves\n1,33", "line 1: unknown header \"Mooves\"; did you mean \"Moves\"?"},
               {"levels", "Level,Moves\n1,33\n\n2,many", "line 4: Moves is \"many\""},
               {"levels", "Level,Moves\r\n1,33\r\n777,3", "line 3: there is no level \"777\""},
               {"animations", "SpineAnimationName,IsChangeMainSpineInStart\ntheo-wash,yes", "line 2: IsChange"},
               {"animations", "spineSlotDetails\n1", "line 2: spineSlotDetails"},
               {"terms-de", "Key,Value\nNo such term,x", "line 2: there is no term"}};
  const ContentCopy content;
  const std::string before = content.Read("levels/001-010.txt");
  for (const auto& each : cases) {
    EXPECT_THAT([&] { content.Import(each.kind, each.csv); },
                testing::ThrowsMessage<SheetError>(HasSubstr(each.fault)));
  }
  EXPECT_EQ(content.Read("levels/001-010.txt"), before);
}

TEST(TranslatorsTable, FindsItsKeysByTheEnglishText) {
  Play({}, [](Game&) {
    MultiLangScriptableFiller filler;
    filler.translations = {std::make_shared<Translation>(), std::make_shared<Translation>()};
    for (const auto& [key, text] : {std::pair{"a", "Play "}, {"b", "Play"}, {"c", "\"Hi\""}, {"d", "stop"}}) {
      KeyValueStr_Str& pair = filler.translations[0]->KeyValueList.emplace_back();
      pair.Key = key;
      pair.Value = text;
    }
    filler._langJsonFile = R"({"Dict": {"key": ["Play", "undefinedHi", "Stop"], "array": [
        {"string1": ["", "Los"]}, {"string1": ["", "Hallo"]}, {"string1": ["", "Halt"]}]}})";
    const auto german = [&] {
      std::string pairs;
      for (const KeyValueStr_Str& pair : filler.translations[1]->KeyValueList) pairs += pair.Key + pair.Value + " ";
      return pairs;
    };
    filler.LoadText();
    filler.FillScriptables();
    EXPECT_EQ(german(), "aLos bLos cHallo ");
    filler.ClearSO();
    filler.FillData();
    EXPECT_EQ(german(), "aLos ");

    ReadXML_ForML list;
    list.textAsset =
        "<plist><dict><key>Play</key><array><string>Play</string><string>Los</string></array></dict></plist>";
    list.LoadXML();
    EXPECT_EQ(list.LoadFromXmlFromMultiLanguage("key", "Play", 1), "Los");
    EXPECT_EQ(list.LoadFromXmlFromMultiLanguage("key", "Play", 2), "");
  });
}

}  // namespace
