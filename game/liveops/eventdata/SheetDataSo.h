#pragma once

#include <string>

#include "engine/objects/Description.h"

// The place of one sheet in the designers' spreadsheet. The game reads only `associatedWorksheet`, the sheet's name.
struct SheetDataSo {
  static void Describe(Description<SheetDataSo>& type);

  std::string associatedSheet;
  std::string associatedWorksheet;
  std::string StartLimit = "A1";
  std::string EndLimit = "Z100";
  std::string titleColumn = "A";
  int titleRow = 1;
};
