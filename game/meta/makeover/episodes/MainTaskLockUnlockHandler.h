#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

// Which tasks of an episode the story has opened, and with how many columns: 0 is locked, 3 and more is all of them.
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

  // The story has left this episode behind; whatever has choices in it is open then.
  bool IsPreviousArea() const;
  int GetMainTaskChoiceColumnID(int MainTaskID) const;
  bool IsMainTaskUnlocked(int MainTaskID) const;

  void CloseColumns(int MainTaskID);
  // Opens the task, or one more column of it, and gives the count.
  int UnlockMainTaskAndAddColumnID(int MainTaskID, bool SaveImidiate);
  // Sets the count. Gives 1 for a task that was locked, else the count.
  int UnlockMainTaskAndAddColumnIDForMaintainer(int MainTaskID, int columnCount, bool SaveImidiate);

  void OnEnabled() override;

  std::vector<MainTaskUnlockDetails> UnlockedMainTaskIds;
  int EpisodeID = 0;

 private:
  static constexpr int kMaxColumns = 5;
};
