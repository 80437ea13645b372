#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/json/Json.h"
#include "game/devtools/cheats/TypedNumber.h"

// Stops the import of a sheet. Its message begins with the line, for example "line 3: the row names no field".
struct SheetError : std::runtime_error {
  SheetError(int line, std::string_view why) : std::runtime_error(Concat("line ", line, ": ", why)) {}
};

struct SheetRow {
  std::vector<std::string> cells;
  // The line of the text in which the row begins. The first line is 1.
  int line = 0;
};

// Lists the columns of a sheet, and converts their cells into the fields of a row type. The row type lists its fields
// in a function `Columns`, and uses that for its description too:
//   static void Columns(auto& type) { type.Field("Level", &Row::Level); }
//   static void Describe(Description<Row>& type) { Columns(type); }
class SheetRowType {
 public:
  struct Column {
    std::string name;
    // Converts a cell into the field's value. If the cell is invalid, throws std::invalid_argument with what was
    // expected, for example "a number".
    Json::Node (*convert)(const std::string& cell);
  };

  template <class T>
  static SheetRowType Of() {
    SheetRowType type;
    T::Columns(type);
    return type;
  }

  template <class V, class T>
  SheetRowType& Field(std::string_view name, V T::*) {
    columns.push_back({std::string(name), [](const std::string& cell) { return Json::ToNode(Convert<V>(cell)); }});
    return *this;
  }

  std::vector<Column> columns;

 private:
  static long long WholeNumber(const std::string& cell, long long least, long long most);
  static long long EnumValue(const std::string& cell, std::span<const EnumEntry> names);
  static bool Truth(const std::string& cell);

  template <class V>
  static V Convert(const std::string& cell) {
    if constexpr (std::is_same_v<V, std::string>) {
      return cell;
    } else if constexpr (std::is_same_v<V, bool>) {
      return Truth(cell);
    } else if constexpr (std::is_enum_v<V>) {
      return V(EnumValue(cell, EnumEntriesOf(V())));
    } else if constexpr (std::is_integral_v<V>) {
      return V(WholeNumber(cell, std::numeric_limits<V>::min(), std::numeric_limits<V>::max()));
    } else if constexpr (std::is_floating_point_v<V>) {
      if (const std::optional<V> number = TypedNumber<V>(cell)) return *number;
      throw std::invalid_argument("a number");
    } else if constexpr (requires { typename V::value_type; }) {
      V pieces;
      for (const std::string& piece : Strings::Split(cell, ','))
        pieces.push_back(Convert<typename V::value_type>(piece));
      return pieces;
    } else {
      throw std::invalid_argument("empty, as no cell can fill this field");
    }
  }
};

// Reads sheets that were exported as CSV. If anything is wrong with a sheet, these functions throw a SheetError.
namespace CSVParser {

using Rows = std::vector<SheetRow>;
// The columns' numbers by their headers. Each column is found by two keys, for example "Task Number" and "tasknumber":
// the header as it is written, and its letters and digits in lower case.
using HeaderTable = std::map<std::string, size_t>;

struct CSVParseData {
  template <class T>
  std::vector<T> GetModelData() const {
    std::vector<T> models;
    for (const std::string& text : modelData) models.push_back(Json::Read<T>(text).value());
    return models;
  }

  bool isOperationSuccessful = false;
  // Each row as a JSON text.
  std::vector<std::string> modelData;
};

// Splits a CSV text into rows. Inside quotes, `""` and `\"` stand for a quote, and `\n` for a line break. Leaves out
// blank lines, and an empty cell at the end of a line.
Rows ParseCSV(std::string_view text, char separator = ',');
HeaderTable ReadHeaders(const Rows& rows);
// Stores the cell's value in the object. An empty cell changes nothing.
void SetValue(Json::Node& object, const SheetRowType::Column& field, const std::string& cell, int line);
Json::Node Create(const SheetRow& cols, const HeaderTable& table, const SheetRowType& type);
void CreateArray(CSVParseData& data, const SheetRowType& type, const Rows& rows);
// Creates one object from a sheet with a row for each field. `id_col` is the column with the fields' names, and
// `val_col` the one with their values.
Json::Node CreateIdValue(const SheetRowType& type, const Rows& rows, size_t id_col, size_t val_col);
void DeserializeModel(CSVParseData& data, const SheetRowType& type, std::string_view text, char seperator);
// Does the same as CreateArray, and writes all headers and rows to the log.
CSVParseData CreateArrayAloud(const SheetRowType& type, const Rows& rows);

template <class T>
std::vector<T> Deserialize(const Rows& rows) {
  return CreateArrayAloud(SheetRowType::Of<T>(), rows).template GetModelData<T>();
}
template <class T>
std::vector<T> Deserialize(std::string_view text) {
  return Deserialize<T>(ParseCSV(text));
}

template <class T>
T DeserializeIdValue(const Rows& rows, size_t id_col = 0, size_t value_col = 1) {
  T value;
  Json::FromNode(value, CreateIdValue(SheetRowType::Of<T>(), rows, id_col, value_col));
  return value;
}
template <class T>
T DeserializeIdValue(std::string_view text, size_t id_col = 0, size_t value_col = 1) {
  return DeserializeIdValue<T>(ParseCSV(text), id_col, value_col);
}

}  // namespace CSVParser
