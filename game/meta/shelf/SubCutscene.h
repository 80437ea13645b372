#pragma once

#include "game/meta/cutscenes/engine/Cutscene.h"

// Plays another cutscene as one step of its own. The parameter "TaskGroupId" is the other cutscene's name.
class SubCutscene : public CutsceneCommand, public IExecuteOnStartup {
 public:
  void ProcessCommandData() override;
  void Execute() override;
  void ExecuteInstant() override { ExecuteAs(CutsceneExecutionMode::Skip); }
  void ExecuteStartup() override;
  void ExecutePromo() override { Execute(); }
  void ExecuteMapPromo() override { Execute(); }

 protected:
  virtual std::string ChooseName() const { return commandData.GetParam("TaskGroupId"); }

 private:
  void ExecuteAs(CutsceneExecutionMode mode);

  std::string subName;
  std::shared_ptr<Cutscene> sub;
};

// Plays one of several cutscenes, chosen at random. The parameter "CutseneNames" lists their names, separated by commas
// without blanks.
class RandomCutscene final : public SubCutscene {
  std::string ChooseName() const override;
};
