/*
 * Ties the names in the data of an area to the members that hold its resources and tasks. The
 * types come in pairs, in which the outer one holds the inner one as its single field.
 */
#include "game/startup/shelf/BundleResourceCollections.h"

// The strings are the names used in the data, so they must change together with it. A member can
// be renamed without touching the data.
void ResourcesCollection::Describe(Description<ResourcesCollection>& type) {
  type.Field("CutsceneDataCollection", &ResourcesCollection::CutsceneDataCollection)
      .Field("TaskIcons", &ResourcesCollection::TaskIcons)
      .Field("CharacterBIO", &ResourcesCollection::CharacterBIO)
      .Field("CharacterDialogues", &ResourcesCollection::CharacterDialogues)
      .Field("EpisodeImage", &ResourcesCollection::EpisodeImage)
      .Field("LocatorsTemplate", &ResourcesCollection::LocatorsTemplate)
      .Field("MapAudioClipSO", &ResourcesCollection::MapAudioClipSO)
      .Field("SpeakerEmotionSO", &ResourcesCollection::SpeakerEmotionSO)
      .Field("SuspenseImageBetweenTheChat", &ResourcesCollection::SuspenseImageBetweenTheChat)
      .Field("SuspenseImageOfInventory", &ResourcesCollection::SuspenseImageOfInventory);
}

void BundleResourceCollections::Describe(Description<BundleResourceCollections>& type) {
  type.Field("ResourceDatas", &BundleResourceCollections::ResourceDatas);
}

// The fields of a single task are not described, so a new one needs no change here.
void TasksOfMap::Describe(Description<TasksOfMap>& type) { type.Field("AllTasks", &TasksOfMap::AllTasks); }

void MapTasksBundleSO::Describe(Description<MapTasksBundleSO>& type) { type.Field("Tasks", &MapTasksBundleSO::Tasks); }
