#pragma once

#include <string>

#include "engine/objects/Description.h"

// Names one worksheet of the designers' spreadsheet. The downloaders read only `associatedWorksheet`.
struct SheetDataSo {
  static void Describe(Description<SheetDataSo>& type);

  std::string associatedSheet;
  std::string associatedWorksheet;
  std::string StartLimit = "A1";
  std::string EndLimit = "Z100";
  std::string titleColumn = "A";
  int titleRow = 1;
};
