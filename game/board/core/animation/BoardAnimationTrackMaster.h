#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Lock.h"
#include "game/board/core/level/BoardManager.h"

// The keys of the animations that run on the board, which is busy while there is any. A key that is registered twice
// goes with one removal, and at the latest with its owner or the owner's use.
class BoardAnimationTrackMaster final : public BoardManager<BoardAnimationTrackMaster> {
 public:
  struct CheckRegisteredAnimationsDuration {
    // Logs an error every second for as long as the key stays.
    static void Check(std::string TrackerKey);
  };

  // "8812 Destroy": the object's id, a blank, the symbol.
  static std::string KeyOf(const GameObject& animObj, std::string_view symbol);

  // AsignAnimation gives the key back, for UnAssignAnimation. Without an owner it is the object's.
  std::string AsignAnimation(std::string key, Owner owner);
  std::string AsignAnimation(const GameObject& animObj, std::string_view symbol);
  // Hold assigns an animation as a token.
  Lock Hold(std::string_view key, Owner owner);
  Lock Hold(const GameObject& animObj, std::string_view symbol);
  void UnAssignAnimation(std::string_view key) { raisedAnimations.Remove(key); }
  void ClearAgginmentsFor(std::string_view wordContainingstr);
  void ClearBalloonDestroyAsignments() { ClearAgginmentsFor("Balloon"); }
  void Reset() { raisedAnimations.Clear(); }
  void Clear() override { Reset(); }

  // The cheap question, for who polls.
  bool IsAnyPlaying() const { return !raisedAnimations.IsFree(); }
  // Whether one plays with none of these words in its key.
  bool IsAnyPlayingBut(std::initializer_list<std::string_view> words) const;
  int GetAssignedAnimaitonCount() const { return int(Keys().size()); }
  std::vector<std::string> Keys() const { return raisedAnimations.Keys(); }
  // The most keys there have been at one time.
  int GetMaxCount() const { return maxCounter; }
  // Logs the keys and gives them, one a line.
  std::string PrintAnims() const;

 private:
  Routine WatchKey(std::string key);

  LockSet raisedAnimations{"board animations"};
  int maxCounter = 0;
};
