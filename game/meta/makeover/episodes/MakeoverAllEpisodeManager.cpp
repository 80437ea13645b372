#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/meta/makeover/characters/RevealController.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(MakeoverAllEpisodeManager);

namespace {

bool ComesInBundle(int area) {
  return MyAssetBundleManager::instance && MyAssetBundleManager::instance->IsAssetBundleArea(area);
}

// Returns the newest episode on this device up to the number `area`, or 0 if there is none.
int NewestOnDevice(int area) {
  while (area >= 1 && ComesInBundle(area) && !MyAssetBundleManager::instance->IsAreaLocallyCached(area)) --area;
  return std::max(area, 0);
}

}  // namespace

void MakeoverAllEpisodeManager::Describe(Description<MakeoverAllEpisodeManager>& type) {
  type.Field("EpisodeSpawnRoot", &MakeoverAllEpisodeManager::EpisodeSpawnRoot)
      .Call("OpenCurrentEpisode", &MakeoverAllEpisodeManager::OpenCurrentEpisode);
}

int MakeoverAllEpisodeManager::GetHighestAvailableEpisode() {
  return std::max(NewestOnDevice(MyDB::GetIntData(DBKeys::StoryEpisodeNo)), 1);
}

void MakeoverAllEpisodeManager::GenerateInitialEpisode() {
  if (ActiveEpisodeController) return;
  if (MyDB::IsNewGameFirstStart && MyDB::GetIntData(DBKeys::Level) < 2) {
    MyDB::IsNewGameFirstStart = false;
    return;
  }
  CurrentEpisode = MyDB::GetIntData(DBKeys::StoryEpisodeNo);
  int view = int(MakeOverSceneViewType::Room);
  // Return to the view that the player opened last, but only in the story's episode. A visit to an earlier episode
  // doesn't outlast the scene.
  if (std::exchange(IsLatestSet, true) && MyDB::HasKey(DBKeys::SelectedEpisodeView) &&
      MyDB::GetIntData(DBKeys::SelectedEpisode) == CurrentEpisode) {
    view = MyDB::GetIntData(DBKeys::SelectedEpisodeView);
  }
  if (IMakeoverEpisodeViewSet* const views = GenerateEpisodeInScene(CurrentEpisode)) return views->SetEpisodeView(view);
  ShowAnyRoom();
}

// Shows the newest room that can be built. A downloaded room may not have been read yet, or its file may be damaged.
void MakeoverAllEpisodeManager::ShowAnyRoom() {
  IsLatestSet = false;
  for (int episode = GetHighestAvailableEpisode(); episode >= 1; --episode) {
    IMakeoverEpisodeViewSet* const views = GenerateEpisodeInScene(episode);
    if (!views) continue;
    CurrentEpisode = OnScreenEpisode;
    return views->SetEpisodeView(MakeOverSceneViewType::Room);
  }
}

// Leaves out the reveal, because it would present a room that isn't finished.
void MakeoverAllEpisodeManager::OpenCurrentEpisode() {
  OpenEpisode(GetHighestAvailableEpisode(), MakeOverSceneViewType::Room, true);
}

void MakeoverAllEpisodeManager::ShowStorysRoom(int episode) {
  ChangeCurrentEpisode(episode);
  if (const Ref<SceneButtonsUI> hud = SceneButtonsUI::Instance; hud && hud->IsVisiting()) hud->EndVisit();
  OpenEpisode(episode, MakeOverSceneViewType::Room, true);
}

void MakeoverAllEpisodeManager::OpenEpisode(int EpisodeId, MakeOverSceneViewType ViewId, bool IgnoreReveal) {
  const Ref<MakeoverEpisodeController> before = ActiveEpisodeController;
  MakeoverEpisodeController* const built = GetEpisodeController(EpisodeId);
  if (before && before != built) {
    // End the reveal if it is running. Otherwise it would go on with the next room and its guest.
    const Ref<RevealController> reveal = RevealController::Instance;
    if (reveal && reveal->skipButton->IsActive()) reveal->SkipReveal();
    before->KeepDueGuestPicture();
    before->Object().SetActive(false);
  }
  if (built) {
    Activate(*built);
    ViewSetters[EpisodeId] = built;
  } else if (GenerateEpisodeInScene(EpisodeId)) {
    RemoveUnusedEpisodes(EpisodeId);
  } else if (before) {
    // The new episode can't be built. Show the last one again.
    Activate(*before);
  }
  const bool hasChanged = before != ActiveEpisodeController.Get();
  if (hasChanged && EpisodeId != CurrentEpisode && !IgnoreReveal && ActiveEpisodeController->EpisodeID == EpisodeId)
    PlayReveal();
  ShowView(EpisodeId, ViewId);
}

void MakeoverAllEpisodeManager::Activate(MakeoverEpisodeController& episode) {
  ActiveEpisodeController = &episode;
  ActiveEpisodeTemplate = &episode.Object();
  OnScreenEpisode = episode.EpisodeID;
  episode.Object().SetActive(true);
}

void MakeoverAllEpisodeManager::ShowView(int episode, MakeOverSceneViewType view) {
  if (const auto* const views = ViewSetters.Find(episode); views && *views) return (*views)->SetEpisodeView(view);
  Log::Error("Episode Not in View Setters ");
  if (ActiveEpisodeTemplate) DebugClass::DebugErrorMessage("Active episode: ", ActiveEpisodeTemplate->Name());
  DebugClass::DebugErrorMessage("ActiveEpisode No : ", MyDB::GetIntData(DBKeys::ActiveEpisodeNo));
}

// Hides the HUD with two requests. The end of the reveal takes back the second one, and the exit button the first.
void MakeoverAllEpisodeManager::PlayReveal() {
  HudHideShowController::Hide.Raise({.makeoverButton = false});
  if (const Ref<SceneButtonsUI> hud = SceneButtonsUI::Instance) {
    hud->ShowExitButton();
    hud->ShowShareButton();
  }
  const Ref<RevealController> reveal = RevealController::Instance;
  if (!reveal) return;
  reveal->skipButton->SetActive(true);
  HudHideShowController::Hide.Raise({});
  reveal->SetSkipAction({this, [] { HudHideShowController::Show.Raise(false); }});
  const auto showGuest = [this, reveal] {
    reveal->RevealCharacter({this, &MakeoverAllEpisodeManager::EndReveal}, true, false);
  };
  reveal->SetFinalPos({this, [this, reveal, showGuest] { reveal->RevealBackground({this, showGuest}); }});
}

void MakeoverAllEpisodeManager::EndReveal() {
  HudHideShowController::Show.Raise(false);
  RevealController::Instance->skipButton->SetActive(false);
  if (ActiveEpisodeController) ActiveEpisodeController->spinesViewHandler->SetDefault();
}

IMakeoverEpisodeViewSet* MakeoverAllEpisodeManager::GenerateEpisodeInScene(int EpisodeID) {
  const int asked = EpisodeID;
  if (EpisodeID < 1) {
    EpisodeID = GetHighestAvailableEpisode();
    DebugClass::DebugErrorMessage("There is no episode ", asked, "; showing ", EpisodeID);
  }
  MakeoverEpisodeController* const episode = Build(EpisodeID);
  if (!episode) {
    DebugClass::DebugErrorMessage("Episode Is Null");
    return nullptr;
  }
  AddEpisodeToList(episode);
  SetEpisodeObjectAnchorsInScene(episode->Object());
  Activate(*episode);
  ViewSetters[asked] = episode;
  return episode;
}

MakeoverEpisodeController* MakeoverAllEpisodeManager::Build(int episode) {
  if (!ComesInBundle(episode)) return Instantiate(episode, GetEpisodeTemplateFromLocal(episode));
  if (!MyAssetBundleManager::instance->IsAreaLocallyCached(episode)) return BuildNewestOnDevice();
  return Instantiate(episode, GetEpisodeTemplateFromAssetBundle(episode));
}

bool MakeoverAllEpisodeManager::CanBuild(int episode) const {
  return !ComesInBundle(episode) || GetEpisodeTemplateFromAssetBundle(episode);
}

MakeoverEpisodeController* MakeoverAllEpisodeManager::BuildNewestOnDevice() {
  const int episode = NewestOnDevice(MyAssetBundleManager::instance->MaxAreaNumberInAssetBundle);
  if (episode == 0) return nullptr;
  OnScreenEpisode = CurrentEpisode = episode;
  // This episode is only a replacement, and the player didn't choose it. The next main scene tries the story's episode
  // again.
  IsLatestSet = false;
  if (MakeoverEpisodeController* const built = GetEpisodeController(episode)) return built;
  if (CanBuild(episode)) return Build(episode);
  if (const auto cache = CacheAssetBundlesController::Instance) cache->RunAlways(cache->AddInCache());
  return nullptr;
}

MakeoverEpisodeController* MakeoverAllEpisodeManager::Instantiate(int episode, const TemplatePtr& source) const {
  auto* const built = source ? source->Spawn<MakeoverEpisodeController>(EpisodeSpawnRoot) : nullptr;
  if (!built) DebugClass::DebugErrorMessage(episode, ": the episode's template was not found");
  return built;
}

MakeoverEpisodeController* MakeoverAllEpisodeManager::GetEpisodeController(int EpisodeId) const {
  for (const Ref<MakeoverEpisodeController>& episode : AllEpisodes) {
    if (episode && episode->EpisodeID == EpisodeId) return episode;
  }
  return nullptr;
}

void MakeoverAllEpisodeManager::AddEpisodeToList(MakeoverEpisodeController* Episode) {
  if (std::ranges::count(AllEpisodes, Episode, &Ref<MakeoverEpisodeController>::Get) == 0)
    AllEpisodes.push_back(Episode);
}

void MakeoverAllEpisodeManager::SetEpisodeObjectAnchorsInScene(GameObject& EpisodeObj) const {
  EpisodeObj.SetParent(EpisodeSpawnRoot, Keep::Local);
  EpisodeObj.SetLocalScale(1);
  EpisodeObj.SetLocalPosition({});
  EpisodeObj.SetSibling(0);
}

// Destroys the episodes that are no longer needed. Compares the numbers of the episodes themselves, because
// `ViewSetters` lists a replacement under the number of the episode that was missing.
void MakeoverAllEpisodeManager::RemoveUnusedEpisodes(int episodeId) {
  for (const Ref<MakeoverEpisodeController>& episode : AllEpisodes) {
    if (!episode || episode == ActiveEpisodeController.Get()) continue;
    if (episode->EpisodeID != episodeId && episode->EpisodeID != CurrentEpisode) episode->Object().Destroy();
  }
  std::erase_if(AllEpisodes, [](const auto& episode) { return !episode; });
  for (const auto& [number, views] : OrderedMap(ViewSetters)) {
    if (!views) ViewSetters.erase(number);
  }
  // Wait until the frame has ended, because destroyed episodes keep their pictures until then.
  Tween::After(this, 0.1f, [] { Assets::FreeUnused(); });
}

void MakeoverAllEpisodeManager::ClearAndReset() {
  ViewSetters.clear();
  for (const Ref<MakeoverEpisodeController>& episode : std::exchange(AllEpisodes, {})) {
    if (episode) episode->Object().Destroy();
  }
}

std::string MakeoverAllEpisodeManager::GetLocalEpisodeTemplatePath(int EpisodeID) const {
  return Concat("MakeOverEpisode", EpisodeID);
}

TemplatePtr MakeoverAllEpisodeManager::GetEpisodeTemplateFromLocal(int EpisodeID) const {
  return Assets::Load<Template>(GetLocalEpisodeTemplatePath(EpisodeID));
}

TemplatePtr MakeoverAllEpisodeManager::GetEpisodeTemplateFromAssetBundle(int EpisodeID) const {
  const Ref<CacheAssetBundlesController> cache = CacheAssetBundlesController::Instance;
  if (!cache) return nullptr;
  const auto found = cache->allBundleAreasCached.find(EpisodeID);
  return found == cache->allBundleAreasCached.end() ? nullptr : found->second;
}
