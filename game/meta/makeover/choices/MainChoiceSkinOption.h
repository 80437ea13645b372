#pragma once

#include "engine/objects/Component.h"

class Image;
struct MainTask;

// One tab of the choice panel. It stands for a task, and opens the columns with the options of that task.
class MainChoiceSkinOption final : public Component {
 public:
  static void Describe(Description<MainChoiceSkinOption>& type);

  void SetChoiceData(const MainTask& task);
  void SetSelected() { ShowSelected(true); }
  void SetNotSelect() { ShowSelected(false); }
  void OnButtonClick();
  void ClearDataAndReset();

  int MainTaskID = 0;

 private:
  void ShowSelected(bool on);

  Ref<Image> ChoiceImageSelected;
  Ref<Image> ChoiceImageNotSelected;
  Ref<GameObject> selected;
  Ref<GameObject> NotSelected;
  const MainTask* choiceData = nullptr;
};
