#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

struct CharacterSelectedSkinDataModel;

// Stores the scenes of the story that are owed: they are due, but the player hasn't watched them to the end.
//
// If the game ends during a scene, the scene goes on at the next start with the command that was interrupted. Before
// that, the episode's look (its room, its guest and the player's choices) is restored to what it was when this command
// began. If the command is a task in which the player has already confirmed a choice, the player isn't asked again.
namespace OwedScenes {

inline constexpr char kKey[] = "OwedScenes";

struct Entry {
  std::string name;
  // The id of the task after which the scene plays, if the player has paid this task. Otherwise 0.
  int paidTask = 0;
  // True if the scene became due on another device. The player may be watching it there right now.
  bool isFromElsewhere = false;
};

// Returns the owed scenes in the order in which they became due.
std::vector<Entry> All();
std::vector<int> PaidTasks();
// Does nothing if the scene is already owed.
void Add(const std::string& name, int paidTask = 0);
void Remove(const std::string& name);
// Call this before an episode's room is built. Undoes what a scene has changed in the command that was interrupted.
void RestoreLooks();

// These two sync the owed scenes. The first returns the text for the cloud save, the second merges the text from there.
// `before` is the text at the last sync.
std::string Share(const std::string& before);
void Merge(const std::string& theirs, const std::string& before);
// Call this when a sync merges a room or a choice. Also merges it into the look that RestoreLooks brings back.
// Otherwise RestoreLooks would undo what the player has chosen on another device.
void MergeLook(const std::string& key, const std::function<std::string(const std::string&)>& merge);
// Call this when a sync has replaced the player's progress. RestoreLooks then leaves the new room and choices alone.
void AcceptCloudLooks();
void DropAll();

// Call this when a scene starts. `episode` is the one whose look the scene may change, or 0. Returns how many of the
// scene's commands are already done, because the scene was interrupted.
int Begin(const std::string& name, int episode);

// All functions from here on are about the scene that is running. If none is running, they do nothing.

bool IsAnyRunning();
// Call this when commands of the scene are done. The first `playedCommands` commands aren't played again, and the look
// stays as it is now.
void Advance(int playedCommands);
// Keeps what the player has changed outside the running task, for example on another tab of the choice panel.
// RestoreLooks then undoes only the changes of the task itself.
void KeepOtherLooks(int playingTask);
void Confirm(const CharacterSelectedSkinDataModel& choice);
// Returns the choice that the player has already confirmed in this task, or null if they must still choose.
std::shared_ptr<CharacterSelectedSkinDataModel> ConfirmedChoice(int task);
// Call this when the game goes to the background or returns. A scene during which the game ends several times is
// dropped, because it may have crashed the game. Ends in the background don't count.
void SetInBackground(bool inBackground);

}  // namespace OwedScenes
