#pragma once

#include <functional>

#include "engine/objects/Component.h"
#include "game/devtools/sheets/CSVParser.h"

// The base class of the sheet importers. If an import fails, it throws a SheetError and doesn't call `done`.
class BaseCSVParser : public Component {
 public:
  static std::string GetWhiteSpaceRemovalRegex(std::string input);

  virtual void OnParseCSVData(std::string_view text, std::function<void()> done = {});
  virtual SheetRowType GetModelType() const = 0;
  virtual void OnDataParseSuccessfull();

  CSVParser::CSVParseData csvParseData;
  char seperator = ',';

 private:
  std::function<void()> csvParseAction;
};

// The range of rows for a tool that works on only a part of a sheet.
struct CsvParserIndexFilter {
  void SetIndexesForSheet(int maxCount, int& startIndex, int& endIndex) const {
    startIndex = _filterIndexFromSheet ? _startIndex : 0;
    endIndex = _filterIndexFromSheet ? std::min(_endIndex, maxCount) : maxCount;
  }
  void SetIndexForScriptable(int& startIndex) const { startIndex = GetIndexOfScriptableList(0); }
  int GetIndexOfScriptableList(int currentIndex) const {
    return currentIndex + (_fillScriptableFromStart ? 0 : _startIndex);
  }

  bool _filterIndexFromSheet = false;
  bool _fillScriptableFromStart = true;
  int _startIndex = 0;
  int _endIndex = 0;
};
