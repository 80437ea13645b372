#include "engine/json/shelf/Csv.h"

#include <algorithm>

#include "engine/objects/Strings.h"

namespace Csv {
namespace {

constexpr std::string_view kByteOrderMark = "\xef\xbb\xbf";

bool Skip(std::string_view& text, std::string_view what) {
  const bool isThere = text.starts_with(what);
  if (isThere) text.remove_prefix(what.size());
  return isThere;
}

std::string_view TakeUntil(std::string_view& text, std::string_view stops) {
  const std::string_view taken = text.substr(0, text.find_first_of(stops));
  text.remove_prefix(taken.size());
  return taken;
}

std::string TakeField(std::string_view& text, char separator) {
  std::string field;
  if (Skip(text, "\"")) {
    field = TakeUntil(text, "\"");
    while (Skip(text, "\"\"")) field.append("\"").append(TakeUntil(text, "\""));
    Skip(text, "\"");
  }
  return field.append(TakeUntil(text, Concat(separator, "\r\n")));
}

}  // namespace

std::vector<Row> Parse(std::string_view text, char separator) {
  std::vector<Row> rows;
  Skip(text, kByteOrderMark);
  while (!text.empty()) {
    if (Skip(text, "\r") || Skip(text, "\n")) continue;
    Row& row = rows.emplace_back();
    do {
      row.push_back(TakeField(text, separator));
    } while (Skip(text, {&separator, 1}));
  }
  return rows;
}

Json::Node ParseRecords(std::string_view text, char separator) {
  const std::vector<Row> rows = Parse(text, separator);
  Json::Node records = Json::Node::List();
  for (size_t row = 1; row < rows.size(); ++row) {
    Json::Node& record = records.Add(Json::Node::Object());
    for (size_t i = 0; i < std::min(rows[0].size(), rows[row].size()); ++i) {
      if (!rows[row][i].empty()) record.Append(std::string(Strings::Trim(rows[0][i])), rows[row][i]);
    }
  }
  return records;
}

std::string Write(const std::vector<Row>& rows, char separator) {
  std::string text;
  for (const Row& row : rows) {
    for (const std::string& field : row) {
      if (&field != &row.front()) text += separator;
      const bool needsQuotes =
          field.find_first_of(Concat(separator, "\"\r\n")) != field.npos || (field.empty() && row.size() == 1);
      text += needsQuotes ? Concat('"', Strings::Replace(field, "\"", "\"\""), '"') : field;
    }
    text += '\n';
  }
  return text;
}

}  // namespace Csv
