#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/json/Json.h"
#include "engine/objects/Template.h"

// Everything that belongs to one area, as an author lists it. The string fields are paths of other collections.
struct ResourcesCollection {
  static void Describe(Description<ResourcesCollection>& type);

  std::string CutsceneDataCollection;
  std::vector<SpritePtr> TaskIcons;
  std::vector<SpritePtr> CharacterBIO;
  std::vector<SpritePtr> CharacterDialogues;
  SpritePtr EpisodeImage;
  TemplatePtr LocatorsTemplate;
  std::string MapAudioClipSO;
  std::string SpeakerEmotionSO;
  std::vector<SpritePtr> SuspenseImageBetweenTheChat;
  std::vector<SpritePtr> SuspenseImageOfInventory;
};

struct BundleResourceCollections {
  static void Describe(Description<BundleResourceCollections>& type);

  ResourcesCollection ResourceDatas;
};

// The tasks of an area. They stay JSON, because only the code in game/meta/mansion/ knows their fields.
struct TasksOfMap {
  static void Describe(Description<TasksOfMap>& type);

  std::vector<Json::Raw> AllTasks;
};

struct MapTasksBundleSO {
  static void Describe(Description<MapTasksBundleSO>& type);

  TasksOfMap Tasks;
};
