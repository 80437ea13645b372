#pragma once

#include <vector>

#include "engine/objects/Description.h"

NAMED_ENUM(MakeOverTaskType, Saloon = 0, DressUp = 1, Decoration = 2);

// The make-over task that StartSkinSetSelection plays. Its "SkinSetId" is the MainTaskID.
struct SkinSetData {
  static void Describe(Description<SkinSetData>& type);

  int MainTaskID = 0;
  int areaNo = 0;
  MakeOverTaskType TaskType = MakeOverTaskType::Saloon;
  // True for the first of the task's commands in a cutscene. StartSkinSetSelection sets this; it is not in the file.
  bool isBegunAnew = false;
};

struct SkinSetCollection {
  static constexpr char kPath[] = "_sources/collections/Skins";
  static void Describe(Description<SkinSetCollection>& type);

  // Returns null if there is no such task.
  const SkinSetData* GetSkinSet(int skinSetId) const;
  // For authoring tools. Does nothing: a skin set has the number of its task, and never needs a new one.
  void UpdateSkinUpdateID() {}

  std::vector<SkinSetData> skinSets;
};

// Says that the player begins or ends choosing a skin for a thing in the room. Nothing fires this signal at present.
struct SkinSelectionSignal {
  bool IsInSelectionMode = false;
  bool IsCutscenePlaying = false;
};
