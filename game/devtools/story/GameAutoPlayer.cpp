/*
 * Runs the story loop as one routine that waits for the game and reacts to it. Work goes from a
 * running cutscene to popups, the task list, the cutscene of the task and popups again. Signals
 * set _skinSelection and _dialog, and the cutscene steps poll these flags. The static switches
 * outlive the component, so a run can be asked for in one scene and start in the next. Stop ends
 * the routine and clears the switches.
 */
#include "game/devtools/story/GameAutoPlayer.h"

#include "engine/inject/Signals.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "engine/ui/Button.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/store/MyDB.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/hud/unlocks/MyTipManager.h"
#include "game/meta/cutscenes/commands/SkinSetCollection.h"
#include "game/meta/cutscenes/dialogue/MansionChatArea.h"
#include "game/meta/cutscenes/dialogue/MansionChatSignal.h"
#include "game/meta/cutscenes/dialogue/MansionChatWindow.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/widgets/TouchDetectors.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(GameAutoPlayer);

namespace {

constexpr float kPause = 2;
constexpr float kAfterEscape = 0.75f;
constexpr float kReadingTime = 3;
constexpr float kBeforeSkinChoice = 0.2f;

// Without a chat window nothing is being typed, so waits on this function end if the window goes
// away.
bool IsTyping() { return MansionChatWindow::Instance && MansionChatWindow::Instance->Speech->isLoading; }

}  // namespace

void GameAutoPlayer::Describe(Description<GameAutoPlayer>& type) {
  type.Inject(&GameAutoPlayer::_popupManager)
      .Inject(&GameAutoPlayer::_signalBus)
      .Inject(&GameAutoPlayer::_cutsceneManager)
      .Inject(&GameAutoPlayer::_cheatManager)
      .Inject(&GameAutoPlayer::_loadingManager)
      .Inject(&GameAutoPlayer::_tipManager)
      .Field("TaskButton", &GameAutoPlayer::TaskButton)
      .Field("StopButton", &GameAutoPlayer::StopButton);
}

// ItemIndex counts from 1 and the result from 0: 1 gives 0, and 2 gives 1.
int GameAutoPlayer::GetItemIndex() { return ItemIndex != 0 ? ItemIndex - 1 : Random::Range(0, 2); }

void GameAutoPlayer::OnCreated() {
  StopButton->OnClick.Add(this, &GameAutoPlayer::Stop);
  _signalBus->Subscribe<MainSceneLoaderCompleteSignal>(this, [this] { OnSceneReady(); });
  _signalBus->Subscribe<SkinSelectionSignal>(
      this, [this](const SkinSelectionSignal& signal) { _skinSelection = signal.IsInSelectionMode; });
  _signalBus->Subscribe<MansionChatSignal>(this,
                                           [this](const MansionChatSignal& signal) { _dialog = signal.IsStarted; });
}

void GameAutoPlayer::OnSceneReady() {
  // The flag stays set, so a run starts after each scene load until Stop clears it.
  if (RunAfterSceneLoad) Run();
}

void GameAutoPlayer::Run() {
  if (!_cheatManager->CanCheat()) return;
  // Ends a run that is still going. Otherwise two loops would press the same buttons.
  StopAll();
  _routine = Component::Run(Work());
}

void GameAutoPlayer::Stop() {
  _routine.Stop();
  StopButton->Object().SetActive(false);
  // If RunAfterSceneLoad stayed true, the next scene would start the player again.
  RunAfterSceneLoad = RunWithMatch3 = false;
  Clock::SetScale(1);
  Log::Info("AutoPlayer durduruldu.");
}

Routine GameAutoPlayer::Work() {
  StopButton->Object().SetActive(true);
  Log::Info("AutoPlayer 2 saniye sonra başlayacak.");
  co_await Seconds(kPause);
  // Without RunWithMatch3 this repeats until it is stopped. With it, one pass is made at most, and
  // then the level is loaded.
  do {
    co_await CheckCutscene("Pre");
    co_await CheckPopups();
    // Without a star the task list is not opened, and the loop is left for the board.
    if (RunWithMatch3 && MyDB::GetIntData(DBKeys::StarStorage) == 0) break;
    co_await PlayTask();
    co_await CheckPopups();
    Log::Info("AutoPlayer Cutscene başlaması bekleniyor.");
    // PlayTask returns as soon as the list has closed, which may be before the cutscene starts.
    // Without this wait, CheckCutscene could find nothing running and return at once.
    co_await Until([this] { return _cutsceneManager->IsAnyCutsceneRunning(); });
    co_await CheckCutscene("Post");
    co_await CheckPopups();
    Log::Info("AutoPlayer Cutscene bitti.");
  } while (!RunWithMatch3);
  GoToBoard();
}

Routine GameAutoPlayer::PlayTask() {
  Log::Info("AutoPlayer Task popup açılıyor.");
  TaskButton->Click();
  // Gives null both when no popup is open and when a different one is in front, so the wait goes
  // on in both cases.
  const auto front = [this] { return dynamic_cast<TasksPopup*>(_popupManager->CurrentPopup()); };
  co_await Until(front);
  Log::Info("AutoPlayer Task popup açıldı.");
  Log::Info("AutoPlayer Task popup animasyonları bekleniyor.");
  const Ref<TasksPopup> list = front();
  // The list may be closed during its animations. The null check then ends the wait.
  co_await Until([&] { return !list || list->IsReady(); });
  Log::Info("AutoPlayer TaskProgressReward var mı diye bakılıyor.");
  Log::Info("AutoPlayer Rastgele bir task oynatılacak.");
  Log::Info("AutoPlayer Task başlatıldı.");
  Log::Info("AutoPlayer TaskPopupin kapanması bekleniyor.");
  // Asks whether the list is open at all, not whether it is in front, so a popup on top of it
  // doesn't end the wait.
  co_await While([this] { return _popupManager->IsOpen<TasksPopup>(); });
}

Routine GameAutoPlayer::CheckPopups() {
  Log::Info("AutoPlayer Cutscene Öncesi popup cikacak mi bekliyor.");
  // Gives popups two seconds to appear. One that comes later is not seen by this call.
  co_await Seconds(kPause);
  while (_popupManager->IsAnyPopupOpen()) {
    Log::Info("AutoPlayer popupin kapanmasini bekliyor.");
    EscapePopup();
    // Leaves time for closing before the next look. Popups are handled one at a time, so three in
    // a row take at least 2.25 seconds.
    co_await Seconds(kAfterEscape);
  }
}

Routine GameAutoPlayer::CheckCutscene(std::string prefix) {
  Log::Info("AutoPlayer ", prefix, "Cutscene başladı.");
  while (_cutsceneManager->IsAnyCutsceneRunning()) {
    if (_skinSelection) {
      Log::Info("AutoPlayer Skin selection tarafından durduruldu.");
      co_await Seconds(kBeforeSkinChoice);
      // Nothing here makes the choice. The routine waits for the signal that selection mode has
      // ended.
      co_await While([&] { return _skinSelection; });
      Log::Info("AutoPlayer Skin selection tamamlandı.");
    }
    if (_dialog) co_await PassDialog();
    if (_popupManager->IsOpen("NewspaperPopup")) {
      Log::Info("AutoPlayer NewspaperPopup kapanmasini bekliyor.");
      co_await Seconds(kReadingTime);
      EscapePopup();
      co_await Seconds(kAfterEscape);
    }
    // Without this the loop would spin within one frame when there is nothing to wait for, and the
    // game would freeze.
    co_await NextFrame();
  }
}

Routine GameAutoPlayer::PassDialog() {
  Log::Info("AutoPlayer Dialog tarafından durduruldu.");
  while (_dialog) {
    Log::Info("AutoPlayer Dialog text'in başlaması bekleniyor.");
    // The dialogue can end without another line, so the flag is checked too. Otherwise this would
    // wait for text that never comes.
    co_await Until([this] { return IsTyping() || !_dialog; });
    if (!_dialog) break;
    Log::Info("AutoPlayer Dialog text'in bitmesi bekleniyor.");
    co_await While(IsTyping);
    Log::Info("AutoPlayer Dialog ek süre bekleniyor.");
    co_await Seconds(DialogTextWait);
    Log::Info("AutoPlayer Dialog geçildi.");
    // The window may have closed during the two seconds, so it is looked up again.
    if (MansionChatWindow::Instance) MansionChatWindow::Instance->NextButton->OnPressed({});
  }
  Log::Info("AutoPlayer Dialog tamamlandı.");
}

void GameAutoPlayer::EscapePopup() {
  if (GamePopup* const popup = _popupManager->CurrentPopup()) popup->OnEscapePressed();
}

void GameAutoPlayer::GoToBoard() {
  _tipManager->IsCurrentLevelTip = false;
  _loadingManager->LoadMatch3Scene();
}
