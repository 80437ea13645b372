#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class NewspaperManager;
class PopupManager;
struct NewspaperData;

// Shows the newspaper or letter "Id", and keeps it.
class CreateNewspaper final : public CutsceneCommand, public INotSkipableCommand, public IExecuteOnStartup {
 public:
  static void Describe(Description<CreateNewspaper>& type);

  void ProcessCommandData() override { _id = commandData.GetIntParam("Id"); }
  void Execute() override;
  void ExecuteInstant() override;
  void ExecuteStartup() override { ExecuteInstant(); }

 private:
  // Throws for an unknown one.
  const NewspaperData& AddNewspaper();

  Ref<NewspaperManager> _newspaperManager;
  Ref<PopupManager> _popupManager;
  int _id = 0;
};
