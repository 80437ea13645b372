/*
 * Shows one task as a tab and turns a tap on it into a request to the choice panel. SetChoiceData
 * has to come before the first tap, because the tap hands on the stored task. ClearDataAndReset
 * forgets the task and hides the tab.
 */
#include "game/meta/makeover/choices/MainChoiceSkinOption.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/MainTask.h"

REGISTER(MainChoiceSkinOption);

void MainChoiceSkinOption::Describe(Description<MainChoiceSkinOption>& type) {
  type.Field("ChoiceImageSelected", &MainChoiceSkinOption::ChoiceImageSelected)
      .Field("ChoiceImageNotSelected", &MainChoiceSkinOption::ChoiceImageNotSelected)
      .Field("selected", &MainChoiceSkinOption::selected)
      .Field("NotSelected", &MainChoiceSkinOption::NotSelected)
      .Call("OnButtonClick", &MainChoiceSkinOption::OnButtonClick);
}

void MainChoiceSkinOption::SetChoiceData(const MainTask& task) {
  // Only a pointer is kept, so the task has to outlive this tab's use of it.
  choiceData = &task;
  MainTaskID = task.MainTaskID;
  for (const Ref<Image>& image : {ChoiceImageSelected, ChoiceImageNotSelected}) {
    image->SetSprite(task.TaskSprite);
    image->SetNativeSize();
  }
}

void MainChoiceSkinOption::ShowSelected(bool on) {
  selected->SetActive(on);
  NotSelected->SetActive(!on);
}

void MainChoiceSkinOption::OnButtonClick() {
  // A second tap on the open tab must not load its columns again.
  if (selected->IsActive()) return;
  if (!choiceData) return DebugClass::DebugErrorMessage("Null ChoiceData");
  const auto& panel = MakeOverChoiceScrollGenerator::Instance;
  // This activates `selected`, so the check above stops further taps.
  panel->SetMainOptionSelected(MainTaskID);
  panel->ChangeMainTaskChoice(choiceData);
}

void MainChoiceSkinOption::ClearDataAndReset() {
  choiceData = nullptr;
  Object().SetActive(false);
}
