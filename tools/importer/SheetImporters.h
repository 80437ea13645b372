/*
 * Defines the rows of the sheets and the classes that import them, mostly with macros. A list such
 * as LEVEL_FIELDS names the columns once and takes another macro as its argument. SHEET_ROW
 * applies it twice: to declare the fields, and to describe them under their names. SHEET_IMPORTER
 * then joins such a row with BaseCSVParser, which gets the columns from GetModelType and reports
 * the end of the parse through OnDataParseSuccessfull. So a new column needs only a new entry in
 * its list.
 */
#pragma once

#include "game/meta/makeover/episodes/MainTask.h"
#include "tools/importer/BaseCSVParser.h"

// The columns and importers of the seven kinds of sheets. A column's header must be spelled exactly like its field.

#define SHEET_TEXT_FIELD(name) std::string name;
// Makes the header from the field's name, so renaming a field also changes the header that authors
// must write. It works only where `type` and `Row` exist, as in SHEET_COLUMNS.
#define SHEET_COLUMN(name) type.Field(#name, &Row::name);
// Columns is a template, so one list can serve different kinds of descriptions. The colons before
// Description are needed: the row of the characters has a field of that name, which would hide the
// template.
#define SHEET_COLUMNS(Model, FIELDS)                       \
  using Row = Model;                                       \
  static void Columns(auto& type) { FIELDS(SHEET_COLUMN) } \
  static void Describe(::Description<Model>& type) { Columns(type); }
// A type of row in which all fields are texts.
#define SHEET_ROW(Model, FIELDS) \
  struct Model {                 \
    FIELDS(SHEET_TEXT_FIELD)     \
    SHEET_COLUMNS(Model, FIELDS) \
  }

// clang-format off
#define CHARACTER_FIELDS(F) F(CharactersName) F(IsStorycharacter) F(Age) F(Role) F(ZodiacSign) F(Likes) F(Dislikes) \
  F(Motto) F(Description) F(UnlockArea)
// These columns are not all texts, so their struct is written by hand below and uses only
// SHEET_COLUMNS.
#define SPINE_FIELDS(F) F(SpineAnimationName) F(IsChangeMainSpineInStart) F(spineSlotDetails) F(QuestDescription)
#define LEVEL_FIELDS(F) F(Level) F(Moves)
// For example, TaskColor gives TaskColor, TaskColor_1, TaskColor_2, TaskColor_3 and TaskColor_4.
// The first has no number.
#define FIVE_FIELDS(F, name) F(name) F(name##_1) F(name##_2) F(name##_3) F(name##_4)
// Puts P before each name. This happens before FIVE_FIELDS adds its numbers, so SubTask and
// SlotName give SubTaskSlotName_1.
#define SET_UP_FIELDS(F, P) F(P##SpineName) F(P##ChoiceSpineName) F(P##SoundName) F(P##IsChangeSpineBeforeAnimation) \
  FIVE_FIELDS(F, P##SlotName) F(P##SlotRepeater) F(P##ParticleColor) FIVE_FIELDS(F, P##EnableObject) \
  FIVE_FIELDS(F, P##FadeObject) FIVE_FIELDS(F, P##TaskImage) FIVE_FIELDS(F, P##TaskColor) F(P##SpineSlotActionName) \
  F(P##SpineSlotActionStatus) F(P##ChoiceName) F(P##ChoiceImage)
// The first set has an empty prefix and the second one has SubTask, which keeps the field names
// distinct. Each set has 35 columns, so with the two at the start there are 72.
#define MAIN_TASK_FIELDS(F) F(TaskNumber) F(ThumbImage) SET_UP_FIELDS(F, ) SET_UP_FIELDS(F, SubTask)
// TaskImage and `image` are two separate columns.
#define TASK_FIELDS(F) F(TaskNumber) F(QuestDescription) F(TaskImage) F(TaskName) F(Star) F(TaskPercentage) \
  F(Requirement) F(PostSceneId) F(AreaNo) F(Episodeno) F(IsLastQuest) F(image)
#define STORY_FIELDS(F) F(DialogID) F(Suborder) F(DialogText) F(ActiveSpeaker) F(Expression) F(LeftCharacter) \
  F(RightCharacter)
#define TRANSLATION_FIELDS(F) F(UniqueKey) F(Key) F(Value)
// clang-format on

// NOLINTBEGIN(readability-identifier-naming)
SHEET_ROW(CharJSONObjectModel, CHARACTER_FIELDS);
// The numbers stay texts in this row, too. So the import can tell an empty cell from a 0, and can
// quote a wrong cell in its message.
SHEET_ROW(LevelJSONObjectModel, LEVEL_FIELDS);
SHEET_ROW(MainTaskJSONObjectModel, MAIN_TASK_FIELDS);
SHEET_ROW(TaskJSONObjectModel, TASK_FIELDS);
SHEET_ROW(StoryJsonObjectModel, STORY_FIELDS);
SHEET_ROW(UniqueIDMultiLangaugeJSONObjectModel, TRANSLATION_FIELDS);
// NOLINTEND(readability-identifier-naming)

struct CharacterSpineJSONObjectModel {
  // SHEET_ROW would make all fields texts, but this row also needs a number and a list.
  std::string SpineAnimationName;
  int IsChangeMainSpineInStart = 0;
  // No cell can fill this field, so its column must stay empty.
  std::vector<SpineSlotDetails> spineSlotDetails;
  std::string QuestDescription;

  // The macro takes the type of each column from the field itself, so the fields of different
  // types need nothing more.
  SHEET_COLUMNS(CharacterSpineJSONObjectModel, SPINE_FIELDS)
};

// Defines an importer and its data model. Each import creates a new model.
#define SHEET_IMPORTER(Importer, property, DataModel, list, RowModel)                           \
  struct DataModel {                                                                            \
    std::vector<RowModel> list;                                                                 \
  };                                                                                            \
  class Importer final : public BaseCSVParser {                                                 \
   public:                                                                                      \
    SheetRowType GetModelType() const override { return SheetRowType::Of<RowModel>(); }         \
    void OnDataParseSuccessfull() override {                                                    \
      property = std::make_shared<DataModel>(DataModel{csvParseData.GetModelData<RowModel>()}); \
      BaseCSVParser::OnDataParseSuccessfull();                                                  \
    }                                                                                           \
    const std::vector<RowModel>& Rows() const { return property->list; }                        \
                                                                                                \
    std::shared_ptr<DataModel> property;                                                        \
  }

// In this and the following importers, the shared pointer is empty until a parse has succeeded,
// and Rows reads through it. So call Rows only after that. A later import puts a new model into
// the pointer, and a reference from Rows lives only as long as its model.
SHEET_IMPORTER(CharacterDescriptionCSVParser, charJSONODataModel, CharJSONDataModel, charJSONObjectModels,
               CharJSONObjectModel);
// Some importers have the same names for their pointer and list. They don't clash, because each
// importer and each data model is a type of its own.
SHEET_IMPORTER(CharacterSpineDataCsvParser, taskJSONODataModel, CharacterSpineDataJSONDataModel, taskJSONObjectModels,
               CharacterSpineJSONObjectModel);
SHEET_IMPORTER(LevelChangesCSVParse, levelJSONODataModel, LevelJSONDataModel, levelJSONObjectModels,
               LevelJSONObjectModel);
SHEET_IMPORTER(MainTaskParser, taskJSONODataModel, MainTaskJSONDataModel, taskJSONObjectModels,
               MainTaskJSONObjectModel);
SHEET_IMPORTER(TaskDataCSVParser, taskJSONODataModel, TaskJSONDataModel, taskJSONObjectModels, TaskJSONObjectModel);
SHEET_IMPORTER(StoryDataCsvParser, storyJsonDataModel, StoryJsonDataModel, stroyJsonObjectModels, StoryJsonObjectModel);
// The row has no column for the language. It comes from the kind of sheet, such as "terms-de".
SHEET_IMPORTER(UniqueIDMultiLanguageCSVParse, uniqueIDMultiLangaugeJSONODataModel, UniqueIDMultiLangaugeJSONDataModel,
               uniqueIDMultiLangaugeJSONObjectModels, UniqueIDMultiLangaugeJSONObjectModel);

// These two are empty, because there is no sheet for the bots' timers.
class BotTimerCsvParse final : public Component {};
class BotTimerDataSetter final : public Component {};

// A character's make-over tasks.
struct CharacterTasksScriptableSO {
  // These are the game's own objects, not the rows of texts from the sheet of make-overs.
  std::vector<MainTask> AllTask;
};
