/*
 * Holds up a cutscene until a name signal arrives. Execute pauses the fast-forward and calls Ask,
 * which subscribes before it opens the popup. The signal leads to OnAnswered, which resumes the
 * fast-forward if one was running and completes the command.
 */
#include "game/meta/cutscenes/names/NameCommands.h"

#include "engine/inject/Signals.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/meta/cutscenes/names/NameEnterPopup.h"
#include "game/meta/cutscenes/names/NameSignals.h"
#include "game/meta/cutscenes/names/PetNameEnterPopup.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(PlayerNameEnter);
REGISTER(PetNameEnter);

void NameEnterCommand::Describe(Description<NameEnterCommand>& type) {
  type.Inject(&NameEnterCommand::_signalBus).Inject(&NameEnterCommand::_popupManager);
}

void NameEnterCommand::Execute() {
  isSkipRunning = CutsceneSkipController::Interrupt();
  // Without a popup no signal would come, and the cutscene would wait forever.
  if (!Ask()) OnAnswered();
}

void NameEnterCommand::OnAnswered() {
  CutsceneSkipController::ResumeIf(isSkipRunning);
  // Otherwise a name that is changed later, outside the story, would complete this command again.
  _signalBus->UnsubscribeAll(this);
  Complete();
}

bool PlayerNameEnter::Ask() {
  _signalBus->Subscribe<NameEnterSignal>(this, [this] { OnAnswered(); });
  return _popupManager->Show(NameEnterPopupData(true));
}

void PetNameEnter::ProcessCommandData() {
  // "Duck" is neither "Cat" nor "Dog", so without the parameter the popup asks for the player's
  // name.
  _petName = commandData.GetOptionalParam("PetName", "Duck");
  DebugClass::DebugMessageWithColor("ProcessCommandData: " + _petName, "yellow");
}

bool PetNameEnter::Ask() {
  _signalBus->Subscribe<PetNameEnterSignal>(this, [this] { OnAnswered(); });
  auto* const popup = _popupManager->Show<PetNameEnterPopup>();
  // The popup reads the kind of pet in its OnStart, so Init must come before that.
  if (popup) popup->Init(true, _petName);
  return popup;
}
