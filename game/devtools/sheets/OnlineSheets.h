#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/devtools/sheets/CSVParser.h"
#include "game/liveops/eventdata/SheetDataSo.h"

// The designers' online spreadsheets. The game reads a worksheet as CSV from <address><sheet>/<worksheet>.csv, where
// <address> is DevSettings::sheetAddress. To write a row, it posts {"at": "A1", "values": [..]} there. Without "at",
// the row is added at the end. Errors are only written to the log.

// A part of a worksheet, as GoogleSheetGetData reads it.
struct OnlineSheet {
  // Returns the cell in the row and the column with these titles, or nullopt if there is none.
  std::optional<std::string> Cell(std::string_view rowTitle, std::string_view columnTitle) const;

  // The cells from `StartLimit` to `EndLimit` of the SheetDataSo.
  CSVParser::Rows rows;
  // The row of `rows` that has the columns' titles, and the column that has the rows' titles.
  size_t titleRow = 0;
  size_t titleColumn = 0;
};

namespace GoogleSheetSetData {

void WriteToSheet(const SheetDataSo& sheetDataSo, const std::vector<std::string>& list, const std::string& starting);
void AppendToSheet(const SheetDataSo& sheetDataSo, const std::vector<std::string>& list);

}  // namespace GoogleSheetSetData

namespace GoogleSheetGetData {

void UpdateStats(const SheetDataSo& sheetDataSo, Callback<const OnlineSheet&> callback, bool mergedCells);

}  // namespace GoogleSheetGetData

struct GoogleSheetIndexing {
  std::string rowId;
  std::string columnId;
};

class MoveSheetDataSetter final : public Component {};

// Tries out reading and writing a worksheet. Two buttons on the designer's scene call this.
class DemoSheet final : public Component {
 public:
  static void Describe(Description<DemoSheet>& type);

  void AddDataToSheet();
  void GetDataFromSheet();
  void UpdateData(const OnlineSheet& data);

  ::SheetDataSo SheetDataSo;
};
