/*
 * Turns records into JSON text and back. A record is restored from its container's text when it is
 * first requested, callers then share that object, and Flush writes its current values back into
 * the text. Changes to a record therefore reach the save through Flush.
 */
#include "game/minigames/kit/save/GlobalSave.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/objects/TypeInfo.h"
#include "engine/time/Clock.h"

namespace tilematch {

void SavedDataContainer::Describe(Description<SavedDataContainer>& type) {
  type.Field("hash", &SavedDataContainer::hash).Field("json", &SavedDataContainer::json);
}

void GlobalSave::Describe(Description<GlobalSave>& type) {
  type.Field("saveObjects", &GlobalSave::saveObjects)
      .Field("gameTime", &GlobalSave::gameTime)
      .Field("lastExitTime", &GlobalSave::lastExitTime);
}

void GlobalSave::Initialise(float time) { lastFlushTime = Time = time; }

std::shared_ptr<ISaveObject> GlobalSave::GetSaveObject(int hash, std::shared_ptr<ISaveObject> fresh,
                                                       const ValueType& type) {
  const auto found = std::ranges::find(saveObjects, hash, &SavedDataContainer::hash);
  SavedDataContainer& container =
      found != saveObjects.end() ? *found : saveObjects.emplace_back(SavedDataContainer{hash});
  if (container.Restored()) return container.saveObject;
  // The dynamic_cast to void* gives the start of the whole object, which `type` describes.
  if (!container.json.empty()) Json::ReadValue(dynamic_cast<void*>(fresh.get()), type, Json::Parse(container.json));
  container.type = &type;
  return container.saveObject = std::move(fresh);
}

void GlobalSave::Flush() {
  for (SavedDataContainer& container : saveObjects) {
    // Records that nobody has requested keep the text that was loaded.
    if (!container.Restored()) continue;
    container.saveObject->Flush();
    container.json = container.type->write(dynamic_cast<const void*>(container.saveObject.get())).ToText();
  }
  // Adds just the time since the last flush: from 100 to 130, that is 30.
  gameTime += Time - lastFlushTime;
  lastFlushTime = Time;
  lastExitTime = Clock::Utc().Unix();
}

}  // namespace tilematch
