#pragma once

#include "engine/objects/Component.h"

class Text;

// For developers: shows the number of the command that a task's scene has reached.
class TaskProgressCanvasController final : public Component {
 public:
  static void Describe(Description<TaskProgressCanvasController>& type);

  void SetCommandText(int index);
  void ResetCanvas();
  void OnStart() override { SetCommandText(currentTaskCommandIndex); }

  // These three buttons do nothing, because scenes cannot be played step by step.
  void OnClickNextCommand() {}
  void OnClickReset() {}
  void OnClickJumpToCommand() {}

 private:
  Ref<Text> CurrentCommandIndex;
  int currentTaskCommandIndex = -1;
};
