#pragma once

struct CutsceneData;
struct CutsceneDataCollection;

// Brings old cutscene data up to date, for authors' tools.
class MyCutsceneDataUpdater {
 public:
  // Runs DeleteParameters on every cutscene.
  explicit MyCutsceneDataUpdater(CutsceneDataCollection& collection);

  static void DeleteParameters(CutsceneData& cutscene);
  static void RenameCutscenes(CutsceneData& cutscene);
  // Who waited for a deleted command waits for what that one waited for.
  static void DeleteDeletedCutsceneCommands(CutsceneData& cutscene);
};
