/*
 * Downloads, opens and furnishes the rooms of episodes, and collects their progress entries. Open
 * and the "slots" command go through DownloadEpisode, which needs the main scene and a known
 * episode number. Furnish works on the current area, so a room has to be open first. CollectSlots
 * only reads templates and opens no room.
 */
#include "tools/driver/Rooms.h"

#include "engine/bundles/Bundle.h"
#include "engine/files/Assets.h"
#include "engine/json/Json.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/makeover/episodes/SlotCollector.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"
#include "game/meta/quests/engine/Lookup.h"
#include "game/meta/quests/story/StoryQuestCollection.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/delivery/screens/DownloadCanvasScript.h"
#include "tools/driver/Game.h"
#include "tools/driver/Script.h"

namespace {

void DownloadEpisode(Game& game, int episode) {
  if (!MakeoverAllEpisodeManager::Instance) throw DriverFailure("the rooms are in the main scene: use \"home\" first");
  const auto story = Lookup::Collection<StoryQuestCollection>("StoryQuests");
  // Without this check, a wrong number would go on to the download instead of getting a clear
  // message.
  if (std::ranges::count(story->StoryQuests, episode, &StoryQuest::EpisodeNo) == 0)
    throw DriverFailure(Concat("there is no episode ", episode));
  const Ref<MyAssetBundleManager> bundles = MyAssetBundleManager::instance;
  // An episode that is already cached needs neither the download nor the wait.
  if (bundles->IsAreaLocallyCached(episode)) return;
  bundles->Run(bundles->GetAssetBundle(episode, DownloadStringType::Area_OR_EpisodeID, {bundles, [] {}}));
  // The download runs over several frames, so the game is stepped until the cache lists the
  // episode, with a limit of 60 instead of the usual one.
  game.Until(
      "the episode's bundle",
      [&] { return CacheAssetBundlesController::Instance->allBundleAreasCached.contains(episode); }, 60);
  game.Step(3);
  if (DownloadCanvasScript::Instance) DownloadCanvasScript::Instance->CheckForDownloadButton();
}

const bool kRoomVerb = Script::AddVerb("room EPISODE RENEWED STATE", [](Game& game, Words& words) {
  // The numbers are read in the order of the command, since each initialiser is finished before
  // the next begins. Keep that order.
  const int episode = int(words.Number()), renewed = int(words.Number()), state = int(words.Number());
  words.End();
  Rooms::Open(game, episode);
  Rooms::Furnish(game, renewed, state);
  return Script::Answer{};
});

const bool kSlotsVerb = Script::AddVerb("slots EPISODE", [](Game& game, Words& words) {
  const int episode = int(words.Number());
  words.End();
  // Makes sure that the templates are on the device, which CollectSlots requires.
  DownloadEpisode(game, episode);
  return Script::Answer{Json::Write(Rooms::CollectSlots(episode))};
});

}  // namespace

MakeoverEpisodeController& Rooms::Open(Game& game, int episode) {
  DownloadEpisode(game, episode);
  MakeoverAllEpisodeManager& episodes = *MakeoverAllEpisodeManager::Instance;
  episodes.OpenEpisode(episode, MakeOverSceneViewType::Room, true);
  // OpenEpisode doesn't finish the room at once. Callers such as Furnish need the restored one, so
  // the reference is returned only after the wait.
  game.Until("the episode", [&] { return episodes.ActiveEpisodeController->IsRestored(); });
  return *episodes.ActiveEpisodeController;
}

void Rooms::Furnish(Game& game, int renewed, int state) {
  for (MyMapTask* const thing : MyMapTaskController::instance->GetTaskOfCurrentArea()) {
    // `renewed` counts down past 0. With 2 and three things, the first two get `state` and the
    // third gets 0. With 0 or less, all get 0.
    thing->GenerateStateOnDemand(renewed-- > 0 ? state : 0, false, true);
  }
  game.Step();
}

std::vector<MakeoverTaskProgressData> Rooms::CollectSlots(int episode) {
  const MakeoverAllEpisodeManager& episodes = *MakeoverAllEpisodeManager::Instance;
  const TemplatePtr downloaded = episodes.GetEpisodeTemplateFromAssetBundle(episode);
  SlotCollector collector;
  collector.Quests = Assets::Load<StoryQuestCollection>("_sources/collections/StoryQuests");
  // The downloaded template comes first, and the local one serves episodes without a bundle
  // template.
  collector.EpisodeData = {{episode, downloaded ? downloaded : episodes.GetEpisodeTemplateFromLocal(episode)}};
  collector.TargetEpisodesForOperation = {episode};
  if (!collector.CollectData()) throw DriverFailure(Concat("there is no episode ", episode));
  // Fills the table that the next line returns, so it must run after CollectData has succeeded.
  collector.AddToMakeoverTaskProgressSO();
  return collector.MainDataSO.makeoverTaskProgressDatas;
}
