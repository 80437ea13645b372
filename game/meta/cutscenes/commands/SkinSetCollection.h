#pragma once

#include <vector>

#include "engine/objects/Description.h"

NAMED_ENUM(MakeOverTaskType, Saloon = 0, DressUp = 1, Decoration = 2);

// The make-over task that a cutscene's "SkinSetId" stands for.
struct SkinSetData {
  static void Describe(Description<SkinSetData>& type);

  int MainTaskID = 0;
  int areaNo = 0;
  MakeOverTaskType TaskType = MakeOverTaskType::Saloon;
  // Not stored: the first time in its scene.
  bool isBegunAnew = false;
};

struct SkinSetCollection {
  static constexpr char kPath[] = "_sources/collections/Skins";
  static void Describe(Description<SkinSetCollection>& type);

  // None for an unknown one.
  const SkinSetData* GetSkinSet(int skinSetId) const;
  // For authors' tools. A skin set has its task's id, so there is nothing to renumber.
  void UpdateSkinUpdateID() {}

  std::vector<SkinSetData> skinSets;
};

// The choice of an item's skin begins or ends.
struct SkinSelectionSignal {
  bool IsInSelectionMode = false;
  bool IsCutscenePlaying = false;
};
