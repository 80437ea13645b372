/*
 * Plays one dialogue as a step of a cutscene. Execute changes the music, moves the guest into
 * place if one is shown, and opens the window after a short wait. The command then stays open
 * until the chat signal with IsStarted false arrives. A fast-forward leads to ExecuteInstant
 * instead, either at the start or when the wait ends. These paths end in Complete, which undoes
 * what Execute has set up.
 */
#include "game/meta/cutscenes/commands/StartDialog.h"

#include "engine/inject/Signals.h"
#include "engine/objects/Log.h"
#include "game/meta/cutscenes/dialogue/MansionChatDataManager.h"
#include "game/meta/cutscenes/dialogue/MansionChatManager.h"
#include "game/meta/cutscenes/dialogue/MansionChatSignal.h"
#include "game/meta/cutscenes/engine/Cutscene.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/mansion/characters/StoryFlowInetweenChat.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(StartDialog);

namespace {

constexpr float kGuestPoseSeconds = 1;
constexpr float kGuestExitSeconds = 0.3f;

// Returns the guest's entry in the dialogue's first line. Returns null if the guest is not on the screen then.
const Speaker* GuestAtFirst(const MansionChat& dialog) {
  // Calling front() on an empty vector is undefined, so a dialogue without lines counts as one
  // without the guest.
  if (dialog.speechs.empty()) return nullptr;
  const std::vector<Speaker>& all = dialog.speechs.front().speakersList;
  const auto guest = std::ranges::find_if(all, [](const Speaker& one) { return one.spriteName.starts_with('C'); });
  return guest == all.end() ? nullptr : &*guest;
}

void AskForCutsceneMusic() {
  constexpr float kVolume = 0.7f;
  AudioManager::Instance->ChangeMusic(MusicThemeAudioClipEnum::MapThemeTwo, kVolume, true);
}

}  // namespace

void StartDialog::Describe(Description<StartDialog>& type) {
  type.Inject(&StartDialog::_dialogDataManager).Inject(&StartDialog::_dialogManager).Inject(&StartDialog::_signalBus);
}

void StartDialog::ProcessCommandData() {
  // Points into the loaded collection, which keeps ownership. An unknown id gives null, which
  // Execute reports.
  _dialog = _dialogDataManager->GetCollection().GetDialogById(commandData.GetParam("DialogId"));
}

void StartDialog::Execute() {
  if (CutsceneSkipController::IsSkipping()) return ExecuteInstant();
  if (!_dialog) {
    Log::Error("StartDialog:: Dialog Null::", commandData);
    return Complete();
  }
  // Must come before the window opens: a dialogue without speeches sends its end signal from
  // within MansionChatManager::StartDialog, and the command would otherwise miss it and never
  // complete.
  _signalBus->Subscribe(this, &StartDialog::OnChatSignal);
  AudioManager::Instance->ChangeMusic(MusicThemeAudioClipEnum::DialogMusic);
  if (!MakeoverStage::IsGuestShown()) return OpenWindow();
  const Speaker* const guest = GuestAtFirst(*_dialog);
  // A guest who takes part in the first line turns to the side given there, and the window waits 1
  // second. Any other guest steps aside, which gets 0.3 seconds.
  guest ? MakeoverStage::View()->SetAnimatedDialogueSpineView(IsRightHand(guest->side))
        : MakeoverStage::View()->StepAside();
  posing = Tween::After(this, guest ? kGuestPoseSeconds : kGuestExitSeconds, &StartDialog::OpenWindow).SetScaled();
}

// Tells the guest's card (StoryFlowInetweenChat) that the dialogue has ended. Otherwise the card would stay on the
// screen.
void StartDialog::ExecuteInstant() {
  if (StoryFlowInetweenChat::Instance) StoryFlowInetweenChat::Instance->OnDialog({_dialog, false});
  Complete();
}

// Opens the dialogue's window, unless the player has asked to skip while the guest was moving into place.
void StartDialog::OpenWindow() {
  if (CutsceneSkipController::IsSkipping()) return ExecuteInstant();
  // If the window can't be opened, no end signal can be relied on, so the command completes here
  // and the cutscene goes on.
  if (!Fault::Guard("dialogue", _dialog->id, [this] { _dialogManager->StartDialog(*_dialog); })) Complete();
}

void StartDialog::OnChatSignal(const MansionChatSignal& signal) {
  if (!signal.IsStarted) Complete();
}

void StartDialog::Skip() {
  AskForCutsceneMusic();
  // The mode is set before the wait is cut short, because OpenWindow runs at the end of the wait
  // and checks for skipping. In the other order it would open the window.
  cutscene->ExecutionMode = CutsceneExecutionMode::Skip;
  posing.Complete();
}

// Also runs on paths where Execute never subscribed or started the wait. Killing the wait keeps
// OpenWindow from running after the command has ended, and unsubscribing keeps the end of a later
// dialogue from completing it again.
void StartDialog::Complete() {
  AskForCutsceneMusic();
  posing.Kill();
  _signalBus->Unsubscribe(this, &StartDialog::OnChatSignal);
  CutsceneCommand::Complete();
}
