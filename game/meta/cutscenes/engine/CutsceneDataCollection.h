#pragma once

#include "game/meta/cutscenes/engine/CutsceneData.h"

// The cutscenes of one file in collections/Cutscenes/, or of all these files together. If two have the same name, the
// first one counts.
struct CutsceneDataCollection {
  static void Describe(Description<CutsceneDataCollection>& type);
  void AfterLoad() const;

  // Returns null if there is no such cutscene.
  const CutsceneData* GetCutsceneDataByName(std::string_view name) const;
  const CutsceneData* GetCutsceneDataById(int id) const;
  bool IsCutsceneExists(std::string_view name) const { return GetCutsceneDataByName(name); }

  // For authoring tools. The game calls none of the next seven functions.
  void ApplyRunMode();
  void ApplyIdSequencial();
  void CleanAnimVariation();
  void SendToUpdater();
  void PrintAllCutScenes() const;
  void PrintAllCommonCommands() const;
  void FindIndexByName() const;

  std::vector<CutsceneData> Cutscenes;
  // The name that FindIndexByName looks for.
  std::string CommandName;
};
