#pragma once

#include <memory>
#include <string>
#include <vector>

struct CharacterSelectedSkinDataModel;

// The story's scenes that are due and have not been watched to their end. One that the game's end has cut off goes on
// at the next start, behind what of it has been played. The task that was under way, with its choice, is part of that:
// room and guest are then as they were before it, and what the player has confirmed is done without asking him again.
namespace OwedScenes {

inline constexpr char kKey[] = "OwedScenes";

struct Entry {
  std::string name;
  // The task that it follows, if that has been paid for it.
  int paidTask = 0;
  // Another device has paid for the scene, and may be playing it just now.
  bool isFromElsewhere = false;
};

// In the order in which they became due.
std::vector<Entry> All();
std::vector<int> PaidTasks();
// One that is owed already stays as it is.
void Add(const std::string& name, int paidTask = 0);
void Remove(const std::string& name);
// Takes back what scenes have changed before they were cut off. To be called before an episode is put together.
void RestoreLooks();

// What the cloud copy is to hold of them; see SavedStoryPort.
std::string Share(const std::string& before);
void Merge(const std::string& theirs, const std::string& before);
// Room and choices come from the copy, and are not taken back later.
void AcceptCloudLooks();
void DropAll();

// From here on the scene runs, and may change the look of that episode; 0 for none. Gives how many of its commands were
// played before it was cut off.
int Begin(const std::string& name, int episode);

// Of the scene that runs; without one they do nothing.
bool IsAnyRunning();
// So many commands of the scene are not played again, and the look stays as it is now.
void Advance(int playedCommands);
// What the player has changed besides the task that plays stays as it is now.
void KeepOtherLooks(int playingTask);
void Confirm(const CharacterSelectedSkinDataModel& choice);
// None when the player is still to be asked.
std::shared_ptr<CharacterSelectedSkinDataModel> ConfirmedChoice(int task);
// While the game is in the background its end is not the scene's fault.
void SetInBackground(bool inBackground);

}  // namespace OwedScenes
