/*
 * Holds a CSV table as rows of cells, so that a row can be written at a cell address. The
 * constructor takes the text apart, Take changes the cells, and ToCsv puts the text together
 * again, with quotes where they are needed. Rows may differ in length.
 */
#include "tools/server/Worksheet.h"

#include <regex>

#include "engine/json/Node.h"
#include "engine/objects/Strings.h"

Worksheet::Worksheet(std::string_view csv) : rows{{""}} {
  bool isQuoted = false;
  for (size_t at = 0; at < csv.size(); ++at) {
    const char sign = csv[at];
    if (sign == '"') {
      // In "a""b" the second quote ends the quoting. The third finds a quote before it, so it adds
      // one quote to the cell and starts the quoting again.
      if (!isQuoted && at > 0 && csv[at - 1] == '"') rows.back().back() += sign;
      isQuoted = !isQuoted;
    } else if (!isQuoted && sign == ',') {
      rows.back().emplace_back();
    } else if (!isQuoted && sign == '\n') {
      rows.push_back({""});
    } else if (sign != '\r') {
      rows.back().back() += sign;
    }
  }
  // A final line break has opened a row that doesn't exist, and an empty text has no rows at all.
  if (csv.empty() || csv.ends_with('\n')) rows.pop_back();
}

bool Worksheet::Take(std::string_view posted) {
  constexpr size_t kLetters = 26;
  static const std::regex kCell("([A-Z]{1,2})([1-9][0-9]{0,4})");
  const Json::Node row = Json::Parse(posted);
  const std::string cell = row.Text("at", Concat("A", rows.size() + 1));
  std::smatch place;
  if (!row["values"].IsList() || !std::regex_match(cell, place, kCell)) return false;
  size_t column = 0;
  // Columns count from 1: B is 2, and AA is 1 * 26 + 1 = 27.
  for (const char letter : place.str(1)) column = column * kLetters + size_t(letter - 'A' + 1);
  const size_t number = std::stoul(place.str(2));
  // All checks are done by now, so a refused row has changed nothing.
  rows.resize(std::max(rows.size(), number), {""});
  std::vector<std::string>& cells = rows[number - 1];
  for (const Json::Node& value : row["values"]) {
    cells.resize(std::max(cells.size(), column));
    cells[column++ - 1] = value.AsText().value_or("");
  }
  return true;
}

std::string Worksheet::ToCsv() const {
  std::string csv;
  for (std::vector<std::string> cells : rows) {
    // Quotes empty cells too, because programs that read CSV skip a blank line.
    for (std::string& cell : cells) {
      if (cell.empty() || cell.find_first_of(",\"\r\n") != cell.npos)
        cell = '"' + Strings::Replace(cell, "\"", "\"\"") + '"';
    }
    csv += Strings::Join(cells, ",") + "\n";
  }
  return csv;
}
