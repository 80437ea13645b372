#pragma once

struct CutsceneData;
struct CutsceneDataCollection;

// Removes from old cutscene data what the game no longer knows. For authoring tools.
class MyCutsceneDataUpdater {
 public:
  // Runs DeleteParameters on every cutscene.
  explicit MyCutsceneDataUpdater(CutsceneDataCollection& collection);

  static void DeleteParameters(CutsceneData& cutscene);
  static void RenameCutscenes(CutsceneData& cutscene);
  // Removes commands that no longer exist. Commands that required one of them now require what that one required.
  static void DeleteDeletedCutsceneCommands(CutsceneData& cutscene);
};
