#pragma once

#include "game/meta/cutscenes/engine/CutsceneData.h"

// One file of collections/Cutscenes/, or all of them merged. Of two cutscenes with one name the first counts.
struct CutsceneDataCollection {
  static void Describe(Description<CutsceneDataCollection>& type);
  void AfterLoad() const;

  // None for an unknown one.
  const CutsceneData* GetCutsceneDataByName(std::string_view name) const;
  const CutsceneData* GetCutsceneDataById(int id) const;
  bool IsCutsceneExists(std::string_view name) const { return GetCutsceneDataByName(name); }

  // For authors' tools; the game calls none of these.
  void ApplyRunMode();
  void ApplyIdSequencial();
  void CleanAnimVariation();
  void SendToUpdater();
  void PrintAllCutScenes() const;
  void PrintAllCommonCommands() const;
  void FindIndexByName() const;

  std::vector<CutsceneData> Cutscenes;
  // What FindIndexByName looks for.
  std::string CommandName;
};
