/*
 * Lists the fields of SheetDataSo by name, each with the member that holds it, for code that works
 * through a Description.
 */
#include "game/liveops/eventdata/SheetDataSo.h"

void SheetDataSo::Describe(Description<SheetDataSo>& type) {
  type.Field("associatedSheet", &SheetDataSo::associatedSheet)
      .Field("associatedWorksheet", &SheetDataSo::associatedWorksheet)
      .Field("StartLimit", &SheetDataSo::StartLimit)
      .Field("EndLimit", &SheetDataSo::EndLimit)
      .Field("titleColumn", &SheetDataSo::titleColumn)
      .Field("titleRow", &SheetDataSo::titleRow);
}
