#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

// Remembers which tasks of an episode the story has opened, and how many columns of choices each has. 0 means that the
// task is locked, 3 or more that all its columns are open.
class MainTaskLockUnlockHandler final : public Component {
 public:
  struct MainTaskUnlockDetails {
    static void Describe(Description<MainTaskUnlockDetails>& type);

    int MainTaskID = 0;
    int MaxColumnUnlocked = 0;
  };

  static constexpr char EndTaskPrefix[] = "_MainTaskUnlocks";
  static constexpr char EpisodePrefix[] = "E_";

  static void Describe(Description<MainTaskLockUnlockHandler>& type);
  static std::string GetSaveKey(int EpisodeID);
  static MainTaskUnlockDetails CreateAndGetNewMainTaskUnlockDetails(int MainTaskID) { return {MainTaskID, 1}; }
  static MainTaskUnlockDetails CreateAndGetNewMainTaskUnlockDetailsForMaintainer(int MainTaskID, int columnCount) {
    return {MainTaskID, columnCount};
  }

  std::string GetSaveKey() const { return GetSaveKey(EpisodeID); }
  void LoadData() { FillUnlockedListOnStart(); }
  void FillUnlockedListOnStart();
  void Save() const;
  void PrintData() const;

  // Whether the story has gone on to a later episode. All tasks with choices are open then.
  bool IsPreviousArea() const;
  int GetMainTaskChoiceColumnID(int MainTaskID) const;
  bool IsMainTaskUnlocked(int MainTaskID) const;

  void CloseColumns(int MainTaskID);
  // Opens the task, or one more column if it is open already. Returns the number of open columns.
  int UnlockMainTaskAndAddColumnID(int MainTaskID, bool SaveImidiate);
  // Opens this number of columns. Returns 1 if the task was locked before, otherwise the new number.
  int UnlockMainTaskAndAddColumnIDForMaintainer(int MainTaskID, int columnCount, bool SaveImidiate);

  void OnEnabled() override;

  std::vector<MainTaskUnlockDetails> UnlockedMainTaskIds;
  int EpisodeID = 0;

 private:
  static constexpr int kMaxColumns = 5;
};
