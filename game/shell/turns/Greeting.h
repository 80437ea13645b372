#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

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
    // To something that he may play now. These and the offers want something of him: at a homecoming one is enough.
    Invitation,
    Offer
  };
  // How often the player may see it, as long as it is due.
  enum class Every { Homecoming, Session, Day };

  // The class of the popup; where `show` opens something else, a name for it. Equal ranks go by this.
  std::string window;
  Rank rank = Rank::News;
  Every every = Every::Homecoming;
  // Asked when its turn has come; there may be no home, nor any of its services.
  std::function<bool()> isDue;
  std::function<void()> show = {};
};

namespace Greetings {

struct Row {
  explicit Row(Greeting greeting);
};

const std::vector<Greeting>& All();

// It opens now. Who never comes to see it has it still before him.
void NoteSeen(std::string_view window);
bool WasSeenToday(std::string_view window);
bool WasSeenInSession(std::string_view window);
// And has not been seen too often.
bool IsDue(const Greeting& greeting);
// Another player begins.
void ForgetSession();

}  // namespace Greetings
