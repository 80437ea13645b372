/*
 * Fetches a worksheet as CSV and hands the configured rectangle of it to a callback, or posts a
 * row of texts to the same address. Both directions run as routines that wait for the web request
 * and log a failed one. A read goes through ParseCSV and CutOut, which also works out where the
 * titles lie within the cut, and Cell later relies on those positions. DemoSheet drives both
 * directions.
 */
#include "game/devtools/sheets/OnlineSheets.h"

#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "engine/web/Request.h"
#include "engine/web/Web.h"
#include "game/devtools/DevSettings.h"

REGISTER(DemoSheet);

namespace {

struct CellPlace {
  size_t column = 0;
  size_t row = 0;
};

// Returns the column and the row of a cell, both counted from 0. "B3" is column 1 and row 2.
CellPlace PlaceOf(std::string_view name) {
  constexpr size_t kLetters = 26;
  size_t column = 0;
  for (; !name.empty() && name[0] >= 'A' && name[0] <= 'Z'; name.remove_prefix(1)) {
    // Letters count from 1 to 26, so that "A" and "AA" differ: "AA" gives 1, then 1 * 26 + 1 = 27,
    // which is column 26 when counted from 0.
    column = column * kLetters + size_t(name[0] - 'A' + 1);
  }
  // Missing letters mean column A, and an unreadable number means row 1. The lower bound of 1
  // keeps the subtraction from wrapping around, for example for "B0".
  return {std::max<size_t>(column, 1) - 1, std::max<size_t>(TypedNumber<size_t>(name).value_or(1), 1) - 1};
}

// Writes other bytes as a percent sign and two hex digits: a space becomes "%20", and a slash
// "%2F", so a name stays one part of the path. The unsigned type keeps bytes from 0x80 up valid as
// an index.
std::string Escaped(std::string_view name) {
  constexpr char kDigits[] = "0123456789ABCDEF";
  std::string escaped;
  for (const unsigned char sign : name) {
    const bool isPlain = std::isalnum(sign) || sign == '-' || sign == '_';
    escaped += isPlain ? std::string(1, char(sign)) : std::string{'%', kDigits[sign >> 4], kDigits[sign & 0xf]};
  }
  return escaped;
}

std::string AddressOf(const SheetDataSo& sheet) {
  return Concat(DevSettings::Get().sheetAddress, Escaped(sheet.associatedSheet), "/",
                Escaped(sheet.associatedWorksheet), ".csv");
}

// Takes its texts by value, because the routine can outlive the caller's strings.
Routine PostRow(std::string address, std::string body) {
  const Request request = Web::Post(address, std::move(body));
  co_await request;
  if (!request.Succeeded()) Log::Error("The sheet was not written: ", request.Error());
}

OnlineSheet CutOut(const CSVParser::Rows& all, const SheetDataSo& settings) {
  const CellPlace first = PlaceOf(settings.StartLimit);
  const CellPlace last = PlaceOf(settings.EndLimit);
  const CellPlace titles = PlaceOf(Concat(settings.titleColumn, settings.titleRow));
  // Counts the titles from the corner of the cut: with a corner at B2 and titles at B3, titleRow
  // is 1 and titleColumn is 0. Titles before the corner wrap around to a huge number, for which
  // Cell returns nullopt.
  OnlineSheet sheet{{}, titles.row - first.row, titles.column - first.column};
  for (size_t row = first.row; row <= last.row && row < all.size(); ++row) {
    SheetRow& part = sheet.rows.emplace_back(SheetRow{{}, all[row].line});
    for (size_t column = first.column; column <= last.column && column < all[row].cells.size(); ++column) {
      part.cells.push_back(all[row].cells[column]);
    }
  }
  return sheet;
}

Routine ReadSheet(SheetDataSo settings, Callback<const OnlineSheet&> callback, bool mergedCells) {
  const Request request = Web::Get(AddressOf(settings) + (mergedCells ? "?merged=1" : ""));
  co_await request;
  if (!request.Succeeded()) co_return Log::Error("The sheet was not read: ", request.Error());
  // Runs only after a successful request. The cut is a temporary, so a callback that needs it
  // later must copy it.
  callback(CutOut(CSVParser::ParseCSV(request.Text()), settings));
}

}  // namespace

std::optional<std::string> OnlineSheet::Cell(std::string_view rowTitle, std::string_view columnTitle) const {
  if (titleRow >= rows.size()) return std::nullopt;
  const std::vector<std::string>& titles = rows[titleRow].cells;
  const size_t column = size_t(std::ranges::find(titles, columnTitle) - titles.begin());
  for (const SheetRow& row : rows) {
    // An unknown column title gives titles.size(), which fails here for every row. Rows too short
    // for either cell are skipped before they are indexed. Among equal titles, the first usable
    // one counts.
    const bool hasBoth = column < titles.size() && std::max(column, titleColumn) < row.cells.size();
    if (hasBoth && row.cells[titleColumn] == rowTitle) return row.cells[column];
  }
  return std::nullopt;
}

void GoogleSheetSetData::WriteToSheet(const SheetDataSo& sheetDataSo, const std::vector<std::string>& list,
                                      const std::string& starting) {
  Json::Node body = Json::Node::Object();
  // AppendToSheet passes an empty `starting` to leave "at" out.
  if (!starting.empty()) body.Set("at", starting);
  body.Set("values", Json::ToNode(list));
  RunFor(Forever(), PostRow(AddressOf(sheetDataSo), body.ToText()));
}

void GoogleSheetSetData::AppendToSheet(const SheetDataSo& sheetDataSo, const std::vector<std::string>& list) {
  WriteToSheet(sheetDataSo, list, "");
}

void GoogleSheetGetData::UpdateStats(const SheetDataSo& sheetDataSo, Callback<const OnlineSheet&> callback,
                                     bool mergedCells) {
  RunFor(Forever(), ReadSheet(sheetDataSo, std::move(callback), mergedCells));
}

void DemoSheet::Describe(Description<DemoSheet>& type) {
  type.Field("SheetDataSo", &DemoSheet::SheetDataSo)
      .Call("AddDataToSheet", &DemoSheet::AddDataToSheet)
      .Call("GetDataFromSheet", &DemoSheet::GetDataFromSheet);
}

void DemoSheet::AddDataToSheet() {
  GoogleSheetSetData::WriteToSheet(SheetDataSo, {"Olivia", "10", "10.5", "12121"}, "A1");
}

void DemoSheet::GetDataFromSheet() {
  GoogleSheetGetData::UpdateStats(SheetDataSo, {this, &DemoSheet::UpdateData}, false);
}

void DemoSheet::UpdateData(const OnlineSheet& data) {
  size_t cells = 0;
  for (const SheetRow& row : data.rows) cells += row.cells.size();
  Log::Info("The sheet has ", cells, " cells");
}
