#pragma once

#include "engine/objects/Component.h"

class Image;
struct MainTask;

// One task in the main column of the choice panel.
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
