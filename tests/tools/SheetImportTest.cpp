/*
 * Checks that sheets with tuning, texts and story reach the game, and that a faulty sheet changes
 * nothing. The imports work on a ContentCopy: Import and Tune write into its source files, Build
 * turns these into what the game loads, and Play starts a game on the resulting folders. Build
 * therefore has to follow the last Import. Smaller tests cover the CSV reader with its typed rows,
 * and the last one covers the translators' helpers, which run inside a game.
 */
#include <gmock/gmock.h>

#include "engine/files/TempFolder.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/GameObject.h"
#include "engine/run/Setup.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/meta/cutscenes/dialogue/MansionChatManager.h"
#include "game/meta/makeover/episodes/EpisodeAllMainTaskHolder.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/characters/MansionCharacterAboutManager.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/shell/localisation/Translation.h"
#include "tests/driver/Developer.h"
#include "tests/driver/Player.h"
#include "tools/driver/Story.h"
#include "tools/importer/EventTuning.h"
#include "tools/importer/MultiLangScriptableFiller.h"
#include "tools/importer/SheetImport.h"
#include "tools/importer/SheetImporters.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// A cell must spell the name exactly: "Dark" is read, but "dark" is a SheetError.
NAMED_ENUM(SheetShade, Light = 1, Dark = 2);

// A row with one field of each kind under test: number, list, switch and enum. The initial values
// are what remains when a cell is empty or missing, and -1 can't be mistaken for a number that was
// read.
struct TrialRow {
  // Takes any description that has a chained `Field`, so one list of columns can serve other
  // readers besides Describe.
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

// A copy of content/, so that tests can import into it and damage it.
class ContentCopy {
 public:
  ContentCopy() {
    std::filesystem::copy(Setup::ProjectFolder() / "content", Source(), std::filesystem::copy_options::recursive);
  }

  std::vector<std::string> Import(const char* kind, const char* csv) const {
    return SheetImport::Run(kind, csv, Source());
  }
  // Returns the files that were changed, so an empty result means that the folder holds nothing
  // new.
  std::vector<std::string> Tune(const std::filesystem::path& folder) const {
    return EventTuning::TakeFrom(folder, Source());
  }
  // Throws if the file can't be read, so a missing file can't pass for an empty one.
  std::string Read(const char* file) const { return ReadWholeFile(Source() / file).value(); }
  // Builds the copied content, as tools/import-sheet does after an import. Returns the folders for Setup::content.
  std::vector<std::filesystem::path> Build() const {
    const std::string tools = Setup::ProjectFolder() / "tools";
    // The tool comes from the project, but it runs inside the temporary folder. There the relative
    // names `content` and `build` mean the copy.
    const std::string command =
        Concat("cd '", folder.Path().string(), "' && '", tools, "/build-content' --source content --build build");
    EXPECT_EQ(std::system(command.c_str()), 0);
    return {Source(), folder.Path() / "build" / "content"};
  }

 private:
  std::filesystem::path Source() const { return folder.Path() / "content"; }

  // The paths that Build returns lie in here, so this object has to outlive the game that uses
  // them.
  TempFolder folder;
};

TEST(TuningCommand, TakesWhatDiffersIntoTheFilesThatTheGameReads) {
  const ContentCopy content;
  const TempFolder folder;
  Play({}, [&](Game&) {
    EventTuning::WriteTo(folder.Path());
    // What was just written must count as unchanged, although the two sides write values
    // differently: a day is a number here and a name such as "Monday" in the content.
    EXPECT_THAT(content.Tune(folder.Path()), testing::IsEmpty());
    // Replaces the first `from` that follows "CarRace", so that the same key of an earlier event
    // stays as it is. If either text is missing, the search ends at npos and the assertion fails.
    const auto change = [&](const char* file, const std::string& from, const std::string& to) {
      const std::string text = ReadWholeFile(folder.Path() / file).value();
      const size_t at = text.find(from, text.find("CarRace"));
      ASSERT_NE(at, text.npos) << from;
      folder.Write(file, text.substr(0, at) + to + text.substr(at + from.size()));
    };
    const std::string schedules = ReadWholeFile(folder.Path() / "schedules.json").value();
    // A day out of range, an unknown key and an unknown event. The good text is put back after
    // each, so that every fault is tested alone.
    for (const auto& [from, to] : {std::pair("\"WeeklyStartDay\": 0", "\"WeeklyStartDay\": 9"),
                                   {"Priority", "Prioriti"},
                                   {"CarRaceEvent", "CarRacEvent"}}) {
      change("schedules.json", from, to);
      EXPECT_THROW(content.Tune(folder.Path()), std::runtime_error) << to;
      folder.Write("schedules.json", schedules);
    }
    folder.Write("race-prizes.json", R"({ "CarRaceRankDataList": [] })");
    EXPECT_THROW(content.Tune(folder.Path()), std::runtime_error) << "places are missing";
    // Brings back the full list of prizes. With the emptied list still there, the next Tune would
    // throw again.
    EventTuning::WriteTo(folder.Path());
    change("schedules.json", "\"WeeklyStartDay\": 0", "\"WeeklyStartDay\": 1");
    change("race-prizes.json", "\"amount\": 300", "\"amount\": 310");
    EXPECT_THAT(content.Tune(folder.Path()), ElementsAre(HasSubstr("CarRaceEvent.json"), HasSubstr("rules.json")));
    EXPECT_THAT(content.Read("collections/schedules/CarRaceEvent.json"), HasSubstr("\"WeeklyStartDay\": \"Monday\""));
    EXPECT_THAT(content.Read("templates/contests/rules.json"),
                HasSubstr("{ \"itemType\": \"Coin\", \"amount\": 310 }"));
  });
}

TEST(Sheets, AreSplitByTheirOwnRulesForQuotes) {
  // In the expected text "|" divides cells and "/" ends a row. Blank lines give no row, and the
  // empty cell after a last comma is dropped, while other empty cells stay. Inside quotes both ""
  // and \" mean a quote, and \n becomes a line break but \t stays as written. A closing quote ends
  // its cell, so "ab"cd gives two cells. This parser accepts a quote that is still open at the
  // end, whereas the import refuses it.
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
  // Headers match without regard to spaces and case, so "Co unt" fills `count` and "ON" fills
  // `on`.
  const auto rows = CSVParser::Deserialize<TrialRow>("Co unt,Parts,ON,shade\n7.5,\"1,2\",TRUE,Dark\n6.5\n,3");
  ASSERT_EQ(rows.size(), 3u);
  // Halves go to the even neighbour: 7.5 becomes 8, but 6.5 becomes 6. The third row has an empty
  // first cell and keeps -1.
  EXPECT_THAT((std::vector{rows[0].count, rows[1].count, rows[2].count}), ElementsAre(8, 6, -1));
  EXPECT_THAT(rows[0].parts, ElementsAre(1, 2));
  EXPECT_TRUE(rows[0].on && rows[0].shade == SheetShade::Dark);
  // Here the sheet lies on its side: each line has a field's name and its value. Spaces behind the
  // name don't count.
  EXPECT_EQ(CSVParser::DeserializeIdValue<TrialRow>("name,value\ncount  ,4").count, 4);
  // In turn: no header at all, two headers for the same field, a text in place of a number, and an
  // enum name in the wrong case.
  for (const char* const wrong : {"", "Co unt,count", "count\nx", "shade\ndark"}) {
    EXPECT_THROW(CSVParser::Deserialize<TrialRow>(wrong), SheetError) << wrong;
  }
  // Fails as soon as a column is added or lost, so this number has to change together with the
  // columns.
  EXPECT_EQ(MainTaskParser().GetModelType().columns.size(), 72u);
}

// Call this only once the controller exists, and only with the number of a task that it has.
const MainTask& MakeOverOf(int task) {
  return *std::ranges::find(MakeoverEpisodeController::Instance->AllMainTasksHolder->AllMainTasks, task,
                            &MainTask::MainTaskID);
}

TEST(Sheets, AllSevenReachTheRunningGame) {
  const ContentCopy content;
  content.Import("levels", "Level,Moves\n12,33");
  content.Import("characters", "CharactersName,Age,Role,Motto\nOlivia,27,Joiner,");
  // This sheet finds its task by the description. "Warm Maya up" is task 2, which is checked
  // below.
  content.Import("animations", "QuestDescription,SpineAnimationName\nWarm Maya up,cheer");
  content.Import("tasks", "TaskNumber,TaskName,Star,Image\n1,Sweep the parlour,3,x");
  // The suborders 1 and 5 leave a gap, and the first line has no speaker. Both must be accepted.
  content.Import("dialogues",
                 "DialogID,Suborder,DialogText,ActiveSpeaker,Expression\n"
                 "maya-wash/after,1,\"Oh, my face!\",,\nmaya-wash/after,5,Which one?,Lucas,calm");
  content.Import(
      "makeovers",
      "TaskNumber,SoundName,ChoiceSpineName,TaskColor,TaskColor_1,TaskColor_2\n6,Proud,talk,#ff0000,#222222,#333333");
  content.Import("terms-en", "Key,Value\nLog_Out,\"A \"\"b\"\"\"");
  const std::vector<std::filesystem::path> folders = content.Build();

  // Replaces the list of content folders instead of adding to it, so the game can't fall back on
  // the project's own files.
  Play({.data = Player().Level(12), .adjust = [&](::Setup& setup) { setup.content = folders; }}, [](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_EQ(Terms::Get("Log_Out"), "A \"b\"");
    const MansionCharacterAbout& olivia =
        *game.Get<MansionCharacterAboutManager>()->GetCharacterByTemplateName("olivia");
    // The cell for the motto was empty, so the motto from before the import stays. Role and Motto
    // hold keys of terms, not the texts themselves.
    EXPECT_EQ(Concat(olivia.Age, Terms::Get(olivia.Role), Terms::Get(olivia.Motto)), "27JoinerI have half a plan!");

    // The controller isn't certain to exist right after GoHome, and MakeOverOf needs it.
    game.Until("the room is there", [] { return bool(MakeoverEpisodeController::Instance); });
    EXPECT_EQ(MakeOverOf(2).DirectSpinePlayData.SpineAnimationName, "cheer");
    const CharacterChoices& cut = MakeOverOf(6).SpineTaskChoices.SpineChoicesData.at(0);
    EXPECT_EQ(cut.soundData + cut.ChoiceTimeAnimationName, "Proudtalk");
    EXPECT_EQ(cut.MyTaskChoices.at(0).SpineSlotDetails.at(0).SlotColor, (Color{1, 0, 0, 1}));

    Developer::ClearScreen(game);
    Story::OpenList(game);
    EXPECT_TRUE(game.Shows("Sweep the parlour"));
    EXPECT_EQ(game.Get<MyQuestManager>()->questCollection->FindQuestById(1)->Tasks.at(0)->TaskPrice().Value, 3);
    Developer::ClearScreen(game);

    // The sheet's "maya-wash/after" goes by this name in the game.
    game.Get<MansionChatManager>()->StartDialog("maya-wash-after-1");
    std::string spoken;
    // Gathers the texts before each tap, since the tap moves on to the next speech. The loop ends
    // when the button no longer appears.
    for (game.Advance(4); game.Find("nextSpeech"); game.Advance(4)) {
      spoken += Strings::Join(game.Texts(), "|");
      game.Tap("nextSpeech");
    }
    EXPECT_THAT(spoken, testing::AllOf(HasSubstr("Oh, my face!"), HasSubstr("Which one?")));

    GameSteps::EnterLevel(game, 12);
    game.Advance(4);
    EXPECT_EQ(Match3LimitsDataManager::Instance->GetRemainingMoves(), 33);
  });
}

TEST(Sheets, AWrongHeaderOrCellIsNamedWithItsLineAndNothingIsWritten) {
  const struct {
    const char *kind, *csv, *fault;
  } cases[] = {
      {"levels", "Level,Mooves\n1,33", "line 1: unknown header \"Mooves\"; did you mean \"Moves\"?"},
      {"levels", "Level,Moves\n1,33\n\n2,many", "line 4: Moves is \"many\""},
      {"levels", "Level,Moves\r\n1,33\r\n777,3", "line 3: there is no level \"777\""},
      {"levels", "Level,Moves\n1,33\n2,\"1", "line 3: a quote is opened and never closed"},
      {"animations", "SpineAnimationName,IsChangeMainSpineInStart\ntheo-wash,yes", "line 2: IsChange"},
      {"animations", "spineSlotDetails\n1", "line 2: spineSlotDetails"},
      {"tasks", "TaskNumber,Requirement\n4,maya-confort\n5,none", "line 2: unknown earlier task \"maya-confort\""},
      {"tasks", "TaskNumber,TaskPercentage\n4,50", "must add up to 100"},
      {"dialogues", "DialogID,Suborder,ActiveSpeaker\n4/after,1,Lucas\n4/after,2,Luke", "line 3: unknown speaker"},
      {"makeovers", "TaskNumber,SoundName\n6,Woof", "line 2: unknown voice"},
      {"animations", "QuestDescription,SpineAnimationName\nWarm Maya up,dance", "line 2: unknown animation"},
      {"terms-de", "Key,Value\nLevel {0},Stufe", "line 2: \"Stufe\" has other placeholders"},
      {"terms-de", "Key,Value\nNo such term,x", "line 2: there is no term"}};
  // All cases can share one copy, because none of them may write to it.
  const ContentCopy content;
  const auto sources = [&] {
    return content.Read("levels/001-010.txt") + content.Read("story/episode-1.md") +
           content.Read("languages/de/story/episode-1.md");
  };
  const std::string before = sources();
  for (const auto& each : cases) {
    EXPECT_THAT([&] { content.Import(each.kind, each.csv); },
                testing::ThrowsMessage<SheetError>(HasSubstr(each.fault)));
  }
  // Some sheets have a good row before the bad one, such as "1,33", and even that row must not be
  // written. EXPECT_TRUE keeps a failure from printing whole files.
  EXPECT_TRUE(sources() == before);
}

TEST(TranslatorsTable, FindsItsKeysByTheEnglishText) {
  Play({}, [](Game&) {
    MultiLangScriptableFiller filler;
    filler.translations = {std::make_shared<Translation>(), std::make_shared<Translation>()};
    // These texts differ from the list below in small ways: a space at the end, quotes, and a
    // small first letter.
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
    // The space and the quotes are overlooked, and so is the "undefined" before Hi. Case does
    // count, so "stop" finds no "Stop" and `d` is left out.
    EXPECT_EQ(german(), "aLos bLos cHallo ");
    // Empties the German list, so that the next check sees only what FillData adds.
    filler.ClearSO();
    filler.FillData();
    // FillData finds less: `b` gets nothing although its text is the same as that of `a`, and
    // neither does `c` with its quotes.
    EXPECT_EQ(german(), "aLos ");

    ReadXML_ForML list;
    list.textAsset =
        "<plist><dict><key>Play</key><array><string>Play</string><string>Los</string></array></dict></plist>";
    list.LoadXML();
    EXPECT_EQ(list.LoadFromXmlFromMultiLanguage("key", "Play", 1), "Los");
    // The array has the places 0 and 1. A place behind its end gives an empty text and no error.
    EXPECT_EQ(list.LoadFromXmlFromMultiLanguage("key", "Play", 2), "");

    GetTextFromSuspense dump;
    dump.suspense.emplace_back(&GameObject::Create("caption"))->Add<Text>().SetPlain("Meanwhile");
    dump.Gettext();
    // The second call must add to the file and not replace it, so the text is there twice.
    dump.Gettext();
    EXPECT_EQ(UserFiles::Read(GetTextFromSuspense::kFile), "Meanwhile\nMeanwhile\n");
  });
}

}  // namespace
