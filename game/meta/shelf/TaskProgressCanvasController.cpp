/*
 * Writes a command number into a label, which reads "Command : -1" at the start and after a reset.
 */
#include "game/meta/shelf/TaskProgressCanvasController.h"

#include "engine/ui/Text.h"

REGISTER(TaskProgressCanvasController);

void TaskProgressCanvasController::Describe(Description<TaskProgressCanvasController>& type) {
  using Self = TaskProgressCanvasController;
  type.Field("CurrentCommandIndex", &Self::CurrentCommandIndex)
      .Call("ResetCanvas", &Self::ResetCanvas)
      .Call("OnClickNextCommand", &Self::OnClickNextCommand)
      .Call("OnClickReset", &Self::OnClickReset)
      .Call("OnClickJumpToCommand", &Self::OnClickJumpToCommand);
}

// Changes only the label. After SetCommandText(4) it reads "Command : 4", but
// currentTaskCommandIndex keeps its value, and OnStart writes that value again.
void TaskProgressCanvasController::SetCommandText(int index) {
  CurrentCommandIndex->SetPlain(Concat("Command : ", index));
}

void TaskProgressCanvasController::ResetCanvas() {
  currentTaskCommandIndex = -1;
  SetCommandText(currentTaskCommandIndex);
}
