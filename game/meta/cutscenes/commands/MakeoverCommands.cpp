/*
 * Runs the make-over steps of a cutscene by handing them to the task, episode and reveal
 * controllers. Each Execute either completes directly or passes its completion on as a callback,
 * and the cutscene depends on that to go on. Skin set tasks are looked up anew on each use, and a
 * failed lookup is logged instead of stopping the story.
 */
#include "game/meta/cutscenes/commands/MakeoverCommands.h"

#include <algorithm>
#include <stdexcept>

#include "engine/files/Assets.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Log.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/meta/cutscenes/engine/Cutscene.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/meta/makeover/characters/RevealController.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"

namespace {

constexpr char kSkinSet[] = "SkinSetId";

}  // namespace

REGISTER(StartSkinSetSelection);
REGISTER(SetEpisodeCommand);
REGISTER(SetDefaultCommand);
REGISTER(RevealCommand);

void StartSkinSetSelection::Execute() {
  const auto play = [this](SkinSetData skinSet) {
    skinSet.isBegunAnew = IsFirst();
    MyMapTaskController::instance->PlayTask(skinSet, {this, &CutsceneCommand::Complete});
  };
  // A task that can't be played is passed over, otherwise the cutscene would wait for it forever.
  if (!Try(play)) Complete();
}

void StartSkinSetSelection::SetStage() {
  Try([](const SkinSetData& skinSet) {
    if (MyMapTaskController::instance) MyMapTaskController::instance->SetStageOf(skinSet);
  });
}

bool StartSkinSetSelection::Try(const std::function<void(const SkinSetData&)>& action) const {
  try {
    // The action runs inside the try block too, so its exceptions are logged like those of the
    // lookup.
    action(GetSkinSet());
    return true;
  } catch (const std::exception& error) {
    Log::Error("Task Id ", commandData.GetOptionalParam(kSkinSet, "0"), " :: ", error.what());
    return false;
  }
}

SkinSetData StartSkinSetSelection::GetSkinSet() const {
  const int id = commandData.GetIntParam(kSkinSet);
  const auto skins = Assets::Load<SkinSetCollection>(SkinSetCollection::kPath);
  const SkinSetData* const skinSet = skins ? skins->GetSkinSet(id) : nullptr;
  // Relies on the order of MakeOverTaskType: kinds after Decoration are refused.
  if (!skinSet || skinSet->TaskType > MakeOverTaskType::Decoration) throw std::invalid_argument("no such skin set");
  // Returned as a copy, so Execute can set isBegunAnew without changing the loaded collection.
  return *skinSet;
}

bool StartSkinSetSelection::IsFirst() const {
  const auto playsSame = [&](const auto& command) {
    return command->commandData.commandName == commandData.commandName &&
           command->commandData.GetOptionalParam(kSkinSet, "") == commandData.GetOptionalParam(kSkinSet, "");
  };
  // The search stops at this command at the latest, as it matches itself. If two commands name
  // skin set 12, the first gets true and the second false.
  return std::ranges::find_if(cutscene->commandList, playsSame)->get() == this;
}

void StartSkinSetSelection::ExecuteInstant() { Log::Error("ExecuteInstanceCAlled"); }

void SetEpisodeCommand::Execute() {
  // A visit returns before the story's episode number is saved or the current episode changes.
  if (visited != 0) {
    MakeoverAllEpisodeManager::Instance->OpenEpisode(visited, MakeOverSceneViewType::Room, true);
    return Complete();
  }
  const int episode = MyDB::GetIntData(DBKeys::ActiveEpisodeNo);
  MyDB::SETDATA(DBKeys::StoryEpisodeNo, episode);
  MakeoverAllEpisodeManager::Instance->ChangeCurrentEpisode(episode);
  MakeoverAllEpisodeManager::Instance->OpenEpisode(episode, MakeOverSceneViewType::Room, false);
  Complete();
}

// Visiting the cutscene's own episode counts as a return as well: in a cutscene of episode 4, both
// 0 and 4 give true, and 3 gives false.
bool SetEpisodeCommand::BringsStageBack() const { return visited == 0 || visited == cutscene->EpisodeNumber; }

void SetDefaultCommand::Execute() {
  if (_duration <= 0) return Reset();
  Tween::After(this, _duration, &SetDefaultCommand::Reset).SetScaled();
}

void SetDefaultCommand::Reset() {
  MakeoverStage::Reset();
  Complete();
}

void RevealCommand::Execute() {
  RevealController::Instance->SubscriEvent();
  // The skip action completes the command directly. The normal way is a chain of callbacks:
  // RevealRoom, then RevealGuest, then completion.
  RevealController::Instance->SetSkipAction(Completion());
  RevealController::Instance->SetFinalPos({this, &RevealCommand::RevealRoom});
  Tween::After(this, kSecondsBeforeSkip, [this] {
    // The reveal may be over by now, and the button must not appear after it.
    if (CurrentState == State::Started) RevealController::Instance->skipButton->SetActive(true);
  });
}

void RevealCommand::RevealRoom() { RevealController::Instance->RevealBackground({this, &RevealCommand::RevealGuest}); }

void RevealCommand::RevealGuest() { RevealController::Instance->RevealCharacter(Completion(), true, false); }
