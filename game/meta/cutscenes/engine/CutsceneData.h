#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/meta/cutscenes/engine/CutsceneCommandData.h"

// One cutscene, as it was authored.
struct CutsceneData {
  static void Describe(Description<CutsceneData>& description);

  bool IsUsesRequirements() const;
  bool HasDuplicateIds() const;
  bool HasDuplicateIdsWithRequirements() const { return IsUsesRequirements() && HasDuplicateIds(); }
  // Some command can never start: it waits for a missing one, or in a circle.
  bool HasInvalidRequirements() const;
  const std::string& ToString() const { return name; }
  // In whose room it plays, and whose lines it speaks; 0 for none.
  int EpisodeNumber() const;

  std::string name;
  int id = 0;
  std::string episode = {};
  // Type, items, task, comment and note are the author's own notes.
  std::string type = "master";
  std::string items = {};
  std::string task = {};
  std::string comment = {};
  std::string note = {};
  // "0": the validations pass it over.
  std::string status = "1";
  std::vector<CutsceneCommandData> data = {};
};

// Which cutscenes have been seen.
struct GameCutsceneProgressInfo {
  void AddCompletedCutscene(int id) { completedCutsceneList.insert(id); }
  bool IsCutsceneCompleted(int id) const { return completedCutsceneList.contains(id); }

  OrderedSet<int> completedCutsceneList;
};
