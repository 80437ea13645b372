#include "game/meta/quests/screens/TaskWatchAndWin.h"

#include "engine/ui/Button.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(TaskWatchAndWin);

void TaskWatchAndWin::Describe(Description<TaskWatchAndWin>& type) {
  type.Inject(&TaskWatchAndWin::popups).Field("Button", &TaskWatchAndWin::Button);
}

void TaskWatchAndWin::OnStart() { Button->OnClick.Add(this, &TaskWatchAndWin::Click); }

void TaskWatchAndWin::Click() {
  // Use the list's own `Close`, which does nothing while a task is being paid.
  if (TasksPopup* const list = popups->GetActivePopup<TasksPopup>()) list->Close();
}
