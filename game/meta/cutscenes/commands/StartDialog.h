#pragma once

#include "engine/motion/Tween.h"
#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class MansionChatDataManager;
class MansionChatManager;
class Signals;
struct MansionChat;
struct MansionChatSignal;

// Plays the dialogue that the parameter "DialogId" names. During a fast-forward it shows nothing. The skip button stays
// visible, although it hides for all other INotSkipableCommands.
class StartDialog final : public CutsceneCommand, public INotSkipableCommand {
 public:
  static void Describe(Description<StartDialog>& type);

  void ProcessCommandData() override;
  void Execute() override;
  void ExecuteInstant() override;
  void Skip() override;
  void Complete() override;

 private:
  void OpenWindow();
  void OnChatSignal(const MansionChatSignal& signal);

  Ref<MansionChatDataManager> _dialogDataManager;
  Ref<MansionChatManager> _dialogManager;
  Ref<Signals> _signalBus;
  const MansionChat* _dialog = nullptr;
  Tween posing;
};
