#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/core/items/AllEvents.h"
#include "game/hud/rewards/screens/ChestBoxColor.h"
#include "game/shell/helpers/ItemAmountPair.h"

class GameObject;
class GamePopup;

// Pays the prize of an event exactly once, even if the player closes the game in between:
//
//   EventClaim{AllEvents::Star_League, items, "Star League Event Rewards!"}
//       .Pay([&] { OnClaimed(); }, {this, &X::Close});
struct EventClaim {
  // Runs the action if the device's clock can be trusted. Otherwise tells the player what is wrong.
  static void IfClockIsTrusted(Callback<> action);
  // Call this when the player closes a window whose prize is not claimed yet. Runs `claim`, which pays and then closes
  // the window. If the clock can't be trusted, the window closes and the prize waits.
  static void ClaimOnClose(GamePopup& window, Callback<> claim);
  // Shows what a chest or a prize contains, in a bubble beside `anchor`.
  static void ShowBubble(const std::vector<ItemAmountPair>& rewards, const GameObject& anchor);

  // Calls `record`, which must store that the prize is claimed, and pays in the same frame. Then shows the prize.
  // `afterShow` runs after that, and never if the game is closed before.
  void Pay(const std::function<void()>& record, Callback<> afterShow) const;

  // The mark of this event on the main screen is updated after the payment.
  AllEvents event = AllEvents::none;
  std::vector<ItemAmountPair> rewards;
  // A text key: the title of the screen that shows the prize.
  std::string title;
  // The colour of the chest that shows the prize. Without a colour there is no chest, only a ribbon.
  std::optional<ChestBoxColor> chest{};
};
