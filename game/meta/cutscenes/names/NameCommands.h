#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class PopupManager;
class Signals;

// Opens a popup that asks for a name, and waits until the player has confirmed one. A fast-forward pauses meanwhile.
class NameEnterCommand : public CutsceneCommand, public INotSkipableCommand {
 public:
  static void Describe(Description<NameEnterCommand>& type);

  void Execute() override;
  void ExecuteInstant() override { Complete(); }

 protected:
  // Opens the popup, and subscribes OnAnswered to its signal. Returns false if the popup can't be opened.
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

// Asks for a pet's name. The parameter "PetName" is the kind of pet, "Cat" or "Dog".
class PetNameEnter final : public NameEnterCommand {
 public:
  void ProcessCommandData() override;

 private:
  bool Ask() override;

  std::string _petName;
};
