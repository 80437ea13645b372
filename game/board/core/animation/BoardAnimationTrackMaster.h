#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Lock.h"
#include "game/board/core/level/BoardManager.h"

// Holds a key for each animation that runs on the board. The board counts as busy while there is any key. If a key was
// registered twice, removing it once is enough. A key is also removed when its owner is destroyed or returns to the
// pool.
class BoardAnimationTrackMaster final : public BoardManager<BoardAnimationTrackMaster> {
 public:
  struct CheckRegisteredAnimationsDuration {
    // Logs an error every second while the key is held.
    static void Check(std::string TrackerKey);
  };

  // Returns, for example, "8812 Destroy": the object's id, a blank and the symbol.
  static std::string KeyOf(const GameObject& animObj, std::string_view symbol);

  // These two register an animation and return its key, which UnAssignAnimation takes. The second one makes the
  // animated object the key's owner.
  std::string AsignAnimation(std::string key, Owner owner);
  std::string AsignAnimation(const GameObject& animObj, std::string_view symbol);
  // These two register an animation until the returned lock is released.
  Lock Hold(std::string_view key, Owner owner);
  Lock Hold(const GameObject& animObj, std::string_view symbol);
  void UnAssignAnimation(std::string_view key) { raisedAnimations.Remove(key); }
  void ClearAgginmentsFor(std::string_view wordContainingstr);
  void ClearBalloonDestroyAsignments() { ClearAgginmentsFor("Balloon"); }
  void Reset() { raisedAnimations.Clear(); }
  void Clear() override { Reset(); }

  // Whether any animation runs. Much cheaper than Keys(), so code can ask this in every frame.
  bool IsAnyPlaying() const { return !raisedAnimations.IsFree(); }
  // Whether an animation runs whose key contains none of these words. Example: conveyor belts needn't wait for pieces
  // that fly to a goal, so they pass a word that is in the keys of all such flights.
  bool IsAnyPlayingBut(std::initializer_list<std::string_view> words) const;
  int GetAssignedAnimaitonCount() const { return int(Keys().size()); }
  std::vector<std::string> Keys() const { return raisedAnimations.Keys(); }
  // The highest number of keys that were held at the same time.
  int GetMaxCount() const { return maxCounter; }
  // Logs all keys and returns them, one per line.
  std::string PrintAnims() const;

 private:
  Routine WatchKey(std::string key);

  LockSet raisedAnimations{"board animations"};
  int maxCounter = 0;
};
