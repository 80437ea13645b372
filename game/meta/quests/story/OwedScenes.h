#pragma once

#include <string>
#include <vector>

// The story's scenes that are due and have not been watched to their end. One that the game's end has cut off is played
// at the next start; a task's work and choice are part of its scene, so room and guest are then as they were before it.
namespace OwedScenes {

inline constexpr char kKey[] = "OwedScenes";

struct Entry {
  std::string name;
  // The task that it follows, if that has been paid for it.
  int paidTask = 0;
};

// In the order in which they became due.
std::vector<Entry> All();
std::vector<int> PaidTasks();
// One that is owed already stays as it is.
void Add(const std::string& name, int paidTask = 0);
// From here on the scene may change the look of that episode; 0 for none.
void Begin(const std::string& name, int episode);
void Remove(const std::string& name);
// Takes back what scenes have changed before they were cut off. To be called before an episode is put together.
void TakeBack();
void Forget();

}  // namespace OwedScenes
