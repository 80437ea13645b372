#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/devtools/sheets/CSVParser.h"
#include "game/liveops/eventdata/SheetDataSo.h"

// The designers' online spreadsheet, below the "sheetAddress" of DevSettings. A worksheet is read as CSV from
// <sheet>/<worksheet>.csv, and a row is posted to the same address as {"at": "A1", "values": [..]}; without "at" it is
// appended. What fails is told to the log.
struct OnlineSheet {
  // By the texts in the title row and the title column; none for a stranger.
  std::optional<std::string> Cell(std::string_view rowTitle, std::string_view columnTitle) const;

  // From StartLimit to EndLimit.
  CSVParser::Rows rows;
  // The titles' places within `rows`.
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

// Two buttons of the designer's scene that try the sheet out.
class DemoSheet final : public Component {
 public:
  static void Describe(Description<DemoSheet>& type);

  void AddDataToSheet();
  void GetDataFromSheet();
  void UpdateData(const OnlineSheet& data);

  ::SheetDataSo SheetDataSo;
};
