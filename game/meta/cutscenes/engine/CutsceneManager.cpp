/*
 * Takes a cutscene from its data record to its end. The play functions build a Cutscene with its
 * commands, make it the current one, start it and return a promise for its end. The shared state
 * is currentCutscene: while it is set, SetCutscene refuses any other, and OnCutsceneComplete
 * clears it. Music, HUD and the signal are switched at the start and again at the end. The
 * validations build cutscenes in the same way, but don't start them.
 */
#include "game/meta/cutscenes/engine/CutsceneManager.h"

#include <algorithm>
#include <stdexcept>

#include "engine/inject/Container.h"
#include "engine/objects/Log.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/meta/cutscenes/engine/CutsceneDataManager.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"

REGISTER(CutsceneManager);

namespace {

constexpr float kCutsceneMusicVolume = 0.7f;
constexpr float kMusicVolumeAfterwards = 0.5f;
constexpr float kBlockAtStartSeconds = 0.2f;
constexpr float kBlockAtFirstLevelSeconds = 2;
constexpr float kPollSeconds = 0.5f;
// How long the HUD stays hidden for a cutscene that is expected to follow. If none has started by then, the HUD comes
// back.
constexpr float kLongestGapSeconds = 1;

void BlockInputFor(float seconds) {
  if (ProcessInputBlocker::Instance) ProcessInputBlocker::Instance->BlockUiInteraction(true, seconds);
}

void WriteProgressToCloud() {
  IFirebaseDataSave& cloudSave = *Container::Process().Get<IFirebaseDataSave>();
  cloudSave.WriteAllLocalDataToServer({Forever(), [](bool written) {
                                         if (written) DebugClass::DebugErrorMessage("WriteAllSuccess");
                                       }});
}

}  // namespace

void CutsceneManager::Describe(Description<CutsceneManager>& type) {
  type.Inject(&CutsceneManager::_cutsceneDataManager)
      .Inject(&CutsceneManager::_container)
      .Inject(&CutsceneManager::_signalBus)
      .Call("PlayLastCutscene", &CutsceneManager::PlayLastCutscene)
      .Call("ListNotFinishedCommands", &CutsceneManager::ListNotFinishedCommands)
      .Call("ListCurrentStateOfCommands", &CutsceneManager::ListCurrentStateOfCommands)
      .Call("RequirementValidation", &CutsceneManager::RequirementValidation);
}

// The lookups read the collection of the data manager, so that manager has to be ready first.
bool CutsceneManager::CanInitialize() { return _cutsceneDataManager->IsReady(); }

Routine CutsceneManager::InitializeManager() {
  SetManagerReady();
  co_return;
}

Promise<> CutsceneManager::PlayCutsceneByName(std::string_view name, int playedCommands, Callback<int> onAdvanced) {
  DebugClass::DebugMessageWithColor(Concat("PlayingTaskCutscene=> : ", name), "red");
  try {
    if (auto cutscene = GetCutscene(name)) {
      // Both steps come before Play, which starts the cutscene at once. Afterwards, commands that
      // should be passed over could already be running, and an early advance could go unreported.
      cutscene->PassOver(playedCommands);
      cutscene->OnAdvanced = std::move(onAdvanced);
      return Play(std::move(cutscene));
    }
    Log::Error("Could not find cutscene named:", name, " : Current Area : ", MyDB::GetIntData(DBKeys::ActiveAreaNo));
  } catch (const std::exception& error) {
    Log::Error("Cutscene ", name, " have error, Error : ", error.what());
  }
  return Promise<>::Done();
}

Promise<> CutsceneManager::PlayCutsceneById(int id) {
  if (auto cutscene = GetCutsceneById(id)) return Play(std::move(cutscene));
  Log::Warning("Could not find cutscene id:", id);
  return Promise<>::Done();
}

Promise<> CutsceneManager::PlayCutsceneByData(const CutsceneData& record) { return Play(CreateCutscene(record)); }

// If another cutscene is running, SetCutscene refuses and the new one is dropped here.
// StartCutscene then finds that the current one isn't idle, and returns the failed promise.
Promise<> CutsceneManager::Play(std::shared_ptr<Cutscene> cutscene) {
  SetCutscene(std::move(cutscene));
  return StartCutscene();
}

std::shared_ptr<Cutscene> CutsceneManager::GetCutscene(std::string_view name) {
  return GetCutsceneByData(GetCutsceneDataByName(name));
}

std::shared_ptr<Cutscene> CutsceneManager::GetCutsceneById(int id) {
  // The loaded collection goes before the common one. If nothing was loaded, both entries are the
  // common collection, which may be null.
  for (const auto* collection : {_cutsceneDataManager->GetCollection(), _cutsceneDataManager->GetCollectionCommon()}) {
    const CutsceneData* const record = collection ? collection->GetCutsceneDataById(id) : nullptr;
    if (record) return CreateCutscene(*record);
  }
  return nullptr;
}

std::shared_ptr<Cutscene> CutsceneManager::GetCutsceneByData(const CutsceneData* record) {
  return record ? CreateCutscene(*record) : nullptr;
}

std::shared_ptr<Cutscene> CutsceneManager::CreateCutscene(const CutsceneData& record) {
  // The factory gets this manager, so a command can build a further cutscene while its own is
  // being built. If A contains B and B contains A, `building` holds A and B when A is requested
  // again. This line then throws, which ends the recursion, and the handlers below take B and A
  // off the list again.
  if (std::ranges::count(building, record.name) > 0) throw std::invalid_argument(record.name + " contains itself");
  const auto cutscene = std::make_shared<Cutscene>();
  cutscene->CutsceneName = record.name;
  cutscene->CutseneId = record.id;
  cutscene->EpisodeNumber = record.EpisodeNumber();
  const CutsceneCommand::Factory factory(*_container, *this);
  building.push_back(record.name);
  try {
    for (const CutsceneCommandData& command : record.data) {
      cutscene->commandList.push_back(factory.Create(command, *cutscene));
    }
  } catch (...) {
    // The name must go on failure too, or every later attempt to build this cutscene would be
    // taken for one that contains itself.
    building.pop_back();
    throw;
  }
  building.pop_back();
  return cutscene;
}

const CutsceneData* CutsceneManager::GetCutsceneDataByName(std::string_view name) const {
  const CutsceneDataCollection* const collection = _cutsceneDataManager->GetCollection();
  const CutsceneData* const record = collection ? collection->GetCutsceneDataByName(name) : nullptr;
  if (!record) Log::Error(collection ? Concat("CutsceneNotFound", name) : "Collection is null");
  return record;
}

const std::vector<CutsceneData>& CutsceneManager::GetCutsceneDataList() const {
  // The function returns a reference, so the empty list has to outlive the call.
  static const std::vector<CutsceneData> kNone;
  const CutsceneDataCollection* const collection = _cutsceneDataManager->GetCollection();
  return collection ? collection->Cutscenes : kNone;
}

bool CutsceneManager::SetCutscene(std::shared_ptr<Cutscene> cutscene) {
  if (currentCutscene || !cutscene) return false;
  currentCutscene = std::move(cutscene);
  DebugCurrentCutsceneName = currentCutscene->CutsceneName;
  return true;
}

Promise<> CutsceneManager::StartCutscene() {
  if (!currentCutscene || currentCutscene->CurrentState != Cutscene::State::Idle) {
    return Promise<>::Failed("CutsceneManager.StartCutscene Current CutsceneState is not Idle");
  }
  // This second owner keeps the cutscene usable below after OnCutsceneComplete has cleared
  // currentCutscene.
  const std::shared_ptr<Cutscene> cutscene = currentCutscene;
  // Set this before the signal, or a handler could start the same cutscene a second time.
  cutscene->CurrentState = Cutscene::State::Started;
  try {
    AudioManager::Instance->ChangeMusic(MusicThemeAudioClipEnum::MapThemeTwo, kCutsceneMusicVolume, true);
    Log::Info("CutsceneManager cutscene started : ", cutscene->CutsceneName);
    // A running timer means that the last cutscene announced this one and the HUD is still hidden.
    // It is then enough to stop the timer from bringing the HUD back.
    hudsReturn.IsRunning() ? hudsReturn.Kill() : HudHideShowController::Hide.Raise({});
    BlockInputFor(kBlockAtStartSeconds);
    // The signal must go out before the commands start. CutsceneSkipButton clears its hide keys
    // when it receives it, so keys added by the first commands would be lost in the opposite
    // order.
    _signalBus->Fire(CutsceneSignal{true});
    cutscene->Start();
  } catch (const std::exception& error) {
    Log::Error("Cutscene ", cutscene->CutsceneName, " have error, Error : ", error.what());
    // The handler that normally does this is attached further down, so it has to be called by
    // hand. It runs before Complete, so that whoever waits for the promise finds no current
    // cutscene and can start the next one.
    OnCutsceneComplete(cutscene.get());
    cutscene->Complete();
    return cutscene->OnComplete;
  }
  // The timer has to exist before the handler is attached. If the cutscene has already ended
  // within Start, the handler must find the timer to kill it.
  poll = Tween::Every(this, kPollSeconds, &CutsceneManager::Poll);
  // Attached before the caller gets the promise, so the cleanup is registered ahead of the
  // caller's own handlers. The raw pointer is compared with currentCutscene and never
  // dereferenced.
  cutscene->OnComplete.Then(this, [this, played = cutscene.get()] { OnCutsceneComplete(played); });
  return cutscene->OnComplete;
}

// If the last command was completed during a pause, nothing has noticed the cutscene's end. Resuming the cutscene ends
// it.
void CutsceneManager::Poll() {
  OnPolled.Raise(currentCutscene.get());
  if (currentCutscene && currentCutscene->CheckIfAllCommandsCompleted()) currentCutscene->Resume();
}

void CutsceneManager::OnCutsceneComplete(const Cutscene* played) {
  // A report about a cutscene that is no longer the current one is ignored, so the cleanup isn't
  // repeated.
  if (played != currentCutscene.get()) return;
  poll.Kill();
  OnPolled.Raise(nullptr);
  if (MyDB::GetIntData(DBKeys::Level) == 1) BlockInputFor(kBlockAtFirstLevelSeconds);
  // Reading the flag also resets it, so a call of KeepHudAway covers just the gap after this
  // cutscene.
  const bool isFollowed = std::exchange(keepsHudAway, false);
  // Do nothing if the next cutscene has already started: the stage belongs to that one.
  Tween::After(this, characterOutduration, [this, isFollowed] {
    if (currentCutscene) return;
    MakeoverStage::Reset();
    if (isFollowed) MakeoverStage::SendGuestOut();
  });
  const auto showHud = [] { HudHideShowController::Show.Raise(true); };
  const auto bringAllBack = [showHud] {
    MakeoverStage::Reset();
    showHud();
  };
  // StartCutscene finds the timer in hudsReturn and kills it if the next cutscene starts in time.
  // The cast gives both branches the type void.
  isFollowed ? void(hudsReturn = Tween::After(this, kLongestGapSeconds, bringAllBack)) : showHud();
  DebugClass::DebugMessageWithColor("CutScene Completed: ", "green");
  // This comes before the signal, so its handlers already see that no cutscene is running.
  justEnded.push_back(std::exchange(currentCutscene, nullptr));
  Tween::After(this, 0, [this] { justEnded.clear(); });
  _signalBus->Fire(CutsceneSignal{false});
  AudioManager::Instance->ChangeMusic(MusicThemeAudioClipEnum::MapThemeOne, kMusicVolumeAfterwards, true);
  WriteProgressToCloud();
}

bool CutsceneManager::PauseCutscene() {
  if (!currentCutscene || currentCutscene->CurrentState != Cutscene::State::Started) return false;
  Log::Info("CutsceneManager cutscene paused : ", currentCutscene->CutsceneName);
  currentCutscene->Pause();
  return true;
}

void CutsceneManager::ResumeCutscene() {
  if (!currentCutscene || currentCutscene->CurrentState != Cutscene::State::Paused) return;
  Log::Info("CutsceneManager cutscene resumed : ", currentCutscene->CutsceneName);
  currentCutscene->Resume();
}

void CutsceneManager::SkipCutscene() {
  if (currentCutscene) currentCutscene->Skip();
}

void CutsceneManager::ListNotFinishedCommands() const {
  if (!currentCutscene) return;
  for (const auto& command : currentCutscene->commandList) {
    // Commands that haven't begun are left out, although they aren't finished either.
    if (command->CurrentState != CutsceneCommand::State::Started) continue;
    Log::Info(command->commandData.id, ". ", command->commandData.commandName, " not finished.");
  }
}

void CutsceneManager::ListCurrentStateOfCommands() const {
  if (!currentCutscene) return;
  for (const auto& command : currentCutscene->commandList) Log::Info(command->commandData.id, ". ", *command);
}

template <class F>
void CutsceneManager::ValidateEach(F validate) {
  // The flag is shared by all factories, so it has to be true again when the loop is done.
  // Catching errors inside the loop ensures that a bad record neither prevents this nor stops the
  // check of the records after it.
  CutsceneCommand::Factory::ProcessCommandData = false;
  for (const CutsceneData& record : GetCutsceneDataList()) {
    try {
      if (record.status != "0") validate(record);
    } catch (const std::exception& error) {
      Log::Error("Cutscene ", record.name, " have error, Error : ", error.what());
    }
  }
  CutsceneCommand::Factory::ProcessCommandData = true;
}

void CutsceneManager::RequirementValidation() {
  ValidateEach([this](const CutsceneData& record) {
    // Duplicates are checked first because they blur the next check: HasInvalidRequirements takes
    // an id as resolved as soon as one of its commands is. Each return ends the work on this
    // record, so the later steps are left out.
    if (record.HasDuplicateIdsWithRequirements()) return Log::Error(record.name, " has duplicate id's.");
    if (record.HasInvalidRequirements()) return Log::Error(record.name, " cannot complete their requirements.");
    // The result isn't needed. An unknown command or a cutscene that contains itself throws here,
    // and ValidateEach logs it.
    CreateCutscene(record);
  });
}

void CutsceneManager::ParseValidation() {
  ValidateEach([this](const CutsceneData& record) {
    const std::shared_ptr<Cutscene> cutscene = CreateCutscene(record);
    for (const auto& command : cutscene->commandList) {
      // Caught for each command, so the log names the one that failed and the rest of the cutscene
      // is still checked.
      try {
        command->ProcessCommandData();
      } catch (const std::exception& error) {
        Log::Error(record.name, " id:", command->commandData.id, " command:", command->commandData.commandName,
                   " failed to process validation.\n", error.what());
      }
    }
  });
}
