#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class PopupManager;
class Signals;

// Opens a popup that asks for a name, at normal speed, and waits for its signal.
class NameEnterCommand : public CutsceneCommand, public INotSkipableCommand {
 public:
  static void Describe(Description<NameEnterCommand>& type);

  void Execute() override;
  void ExecuteInstant() override { Complete(); }

 protected:
  // Subscribes OnAnswered; false when there is no popup.
  virtual bool Ask() = 0;
  void OnAnswered();

  Ref<Signals> _signalBus;
  Ref<PopupManager> _popupManager;

 private:
  bool isSkipRunning = false;
};

class PlayerNameEnter final : public NameEnterCommand {
  bool Ask() override;
};

// "PetName" is the type of the pet.
class PetNameEnter final : public NameEnterCommand {
 public:
  void ProcessCommandData() override;

 private:
  bool Ask() override;

  std::string _petName;
};
