#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class NewspaperManager;
class PopupManager;
struct NewspaperData;

// Shows the letter or newspaper that the parameter "Id" names, and adds it to NewspaperManager::CutsceneNewspapers.
class CreateNewspaper final : public CutsceneCommand, public INotSkipableCommand, public IExecuteOnStartup {
 public:
  static void Describe(Description<CreateNewspaper>& type);

  void ProcessCommandData() override { _id = commandData.GetIntParam("Id"); }
  void Execute() override;
  void ExecuteInstant() override;
  void ExecuteStartup() override { ExecuteInstant(); }

 private:
  // Returns the page "Id", and adds it to NewspaperManager::CutsceneNewspapers if it is new there. Throws if there is
  // no such page.
  const NewspaperData& AddNewspaper();

  Ref<NewspaperManager> _newspaperManager;
  Ref<PopupManager> _popupManager;
  int _id = 0;
};
