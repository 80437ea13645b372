/*
 * Runs each requested tool as its own routine: wait, spawn a copy below this object, loop its
 * animation with a repeating sound, remove the copy and report. PlayTools gathers these reports
 * for its caller's callback. PutAway finds the copies as children of this object, so they have to
 * stay there.
 */
#include "game/meta/mansion/maptasks/MakeOverMapObjectsToolManager.h"

#include <algorithm>

#include "engine/draw/SkeletonView.h"
#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(MakeOverMapObjectsToolManager);

void MakeOverMapObjectsToolManager::ObjectToolTemplate::Describe(
    Description<MakeOverMapObjectsToolManager::ObjectToolTemplate>& type) {
  type.Field("ToolObject", &MakeOverMapObjectsToolManager::ObjectToolTemplate::ToolObject)
      .Field("ToolType", &MakeOverMapObjectsToolManager::ObjectToolTemplate::ToolType)
      .Field("ToolSound", &MakeOverMapObjectsToolManager::ObjectToolTemplate::ToolSound)
      .Field("LoopTime", &MakeOverMapObjectsToolManager::ObjectToolTemplate::LoopTime);
}

void MakeOverMapObjectsToolManager::Describe(Description<MakeOverMapObjectsToolManager>& type) {
  type.Field("MapObjectTools", &MakeOverMapObjectsToolManager::MapObjectTools);
}

// An unlisted type gives a default entry with no template and no sound, for which PlayNow reports
// failure.
auto MakeOverMapObjectsToolManager::Entry(ObjectToolType toolType) const -> ObjectToolTemplate {
  const auto found = std::ranges::find(MapObjectTools, toolType, &ObjectToolTemplate::ToolType);
  return found == MapObjectTools.end() ? ObjectToolTemplate() : *found;
}

void MakeOverMapObjectsToolManager::PlayTools(Callback<bool> OnCompleteCall,
                                              const std::vector<ObjectTool>& ToolsToPlay) {
  // All reports share one counter, and a failure doesn't lower it. With three tools of which one
  // fails, the two successes bring it from 3 to 1, so the true report never comes.
  const auto report = [OnCompleteCall, left = std::make_shared<size_t>(ToolsToPlay.size())](bool finished) {
    if (!finished || --*left == 0) OnCompleteCall(finished);
  };
  for (const ObjectTool& tool : ToolsToPlay) RunAlways(PlayNow(tool, {this, report}));
}

void MakeOverMapObjectsToolManager::PutAway() {
  // The routines are stopped first, so that none of them goes on working with a tool that is being
  // destroyed.
  StopAll();
  for (GameObject* const tool : Object().Children()) tool->Destroy();
}

Routine MakeOverMapObjectsToolManager::PlayNow(ObjectTool Tool, Callback<bool> PlayStatus) {
  co_await UnscaledSeconds(Tool.ToolTurnOnDelay);
  const Ref<SkeletonView> skeleton = GenerateToolOnGivenPosition(GetToolByToolType(Tool.ToolType), Tool.TransformData);
  if (!skeleton) {
    PlayStatus(false);
    co_return;
  }
  const Running sound = RunAlways(RepeatSound(Tool.ToolType));
  // Plays at least once, even for a loop count of 0. The skeleton is checked again each round,
  // since it may be gone after the wait.
  for (int round = 0; skeleton && round < std::max(Tool.PlayLoopCount, 1); ++round) {
    skeleton->Play(0, Tool.AnimationName);
    co_await Seconds(skeleton->Length(Tool.AnimationName));
  }
  // RepeatSound goes on for as long as the sound and the audio manager exist, so it has to be
  // stopped here.
  sound.Stop();
  // Several tools may work at once, so only the child that contains this skeleton is destroyed.
  for (GameObject* const tool : Object().Children()) {
    if (skeleton && skeleton->Object().IsBelow(*tool)) tool->Destroy();
  }
  PlayStatus(true);
}

Routine MakeOverMapObjectsToolManager::RepeatSound(ObjectToolType toolType) {
  const ObjectToolTemplate tool = Entry(toolType);
  while (tool.ToolSound && AudioManager::Instance) {
    AudioManager::Instance->PlayDirectSFX(tool.ToolSound, 1, false);
    co_await Seconds((tool.LoopTime > 0 ? tool.LoopTime : tool.ToolSound->length) / 2);
  }
}

SkeletonView* MakeOverMapObjectsToolManager::GenerateToolOnGivenPosition(
    const TemplatePtr& tool, const MakeOverToolPositionHelper::ToolTransformData& place) {
  GameObject* const copy = tool ? &tool->Spawn(&Object()) : nullptr;
  SkeletonView* const skeleton = copy ? copy->GetFirstBelow<SkeletonView>(true) : nullptr;
  if (!skeleton) {
    Log::Info("AnimationNotFound");
    if (copy) copy->Destroy();
    return nullptr;
  }
  copy->SetPosition(place.Position);
  // A scale of zero counts as not given and becomes 1, since the tool would otherwise be
  // invisible.
  copy->SetLocalScale(place.Scale == Vec3() ? Vec3::All(1) : place.Scale);
  copy->SetActive(true);
  return skeleton;
}
