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
#include "game/shell/audio/AudioManager.h"

REGISTER(StartDialog);

namespace {

constexpr float kGuestPoseSeconds = 1;
constexpr float kGuestExitSeconds = 0.3f;

bool HasGuest(const MansionChat& dialog) {
  const auto isGuest = [](const Speaker& speaker) { return speaker.spriteName.starts_with('C'); };
  return std::ranges::any_of(dialog.speechs,
                             [&](const Speech& speech) { return std::ranges::any_of(speech.speakersList, isGuest); });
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
  _dialog = _dialogDataManager->GetCollection().GetDialogById(commandData.GetParam("DialogId"));
}

void StartDialog::Execute() {
  if (CutsceneSkipController::IsSkipping()) return ExecuteInstant();
  if (!_dialog) {
    Log::Error("StartDialog:: Dialog Null::", commandData);
    return Complete();
  }
  _signalBus->Subscribe(this, &StartDialog::OnChatSignal);
  AudioManager::Instance->ChangeMusic(MusicThemeAudioClipEnum::DialogMusic);
  if (!MakeoverStage::IsGuestShown()) return OpenWindow();
  const bool takesPart = HasGuest(*_dialog);
  takesPart ? MakeoverStage::View()->SetAnimatedDialogueSpineView() : MakeoverStage::View()->StepAside();
  posing = Tween::After(this, takesPart ? kGuestPoseSeconds : kGuestExitSeconds, &StartDialog::OpenWindow).SetScaled();
}

// The player may have asked to skip while the guest was taking his place.
void StartDialog::OpenWindow() {
  if (CutsceneSkipController::IsSkipping()) return Complete();
  if (!Fault::Guard("dialogue", _dialog->id, [this] { _dialogManager->StartDialog(*_dialog); })) Complete();
}

void StartDialog::OnChatSignal(const MansionChatSignal& signal) {
  if (!signal.IsStarted) Complete();
}

void StartDialog::Skip() {
  AskForCutsceneMusic();
  cutscene->ExecutionMode = CutsceneExecutionMode::Skip;
  posing.Complete();
}

void StartDialog::Complete() {
  AskForCutsceneMusic();
  posing.Kill();
  _signalBus->Unsubscribe(this, &StartDialog::OnChatSignal);
  CutsceneCommand::Complete();
}
