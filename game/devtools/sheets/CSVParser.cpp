/*
 * Turns the text of a sheet into JSON, guided by the columns of a SheetRowType. ParseCSV splits
 * the text into rows that remember their line. CreateArray then makes one object from each row
 * below the header, while CreateIdValue makes a single object from a sheet with one field per row.
 * The converters throw invalid_argument with a description of what they expect, and SetValue turns
 * that into a SheetError with the line, the field and the cell.
 */
#include "game/devtools/sheets/CSVParser.h"

#include <cmath>

#include "engine/objects/Log.h"

namespace {

// Collects the output of ParseCSV in three stages: signs go to `field`, finished fields to `row`,
// and finished rows to `rows`.
class RowCollector {
 public:
  void EndField() { row.cells.push_back(std::exchange(field, {})); }
  void EndRow(int nextLine) {
    // An empty field at the end of a line is dropped, so "a,b," gives two cells, and a blank line
    // gives no row. Rows can therefore be shorter than the header, and readers must check the
    // size.
    if (!field.empty()) EndField();
    if (!row.cells.empty()) rows.push_back(std::move(row));
    row = {{}, nextLine};
  }

  std::string field;
  SheetRow row{{}, 1};
  CSVParser::Rows rows;
};

// Keeps only letters a to z and digits, in lower case: "Level No." becomes "levelno".
std::string Normalised(std::string_view header) {
  std::string letters = Strings::Lower(header);
  std::erase_if(letters, [](char sign) { return (sign < 'a' || sign > 'z') && (sign < '0' || sign > '9'); });
  return letters;
}

}  // namespace

long long SheetRowType::WholeNumber(const std::string& cell, long long least, long long most) {
  std::optional<long long> number = TypedNumber<long long>(cell);
  // Only a cell with a decimal point is read as a float. The size check comes before the rounding,
  // because llrint has no defined result for a number that doesn't fit.
  if (const auto real = cell.find('.') == cell.npos ? std::nullopt : TypedNumber<float>(cell)) {
    // Rounds to the nearest whole number. If two are equally near, takes the even one: 2.5 becomes 2.
    if (std::abs(*real) < float(std::numeric_limits<long long>::max())) number = std::llrint(*real);
  }
  if (!number || *number < least || *number > most) throw std::invalid_argument("a whole number");
  return *number;
}

long long SheetRowType::EnumValue(const std::string& cell, std::span<const EnumEntry> names) {
  // A number is taken as it is, without a check against the names.
  if (const auto number = TypedNumber<long long>(cell)) return *number;
  long long flags = 0;
  for (const std::string& name : Strings::Split(cell, ',')) {
    const auto found = std::ranges::find(names, Strings::Trim(name), &EnumEntry::name);
    if (found == names.end()) throw std::invalid_argument("a known name");
    // Several names are combined bit by bit: names with the values 1 and 4 give 5. A single name
    // gives its own value.
    flags |= found->value;
  }
  return flags;
}

// Ignores case and outer spaces, so " TRUE " is true. Other words, such as "yes" or "1", are
// rejected.
bool SheetRowType::Truth(const std::string& cell) {
  const std::string word = Strings::Lower(Strings::Trim(cell));
  if (word != "true" && word != "false") throw std::invalid_argument("True or False");
  return word == "true";
}

namespace CSVParser {

Rows ParseCSV(std::string_view text, char separator) {
  RowCollector found;
  bool isQuoted = false;
  int line = 1;
  for (size_t at = 0; at < text.size(); ++at) {
    const char sign = text[at];
    const char next = at + 1 < text.size() ? text[at + 1] : '\0';
    // Counts "\r\n" once, at its second sign. Line breaks inside quotes count too, so that errors
    // name the right line of the text.
    if (sign == '\n' || (sign == '\r' && next != '\n')) ++line;
    if (!isQuoted) {
      if (sign == '\r' || sign == '\n') {
        // For "\r\n" this runs twice. The second call finds an empty row and only corrects the
        // line number of the next one.
        found.EndRow(line);
      } else if (sign == separator) {
        found.EndField();
      } else if (sign == '"') {
        isQuoted = true;
      } else {
        found.field += sign;
      }
    } else if (((sign == '\\' || sign == '"') && next == '"') || (sign == '\\' && next == 'n')) {
      // Within quotes, a doubled quote or a backslash and a quote stand for one quote, and a
      // backslash and an n for a line break. The second sign is skipped, so that it doesn't end
      // the field.
      found.field += next == 'n' ? '\n' : '"';
      ++at;
    } else if (sign == '"') {
      isQuoted = false;
      // Stores the field even if it is empty, so a quoted empty cell keeps its place. The
      // separator behind it is skipped, or it would add one more empty cell.
      found.EndField();
      if (next == separator) ++at;
    } else {
      found.field += sign;
    }
  }
  // Saves the last row if the text doesn't end with a line break.
  found.EndRow(line);
  return std::move(found.rows);
}

HeaderTable ReadHeaders(const Rows& rows) {
  if (rows.empty()) throw SheetError(1, "the sheet has no header row");
  HeaderTable table;
  for (size_t column = 0; column < rows[0].cells.size(); ++column) {
    const std::string& header = rows[0].cells[column];
    if (!table.emplace(header, column).second)
      throw SheetError(rows[0].line, Concat("the header \"", header, "\" stands twice"));
    // Makes the column also available under its simplified name. If that name is already taken,
    // the earlier entry stays.
    table.emplace(Normalised(header), column);
  }
  return table;
}

void SetValue(Json::Node& object, const SheetRowType::Column& field, const std::string& cell, int line) {
  // An empty cell leaves the field out of the object and is not an error.
  if (cell.empty()) return;
  try {
    object.Set(field.name, field.convert(cell));
  } catch (const std::invalid_argument& expected) {
    // Gives a message such as: Lives is "x" and must be a whole number.
    throw SheetError(line, Concat(field.name, " is \"", cell, "\" and must be ", expected.what()));
  }
}

Json::Node Create(const SheetRow& cols, const HeaderTable& table, const SheetRowType& type) {
  Json::Node object = Json::Node::Object();
  for (const SheetRowType::Column& field : type.columns) {
    const auto column = table.find(field.name);
    // A column that the sheet lacks, or that this row is too short for, leaves the field unset.
    // Columns that the type doesn't know are never looked at.
    if (column == table.end() || column->second >= cols.cells.size()) continue;
    SetValue(object, field, cols.cells[column->second], cols.line);
  }
  return object;
}

void CreateArray(CSVParseData& data, const SheetRowType& type, const Rows& rows) {
  const HeaderTable table = ReadHeaders(rows);
  std::vector<std::string> texts;
  // The texts are collected apart from `data`. If a row throws an exception, `data` has neither
  // half of the rows nor the success flag.
  for (size_t row = 1; row < rows.size(); ++row) texts.push_back(Create(rows[row], table, type).ToText());
  data.modelData.insert(data.modelData.end(), texts.begin(), texts.end());
  data.isOperationSuccessful = true;
}

CSVParseData CreateArrayAloud(const SheetRowType& type, const Rows& rows) {
  CSVParseData data;
  CreateArray(data, type, rows);
  // `rows[0]` exists here, because CreateArray throws an exception if there are no rows.
  for (size_t column = 0; column < rows[0].cells.size(); ++column) Log::Info(rows[0].cells[column], ": ", column);
  for (const std::string& text : data.modelData) Log::Info(text);
  return data;
}

void DeserializeModel(CSVParseData& data, const SheetRowType& type, std::string_view text, char seperator) {
  CreateArray(data, type, ParseCSV(text, seperator));
}

// Reads a sheet that stands upright: `id_col` holds the names of the fields and `val_col` their
// values. Row 0 is the header and is skipped.
Json::Node CreateIdValue(const SheetRowType& type, const Rows& rows, size_t id_col, size_t val_col) {
  std::map<std::string, const SheetRow*> byName;
  for (size_t index = 1; index < rows.size(); ++index) {
    const SheetRow& row = rows[index];
    if (row.cells.size() <= id_col) throw SheetError(row.line, "the row names no field");
    const std::string& cell = row.cells[id_col];
    if (cell.empty()) continue;
    // Cuts spaces at the end, so "Lives  " becomes "Lives". In a cell of spaces only, npos + 1 is
    // 0, which gives an empty name.
    const std::string name = cell.substr(0, cell.find_last_not_of(' ') + 1);
    if (!byName.emplace(name, &row).second) throw SheetError(row.line, Concat("\"", name, "\" stands twice"));
  }
  Json::Node object = Json::Node::Object();
  for (const SheetRowType::Column& field : type.columns) {
    const auto found = byName.find(field.name);
    if (found == byName.end()) {
      // A field without a row is only logged, and the object is still returned without it.
      Log::Info("Miss ", field.name);
    } else if (const SheetRow& row = *found->second; val_col < row.cells.size()) {
      SetValue(object, field, row.cells[val_col], row.line);
    }
  }
  return object;
}

}  // namespace CSVParser
