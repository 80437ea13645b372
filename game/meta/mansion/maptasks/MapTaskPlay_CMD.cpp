/*
 * Looks up an object by the name in the command's parameter and starts its one-time animation. The
 * command completes when the animation reports back.
 */
#include "game/meta/mansion/maptasks/MapTaskPlay_CMD.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/mansion/maptasks/MapTaskPlayInScene.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/audio/AudioTags.h"

REGISTER(MapTaskPlay_CMD);

void MapTaskPlay_CMD::ProcessCommandData() {
  _SceneObjectObjectUniqueName = commandData.GetParam("SceneObjectObjectUniqueName");
}

void MapTaskPlay_CMD::Execute() {
  const std::string& name = _SceneObjectObjectUniqueName;
  DebugClass::DebugErrorMessage("Found : ", name);
  const GameObject* const object = name.empty() ? nullptr : Scenes::Find(name);
  MapTaskPlayInScene* const animation = object ? object->Get<MapTaskPlayInScene>() : nullptr;
  if (!animation) {
    Log::Error("MapTaskPlay_CMD: there is nothing to play called \"", name, "\"");
    // No animation will call Completion() in this case, so the command has to complete itself. An
    // empty name ends here too, without a search.
    return Complete();
  }
  animation->PlayAnimation(Completion());
  if (name == kBreakingLamp && AudioManager::Instance)
    AudioManager::Instance->PlayMapAUDIO(AudioTags::StreetLightBreak);
}
