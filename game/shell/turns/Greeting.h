#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/shell/screens/reminders/LocalNotificationData.h"

// Whatever opens by itself at home is a row, a constant beside the rules of what it shows:
//
//   const Greetings::Row kWheel({.window = "JackpotSpinerPopUp", .rank = Greeting::Rank::Gift,
//                                .every = Greeting::Every::Day, .isDue = &CanSpin});
//
// PopUpAutoOpenManager asks them in this order, and shows one after the other.
struct Greeting {
  enum class Rank {
    // Nothing else is said beside it.
    Notice,
    // What came of something that he has played.
    Outcome,
    Welcome,
    Gift,
    News,
    // After a lost level: something to take, or a try of luck. This and all that follows want something of him: at a
    // homecoming one is enough.
    Comfort,
    // To something that he may play now.
    Invitation,
    Offer
  };
  // How often the player may see it, as long as it is due. `Reminder`: only who has followed the one that promises it.
  enum class Every { Homecoming, Session, Day, Reminder };

  // The class of the popup; where `show` opens something else, a name for it. Equal ranks go by this.
  std::string window;
  Rank rank = Rank::News;
  Every every = Every::Homecoming;
  // Asked when its turn has come; there may be no home, nor any of its services.
  std::function<bool()> isDue;
  std::function<void()> show = {};
  // The reminder that promises it. Whoever follows that one sees this before all else, however often he has seen it.
  std::optional<LocalNotificationID> reminder = {};
};

namespace Greetings {

struct Row {
  explicit Row(Greeting greeting);
};

// By their rank, but first what a reminder has promised.
std::vector<Greeting> InOrder();

// It opens now. Who never comes to see it has it still before him.
void NoteSeen(std::string_view window);
// Also before the game was ended.
bool WasSeenToday(std::string_view window);
bool WasSeenInSession(std::string_view window);
// A reminder has brought him here for it, and he has not seen it since.
bool IsPromised(std::string_view window);
// And has not been seen too often.
bool IsDue(const Greeting& greeting);
// Another player begins.
void Forget();

}  // namespace Greetings
