/*
 * Carries the rows of a sheet into the sections of the authors' files. Run picks the importer for
 * the kind of sheet, and Import parses the text, checks the headers and gives the rows in order to
 * the Take function for their type. A Take finds its section with OneOf and changes it through the
 * ContentSources that all rows of a run share. Wrong cells are reported with Require, and Import
 * adds the row's line to the message. The files are saved only after the last row, so an error in
 * a late row also drops the changes of the earlier ones.
 */
#include "tools/importer/SheetImport.h"

#include <regex>

#include "engine/objects/Log.h"
#include "tools/importer/ContentSources.h"
#include "tools/importer/SheetImporters.h"

namespace {

using Section = ContentSources::Section;

// Throws the type of exception that Import catches and turns into a SheetError with the line of
// the row. The callers build the message before the call, even if the condition holds, so its
// parts must be valid in both cases.
void Require(bool holds, std::string_view otherwise) {
  if (!holds) throw std::invalid_argument(std::string(otherwise));
}

// Throws if the cell isn't a whole number of at least `least`. An empty cell is returned as it is.
std::string Count(std::string_view column, const std::string& cell, int least = 0) {
  if (cell.empty()) return cell;
  const std::optional<int> number = TypedNumber<int>(cell);
  Require(number && *number >= least, Concat(column, " is \"", cell, "\" and must be a whole number from ", least));
  // Writes the number anew instead of returning the cell, because the result is compared as text,
  // for example with the counted lines of a scene.
  return Concat(*number);
}

// Returns a copy of the first section that fits, so with duplicates the later ones stay as they
// are. The callers make their changes through this copy.
Section OneOf(const std::vector<Section>& sections, std::string_view what, auto fits) {
  const auto found = std::ranges::find_if(sections, fits);
  Require(found != sections.end(), Concat("there is no ", what));
  return *found;
}

// The result has both tasks and scenes. TaskNumbered picks by the id, and Named also by the first
// line.
std::vector<Section> Script(ContentSources& sources) { return sources.Sections("story", "episode-", "## "); }

Section TaskNumbered(ContentSources& sources, const std::string& number) {
  return OneOf(Script(sources), Concat("task \"", number, "\""),
               [&](const Section& task) { return task.Has("id: " + number); });
}

// Finds a task by its name ("theo-wash") or its id ("14"), or a scene by its name ("arrival").
Section Named(ContentSources& sources, const std::string& name) {
  return OneOf(Script(sources), Concat("task or scene \"", name, "\""), [&](const Section& part) {
    return part.lines[0] == "## task " + name || part.lines[0] == "## scene " + name || part.Has("id: " + name);
  });
}

void Take(const LevelJSONObjectModel& row, ContentSources& sources) {
  // The space at the end keeps the levels apart: "level 1 " is no beginning of "level 12 ", but
  // "level 1" would be.
  const std::string heading = Concat("level ", Count("Level", row.Level, 1), " ");
  OneOf(sources.Sections("levels", "", "level "), Concat("level \"", row.Level, "\""), [&](const Section& level) {
    return level.lines[0].starts_with(heading);
  }).Set("moves ", Count("Moves", row.Moves, 1));
}

void Take(const CharJSONObjectModel& row, ContentSources& sources) {
  Section card = OneOf(sources.Sections("story", "cast", "## "), Concat("character \"", row.CharactersName, "\""),
                       [&](const Section& one) { return one.Has("name: " + row.CharactersName); });
  // A wrong UnlockArea throws when the age is already set. That does no harm to the files, because
  // Run then never gets to Save.
  card.Set("age: ", Count("Age", row.Age));
  card.Set("episode: ", Count("UnlockArea", row.UnlockArea, 1));
  card.Set("role: ", row.Role);
  card.Set("zodiac: ", row.ZodiacSign);
  card.Set("likes: ", row.Likes);
  card.Set("dislikes: ", row.Dislikes);
  card.Set("motto: ", row.Motto);
  card.Set("about: ", row.Description);
}

void Take(const TaskJSONObjectModel& row, ContentSources& sources) {
  Section task = TaskNumbered(sources, row.TaskNumber);
  task.Set("title: ", row.TaskName);
  task.Set("quest: ", row.QuestDescription);
  task.Set("price: ", Count("Star", row.Star));
  task.Set("share: ", Count("TaskPercentage", row.TaskPercentage));
  task.Set("waits: ", row.Requirement);
}

// Changes one spoken line of a task or scene, or adds one at its end. A DialogID such as
// "theo-wash/intro" means the part "### intro" of the task, and one without a slash means the
// whole section.
void Take(const StoryJsonObjectModel& row, ContentSources& sources) {
  // Splits a line into speaker, mood and text: "Mia (happy): Hello" gives "Mia", "happy" and
  // "Hello". Lines that don't have this form are not counted as spoken.
  static const std::regex kSpoken(R"(([A-Z][^(:]*?) \((.*?)\): *(.*))");
  // The empty choice before the first bar lets an empty cell pass. In an existing line it keeps
  // the old mood.
  static const std::regex kMood("|happy|calm|worried|surprised");
  Require(std::regex_match(row.Expression, kMood), Concat("Expression \"", row.Expression, "\" is no mood"));
  const std::vector<std::string> names = Strings::Split(row.DialogID, '/');
  // This must come before Count, which lets an empty cell through. Without a number, no line could
  // be chosen.
  Require(!row.DialogID.empty() && !row.Suborder.empty(), "a line is found by DialogID and Suborder");
  const Section owner = Named(sources, names[0]);
  Section scene = names.size() > 1 ? owner.Part("### " + names[1]) : owner;
  const std::string wanted = Count("Suborder", row.Suborder, 1);
  int order = 0;
  size_t afterLast = 0;
  for (size_t line = 0; line < scene.lines.size(); ++line) {
    std::smatch old;
    if (!std::regex_match(scene.lines[line], old, kSpoken)) continue;
    afterLast = line + 1;
    if (Concat(++order) != wanted) continue;
    // An empty cell keeps that part of the old line. So a row can change only the mood, but can't
    // empty a text.
    const auto either = [&](const std::string& cell, size_t part) { return cell.empty() ? old.str(part) : cell; };
    return scene.Replace(
        line, Concat(either(row.ActiveSpeaker, 1), " (", either(row.Expression, 2), "): ", either(row.DialogText, 3)));
  }
  // Only the number right after the last line adds one. With two spoken lines, 3 is accepted and 4
  // throws. A section without a spoken line can't get its first one here.
  Require(order > 0 && Concat(order + 1) == wanted,
          Concat("\"", row.DialogID, "\" has no line \"", row.Suborder, "\""));
  // A new line has no old speaker or mood to fall back on. Its text may be empty.
  Require(!row.ActiveSpeaker.empty() && !row.Expression.empty(), "a new line needs ActiveSpeaker and Expression");
  scene.Insert(afterLast, Concat(row.ActiveSpeaker, " (", row.Expression, "): ", row.DialogText));
}

void Take(const MainTaskJSONObjectModel& row, ContentSources& sources) {
  static const std::regex kColour("#[0-9a-fA-F]{6}");
  // Matches the whole list up to its closing bracket, however many colours it has.
  static const std::regex kColours(R"("colours":\s*\[[^\]]*\])");
  Section task = TaskNumbered(sources, row.TaskNumber);
  task.Set("animation: ", row.SpineName);
  task.Set("trying: ", row.ChoiceSpineName);
  task.Set("voice: ", row.SoundName);
  const std::vector<std::string> colours{row.TaskColor, row.TaskColor_1, row.TaskColor_2};
  // The three colours go together. If all are empty, the old ones stay; if only some are, the
  // empty ones fail the check below and the row is refused.
  if (std::ranges::all_of(colours, &std::string::empty)) return;
  Require(task.lines[0].ends_with("-hair"), Concat("task ", row.TaskNumber, " has no colours"));
  for (const std::string& colour : colours) {
    Require(std::regex_match(colour, kColour), Concat("\"", colour, "\" is no colour such as #a05028"));
  }
  // Every list of colours in these sections gets the same three values. The check above also
  // matters for the replacement text: a "$" in it would have a special meaning for regex_replace,
  // and a checked colour can't have one.
  for (const Section& line : sources.Sections("episodes", task.file + ".", "")) {
    line.lines[0] = std::regex_replace(line.lines[0], kColours,
                                       Concat("\"colours\": [\"", Strings::Join(colours, "\", \""), "\"]"));
  }
}

// Here the column QuestDescription is compared with the task's title. The column of the same name
// in the sheet of tasks is written to "quest: " instead.
void Take(const CharacterSpineJSONObjectModel& row, ContentSources& sources) {
  OneOf(Script(sources), Concat("task \"", row.QuestDescription, "\""), [&](const Section& task) {
    return task.Has("title: " + row.QuestDescription);
  }).Set("animation: ", row.SpineAnimationName);
}

// Throws if the sheet has an unknown column. The parser would ignore it, and an author's work would be lost unnoticed.
void CheckHeaders(const CSVParser::Rows& rows, const SheetRowType& type) {
  const CSVParser::HeaderTable table = CSVParser::ReadHeaders(rows);
  std::vector<std::string> names;
  // Holds places of columns, not names. A name has one place in the table, so if a header stands
  // twice, one of the two is reported as unknown.
  std::set<size_t> known;
  for (const SheetRowType::Column& column : type.columns) {
    names.push_back(column.name);
    if (table.contains(column.name)) known.insert(table.at(column.name));
  }
  for (size_t column = 0; column < rows[0].cells.size(); ++column) {
    const std::string& header = rows[0].cells[column];
    if (!known.contains(column))
      throw SheetError(rows[0].line, Concat("unknown header \"", header, "\"", Strings::Suggestion(header, names)));
  }
}

// Parses the text twice: here for the lines and headers, and again in the importer for the typed
// rows. `taken` has the columns that `take` uses. Other known columns are allowed, but are named
// in the log.
template <class Importer>
void Import(std::string_view csv, ContentSources& sources, const std::set<std::string>& taken, auto take) {
  Importer importer;
  const CSVParser::Rows rows = CSVParser::ParseCSV(csv);
  CheckHeaders(rows, importer.GetModelType());
  importer.OnParseCSVData(csv);
  for (const std::string& header : rows[0].cells) {
    if (!taken.contains(header)) Log::Info("The column \"", header, "\" is not taken");
  }
  for (size_t row = 0; row < importer.Rows().size(); ++row) {
    // The first parsed row has the headers, so the importer's row 0 is `rows[1]`. This needs both
    // parses to yield the same rows in the same order.
    sources.sheetLine = rows[row + 1].line;
    try {
      take(importer.Rows()[row]);
    } catch (const std::invalid_argument& fault) {
      throw SheetError(sources.sheetLine, fault.what());
    }
  }
}

// Throws if a quote is opened and never closed, as in a file that was cut off. Otherwise half a cell would be imported.
void RefuseOpenQuote(std::string_view csv) {
  // The place of the quote that is open now, or npos. Each quote without a backslash before it
  // opens or closes, so a doubled quote inside a cell closes and opens again.
  size_t opened = csv.npos;
  for (size_t place = csv.find('"'); place != csv.npos; place = csv.find('"', place + 1)) {
    if (place == 0 || csv[place - 1] != '\\') opened = opened == csv.npos ? place : csv.npos;
  }
  if (opened == csv.npos) return;
  throw SheetError(int(std::ranges::count(csv.substr(0, opened), '\n')) + 1, "a quote is opened and never closed");
}

}  // namespace

std::vector<std::string> SheetImport::Run(std::string_view kind, std::string_view csv,
                                          const std::filesystem::path& content) {
  constexpr std::string_view kTerms = "terms-";
  constexpr std::string_view kByteOrderMark = "\xef\xbb\xbf";
  // Otherwise the mark would stick to the first header, and CheckHeaders would refuse that header
  // as unknown.
  if (csv.starts_with(kByteOrderMark)) csv.remove_prefix(kByteOrderMark.size());
  RefuseOpenQuote(csv);
  ContentSources sources(content);
  // The type of the row selects the Take function, so this one lambda serves all kinds except the
  // terms, which also need the language from `kind`.
  const auto take = [&](const auto& row) { Take(row, sources); };
  if (kind == "levels") {
    Import<LevelChangesCSVParse>(csv, sources, {"Level", "Moves"}, take);
  } else if (kind == "characters") {
    Import<CharacterDescriptionCSVParser>(
        csv, sources,
        {"CharactersName", "Age", "Role", "ZodiacSign", "Likes", "Dislikes", "Motto", "Description", "UnlockArea"},
        take);
  } else if (kind == "tasks") {
    Import<TaskDataCSVParser>(
        csv, sources, {"TaskNumber", "TaskName", "QuestDescription", "Star", "TaskPercentage", "Requirement"}, take);
  } else if (kind == "dialogues") {
    Import<StoryDataCsvParser>(csv, sources, {"DialogID", "Suborder", "DialogText", "ActiveSpeaker", "Expression"},
                               take);
  } else if (kind == "makeovers") {
    Import<MainTaskParser>(
        csv, sources,
        {"TaskNumber", "SpineName", "ChoiceSpineName", "SoundName", "TaskColor", "TaskColor_1", "TaskColor_2"}, take);
  } else if (kind == "animations") {
    Import<CharacterSpineDataCsvParser>(csv, sources, {"QuestDescription", "SpineAnimationName"}, take);
  } else if (kind.starts_with(kTerms)) {
    Import<UniqueIDMultiLanguageCSVParse>(
        csv, sources, {"Key", "Value"}, [&](const UniqueIDMultiLangaugeJSONObjectModel& row) {
          Require(!row.Value.empty(), "Value is empty");
          Require(sources.SetTerm(row.Key, std::string(kind.substr(kTerms.size())), row.Value),
                  Concat("there is no term \"", row.Key, "\""));
        });
  } else {
    throw std::runtime_error(Concat("\"", kind, "\" is no kind of sheet"));
  }
  sources.SettleStory();
  return sources.Save();
}
