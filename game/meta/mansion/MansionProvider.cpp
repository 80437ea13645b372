/*
 * Forwards each call to the object that does the work and keeps no state of its own. Most
 * functions look up a static instance at the moment of the call and test it for null, so they also
 * work while no such object exists. The two data checks ask a container for their manager instead.
 * IsChoiceOpen is the shared test for the choice panel: CanUseRoom and CloseChoices both build on
 * it.
 */
#include "game/meta/mansion/MansionProvider.h"

#include "engine/inject/Container.h"
#include "engine/inject/Signals.h"
#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/meta/cutscenes/commands/SkinSetCollection.h"
#include "game/meta/makeover/characters/RevealController.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"
#include "game/meta/mansion/episodes/AreaChangeRefreshController.h"
#include "game/meta/mansion/episodes/EpisodesAvailableInGame.h"
#include "game/meta/mansion/episodes/MansionAreaDataManager.h"
#include "game/meta/mansion/episodes/TasksUIManager.h"
#include "game/meta/mansion/items/ItemDataManager.h"
#include "game/meta/mansion/items/ItemInteractionManager.h"
#include "game/meta/mansion/selector/ChoiceSelectController.h"

namespace {

// Null while there is no episode manager, so each caller below tests the result before using it.
MakeoverAllEpisodeManager* Episodes() { return MakeoverAllEpisodeManager::Instance; }

}  // namespace

// Created at every start of the game, also when it restarts within the same process.
MansionProvider::MansionProvider() {
  Provide(this);
  // A static keeps its value when the game restarts within the process, so the flag from the run
  // before has to be reset by hand.
  MakeoverAllEpisodeManager::IsLatestSet = false;
  // The game may have restarted with another player's progress, or with progress from another device. Forget which
  // episodes the list has shown locked.
  EpisodesAvailableInGame::LockedEpisodesIds.clear();
}

// A missing reveal controller or HUD counts as no obstacle, but a missing episode manager makes
// the answer false.
bool MansionProvider::CanUseRoom() const {
  const Ref<RevealController> reveal = RevealController::Instance;
  // The active skip button is taken as the sign that a reveal is running. Both the controller and
  // its button can be null, so each is tested before the next step.
  const bool isRevealing = reveal && reveal->skipButton && reveal->skipButton->IsActive();
  const Ref<SceneButtonsUI> hud = SceneButtonsUI::Instance;
  return Episodes() && !isRevealing && !(hud && hud->IsVisiting()) && !IsChoiceOpen();
}

// A panel that isn't open but still plays counts as open too. This keeps the room blocked until
// the panel has come to rest.
bool MansionProvider::IsChoiceOpen() const {
  const Ref<MakeOverChoiceScrollGenerator> panel = MakeOverChoiceScrollGenerator::Instance;
  return panel && (panel->IsOpen() || panel->IsPlaying());
}

bool MansionProvider::IsTaskSkipRunning() const { return CharacterSpinePlayableController::isSkipRunning; }

void MansionProvider::GenerateInitialEpisode() {
  if (Episodes()) Episodes()->GenerateInitialEpisode();
}

// The number is static and can be read even without a manager, so the manager's presence decides
// whether it is passed on. An empty result means that no episode is shown.
std::optional<int> MansionProvider::ShownEpisode() const {
  return Episodes() ? std::optional(MakeoverAllEpisodeManager::OnScreenEpisode) : std::nullopt;
}

void MansionProvider::RemoveFromViewSetter(int area) {
  if (Episodes()) Episodes()->RemoveFromViewSetter(area);
}

void MansionProvider::OpenEpisodeRoom(int area) {
  if (Episodes()) Episodes()->ShowStorysRoom(area);
}

void MansionProvider::OpenCurrentEpisode() {
  if (Episodes()) Episodes()->OpenCurrentEpisode();
}

// Returns true if a choice was open when called, even if nothing was pressed. While the panel
// plays, the press is left out and the call only reports the panel, so true doesn't mean that the
// panel is closed already.
bool MansionProvider::CloseChoices() {
  if (!IsChoiceOpen()) return false;
  const Ref<MakeOverChoiceScrollGenerator> panel = MakeOverChoiceScrollGenerator::Instance;
  if (!panel->IsPlaying()) panel->OnPressClockClick();
  return true;
}

void MansionProvider::ListenToSkinSelection(Callback<bool> handler) {
  Signals& signals = Signals::Process();
  // If the signal isn't declared yet, the handler is dropped and will never be called. Listen only
  // after the declaration.
  if (!signals.IsDeclared<SkinSelectionSignal>()) return;
  signals.Subscribe<SkinSelectionSignal>(
      handler.Life(), [handler](const SkinSelectionSignal& signal) { handler(signal.IsInSelectionMode); });
}

bool MansionProvider::IsAreaDataReady() const { return Container::Process().Get<MansionAreaDataManager>()->IsReady(); }

// The item manager is looked up in the main scene's container, while the area manager above comes
// from the container of the whole process.
bool MansionProvider::IsItemDataReady() const {
  return Container::Of(Scenes::Get(SceneNames::kMain)).Get<ItemDataManager>()->IsReady();
}

void MansionProvider::ProcessTasks() {
  if (TasksUIManager::Instance) TasksUIManager::Instance->Process();
}

void MansionProvider::DisableInteraction(std::string_view key) {
  if (ItemInteractionManager::Instance) ItemInteractionManager::Instance->DisableInteraction(key);
}

void MansionProvider::EnableInteraction(std::string_view key) {
  if (ItemInteractionManager::Instance) ItemInteractionManager::Instance->EnableInteraction(key);
}

void MansionProvider::RefreshCutsceneCollection() {
  if (AreaChangeRefreshController::Instance) AreaChangeRefreshController::Instance->RefreshCutsceneCollection();
}

bool MansionProvider::IsAnyCutsceneRunning() const {
  return ChoiceSelectController::instance && ChoiceSelectController::instance->IsAnyCutsceneRunning();
}
