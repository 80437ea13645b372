#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/meta/cutscenes/engine/CutsceneCommandData.h"

// A cutscene, as it is written in the files of collections/Cutscenes/.
struct CutsceneData {
  static void Describe(Description<CutsceneData>& description);

  bool IsUsesRequirements() const;
  bool HasDuplicateIds() const;
  bool HasDuplicateIdsWithRequirements() const { return IsUsesRequirements() && HasDuplicateIds(); }
  // Whether there is a command that can never start. It requires a command that doesn't exist, or two commands require
  // each other.
  bool HasInvalidRequirements() const;
  const std::string& ToString() const { return name; }
  // The episode in whose room the cutscene plays, and from which its lines come. 0 if it belongs to no episode.
  int EpisodeNumber() const;

  std::string name;
  int id = 0;
  std::string episode = {};
  // The authors' notes are in `type`, `items`, `task`, `comment` and `note`. The game doesn't read them.
  std::string type = "master";
  std::string items = {};
  std::string task = {};
  std::string comment = {};
  std::string note = {};
  // If this is "0", CutsceneManager's validations ignore the cutscene.
  std::string status = "1";
  std::vector<CutsceneCommandData> data = {};
};

// The cutscenes that the player has seen.
struct GameCutsceneProgressInfo {
  void AddCompletedCutscene(int id) { completedCutsceneList.insert(id); }
  bool IsCutsceneCompleted(int id) const { return completedCutsceneList.contains(id); }

  OrderedSet<int> completedCutsceneList;
};
