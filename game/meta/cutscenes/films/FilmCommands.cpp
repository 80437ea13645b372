/*
 * Plays films as steps of a cutscene. StoryVideoPlayCommand takes a template from the resources or
 * from the download of its area, spawns it in the main canvas and completes when the film ends.
 * Its paths all lead through Play, where a null template means that the command logs an error and
 * completes, so that the cutscene goes on without the film.
 */
#include "game/meta/cutscenes/films/FilmCommands.h"

#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/meta/cutscenes/films/SequencialSpinePlay.h"
#include "game/meta/cutscenes/films/SequencialSpinePlayVideo2.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(StoryVideoPlayCommand);

void StoryVideoPlayCommand::ProcessCommandData() {
  templateName = commandData.GetParam("templateName");
  areaId = commandData.GetIntParam("AreaID");
}

void StoryVideoPlayCommand::Execute() {
  // Instace keeps the film that was created first, so Play could not reach a second one of the
  // same class through it.
  if (SequencialSpinePlayVideo2::Instace || SequencialSpinePlay::Instace) return Play(nullptr);
  if (!MyAssetBundleManager::instance->IsDownloadableArea(areaId)) {
    if (templateName.empty()) Log::Error("Prefab is null from resources");
    return Play(Assets::Load<Template>(templateName));
  }
  // Doesn't wait for a download. If the area isn't on the device yet, the cutscene goes on without
  // the film.
  if (!MyAssetBundleManager::instance->IsAreaLocallyCached(areaId)) return Play(nullptr);
  CacheAssetBundlesController::Instance->GetStartingVideoFromAssetBundle(areaId, {this, &StoryVideoPlayCommand::Play});
}

void StoryVideoPlayCommand::Play(std::shared_ptr<const Template> film) {
  if (film) film->Spawn(Scenes::Find("MainCanvas"));
  // Spawn has to run the film's OnCreated before it returns, because that is what sets Instace.
  if (!film || !SequencialSpinePlayVideo2::Instace) {
    Log::Error("Cant Find Video Prefab", areaId);
    return Complete();
  }
  // At its end a film sets the game back to normal speed. If the fast-forward is still on, start it again.
  SequencialSpinePlayVideo2::Instace->StartPlay({this, [this] {
                                                   CutsceneSkipController::ResumeIf(
                                                       CutsceneSkipController::IsSkipping());
                                                   Complete();
                                                 }});
}

void VideoPlayerCommand::Execute() {
  SequencialSpinePlay::Instace ? SequencialSpinePlay::Instace->StartPlay(Completion()) : Complete();
}
