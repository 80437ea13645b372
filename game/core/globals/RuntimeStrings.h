/*
 * Holds fixed English texts and builds one of them, the notice for a locked booster, from two
 * pieces and a level number. The texts are compile-time constants of the class, so they can be
 * used without an instance. `Instance` matters only to code that wants the object itself.
 */
#pragma once

#include <string>

#include "engine/objects/Ref.h"

// Texts that many screens show. Most of them are text keys.
class RuntimeStrings final : public Tracked {
 public:
  // The instance that was created first.
  static inline Ref<RuntimeStrings> Instance;

  // While `Instance` is set, a further object leaves it alone, so creating a second one doesn't
  // redirect those who use the first.
  RuntimeStrings() {
    if (!Instance) Instance = this;
  }

  // For 7 this gives "Available at level 7  and higher.", with two spaces before "and", because
  // the suffix brings both. The number in the middle is a std::string, which makes both `+` join
  // texts; two char arrays can't be added.
  static std::string BoosterUnlockAt(int val) {
    return lockedBoosterPrefix + std::to_string(val) + lockedBoosterSuffix;
  }

  static constexpr char claim[] = "Claim";
  static constexpr char claimed[] = "Claimed";
  static constexpr char free[] = "Free";
  static constexpr char disableBooster[] = "You don't have this booster.";
  static constexpr char lockedBoosterPrefix[] = "Available at level ";
  static constexpr char lockedBoosterSuffix[] = "  and higher.";
  static constexpr char CreateTeam[] = "Create Team";
  // This text and the similar ones below have no space at either end. Code that puts a name before
  // them must add the space itself.
  static constexpr char hasstartedanewTeam[] = "has started a new Team";
  static constexpr char hasmodifiedtheTeam[] = "has modified the Team";
  static constexpr char hasjoinedtheTeam[] = "has joined the Team";
  static constexpr char lefttheTeam[] = "left the Team";
  static constexpr char wantstojoinedtheTeam[] = "wants to joined the Team";
  static constexpr char promoted[] = "has been promoted by the Leader";
  static constexpr char demoted[] = "has been demoted by the Leader";
  static constexpr char You[] = "You";
  static constexpr char Full[] = "Full";
  static constexpr char Sent[] = "Sent";
  static constexpr char Help[] = "Help";
  static constexpr char Unlock[] = "It will Unlocked at level";
  static constexpr char Leader[] = "Leader";
  static constexpr char CoLeader[] = "Co-Leader";
  // Ends with a space, so that a level number can follow directly. `Unlock` and `UnlockedAtLevel`
  // don't.
  static constexpr char EventUnlockLevel[] = "Event Unlock At Level ";
  // This text and the next start with a space, so that an event's name can stand directly before
  // them.
  static constexpr char EventEndWaitWeek[] = " has been finished, Please wait for next week.";
  static constexpr char EventEndWaitMonth[] = " has been finished, Please wait for next month.";
  static constexpr char LoginFirstEvent[] = "Please Login to play this Event!";
  static constexpr char LoginFirst[] = "Please log-In first!";
  static constexpr char NoInternet[] = "Please Check Your Internet Connection!";
  static constexpr char InvalidCharacters[] = "Invalid Characters!";
  static constexpr char PleaseWait[] = "Please wait!";
  static constexpr char PleaseWaitSomeTime[] = "Please wait for sometime...";
  static constexpr char CheckDeviceTime[] = "Please Check Your Device DateTime!";
  static constexpr char UnlockedAtLevel[] = "It will Unlocked at level";
  static constexpr char DownloadAlreadyRunning[] = "Episode Download Already Running!";
};
