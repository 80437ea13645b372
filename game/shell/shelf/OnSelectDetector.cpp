/*
 * Compares the current selection with the one from the last update and reports only the change to
 * selected.
 */
#include "game/shell/shelf/OnSelectDetector.h"

#include "engine/input/Input.h"

REGISTER(OnSelectDetector);

void OnSelectDetector::OnUpdate() {
  const bool was = std::exchange(selected, Input::Selected() == &Object());
  // Calls a copy, so the handler may replace OnSelectAction while it runs.
  if (selected && !was) Callback<>{OnSelectAction}();
}
