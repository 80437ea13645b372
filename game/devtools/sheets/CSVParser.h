#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/json/Json.h"
#include "game/devtools/cheats/TypedNumber.h"

// What stops an import. It reads "line 3: ...".
struct SheetError : std::runtime_error {
  SheetError(int line, std::string_view why) : std::runtime_error(Concat("line ", line, ": ", why)) {}
};

struct SheetRow {
  std::vector<std::string> cells;
  // Of the text, where the row begins; from 1.
  int line = 0;
};

// The fields of a row type, and how a cell becomes each. A row type lists them once, for this and for its description:
//   static void Columns(auto& type) { type.Field("Level", &Row::Level); }
//   static void Describe(Description<Row>& type) { Columns(type); }
class SheetRowType {
 public:
  struct Column {
    std::string name;
    // Throws std::invalid_argument with what was expected.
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

// Reads sheets that were exported as CSV. Whatever is wrong throws a SheetError.
namespace CSVParser {

using Rows = std::vector<SheetRow>;
// A column is found by its header as it is written, and in lower case without blanks and signs.
using HeaderTable = std::map<std::string, size_t>;

struct CSVParseData {
  template <class T>
  std::vector<T> GetModelData() const {
    std::vector<T> models;
    for (const std::string& text : modelData) models.push_back(Json::Read<T>(text).value());
    return models;
  }

  bool isOperationSuccessful = false;
  // A JSON text for each row.
  std::vector<std::string> modelData;
};

// In quotes `""` and `\"` are a quote and `\n` a line break. Blank lines and an empty last field are dropped.
Rows ParseCSV(std::string_view text, char separator = ',');
HeaderTable ReadHeaders(const Rows& rows);
// An empty cell changes nothing.
void SetValue(Json::Node& object, const SheetRowType::Column& field, const std::string& cell, int line);
Json::Node Create(const SheetRow& cols, const HeaderTable& table, const SheetRowType& type);
void CreateArray(CSVParseData& data, const SheetRowType& type, const Rows& rows);
// From a sheet in which each row names a field and holds its value.
Json::Node CreateIdValue(const SheetRowType& type, const Rows& rows, size_t id_col, size_t val_col);
void DeserializeModel(CSVParseData& data, const SheetRowType& type, std::string_view text, char seperator);
// CreateArray that also tells the log of every header and row.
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
