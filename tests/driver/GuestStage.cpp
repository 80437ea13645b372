/*
 * Sets up a makeover episode and plays its tasks through small cutscenes built in code. The
 * constructor goes home, downloads the episode if necessary and opens its room. Begin then starts
 * a cutscene, UntilPanel waits for the choices, Pick and Confirm answer them, and UntilStoryEnds
 * waits until the game takes input again. Choose runs this whole chain, while a test that needs to
 * act in between calls the steps itself.
 */
#include "tests/driver/GuestStage.h"

#include "engine/input/Input.h"
#include "game/meta/cutscenes/engine/CutsceneData.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "tests/game/startup/delivery/Delivery.h"
#include "tools/driver/Game.h"

namespace {

void AddStageCommand(CutsceneData& scene, const std::string& name) {
  // Ids count from 1 in the order of the commands: the size is read before the new entry is added,
  // so the first gets 1 and the second 2.
  scene.data.push_back({.commandName = name, .id = int(scene.data.size()) + 1});
}

}  // namespace

GuestStage::GuestStage(Game& game, int episode, bool byHand) : game(game) {
  GameSteps::GoHome(game);
  // Must come before the episode is opened, because a downloadable area isn't on the device yet.
  if (Manager().IsDownloadableArea(episode)) DownloadArea(game, episode);
  MakeoverAllEpisodeManager::Instance->ChangeCurrentEpisode(episode);
  MakeoverAllEpisodeManager::Instance->OpenEpisode(episode, MakeOverSceneViewType::Room, true);
  game.Advance(1.1);
  if (byHand) return;
  for (MainTask& task : Episode().AllMainTasksHolder->AllMainTasks) {
    // Clears both flags, the one for the task's choices and the one for its direct animation,
    // since either could make a task wait for the finger.
    task.SpineTaskChoices.IsInteractabletask = task.DirectSpinePlayData.IsInteractabletask = false;
  }
}

MakeoverEpisodeController& GuestStage::Episode() const { return *MakeoverEpisodeController::Instance; }

SpineTextureChange& GuestStage::Guest() const { return *Episode().spinesViewHandler->GetTargetSpine(1); }

int GuestStage::IdOf(const std::string& thing) const { return Task(thing).MainTaskID; }

MainTask& GuestStage::Task(const std::string& thing) const {
  for (MainTask& task : Episode().AllMainTasksHolder->AllMainTasks) {
    // The dash is part of the match: "hair" finds a picture whose name ends in "-hair", but not
    // one that ends in "-longhair". The first match wins.
    if (task.TaskSprite->name.ends_with("-" + thing)) return task;
  }
  throw DriverFailure("the episode has no task " + thing);
}

// The slot must be fully visible. During a fade, at 0.5 for example, this is still false.
bool GuestStage::Wears(const std::string& slot) const { return Guest().GetAlphaValue(slot) == 1; }

void GuestStage::Begin(std::initializer_list<std::string> things) {
  CutsceneData scene{.name = "tasks"};
  for (const std::string& thing : things) {
    AddStageCommand(scene, "StartSkinSetSelection");
    // The parameter belongs to the command that was just added, so this must follow
    // AddStageCommand directly.
    scene.data.back().AddParam("SkinSetId", IdOf(thing));
  }
  CutsceneManager::Instance->PlayCutsceneByData(scene);
}

void GuestStage::BeginReveal() {
  CutsceneData scene{.name = "reveal"};
  AddStageCommand(scene, "RevealCommand");
  CutsceneManager::Instance->PlayCutsceneByData(scene);
}

bool GuestStage::IsStoryWaiting() const { return CutsceneManager::Instance->IsAnyCutsceneRunning(); }

void GuestStage::UntilPanel() {
  game.Until("the choice panel", [] { return MakeOverChoiceScrollGenerator::Instance->IsOpen(); });
  game.Advance(0.8);
}

void GuestStage::UntilStoryEnds(double limit) {
  game.Until("the cutscene's end", [this] { return !IsStoryWaiting(); }, limit);
  // Input can stay blocked for a moment after the cutscene has ended, and a tap in that time would
  // be lost.
  game.Until("fingers are let through", [] { return !Input::IsBlocked(); });
  game.Advance(1);
}

void GuestStage::Pick(int column, int option) { game.Tap(Concat("column-", column, "/option-", option)); }

void GuestStage::Switch(const std::string& thing) {
  game.Tap(Concat("ChoicePanel/task-", IdOf(thing)));
  game.Advance(1.1);
}

void GuestStage::Confirm() { game.Tap("ChoicePanel/ok"); }

void GuestStage::Choose(const std::string& thing, std::initializer_list<int> options) {
  int column = 0;
  // Each option gets its own cutscene, and the column moves on by one. Options {1, 2} pick option
  // 1 in column 0, then start the task again and pick option 2 in column 1.
  for (const int option : options) {
    Begin({thing});
    UntilPanel();
    Pick(column++, option);
    Confirm();
    UntilStoryEnds();
  }
}
