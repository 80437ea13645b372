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

// A reward of an event, paid once whenever the game is closed:
//   EventClaim{AllEvents::Star_League, items, "Star League Event Rewards!"}.Pay([&] { OnClaimed(); }, {this,
//   &X::Close});
struct EventClaim {
  // Runs the action if the device's clock is trusted; else the player is told.
  static void IfClockIsTrusted(Callback<> action);
  // For a window that is closed with a reward in it. With a doubtful clock that waits, and the player is not kept here.
  static void ClaimOnClose(GamePopup& window, Callback<> claim);
  // What a chest or a prize holds, in the bubble beside it.
  static void ShowBubble(const std::vector<ItemAmountPair>& rewards, const GameObject& anchor);

  // `record` stores that it is claimed, in the same step as the grant. The show follows, and may never end.
  void Pay(const std::function<void()>& record, Callback<> afterShow) const;

  // The event whose mark on the main screen is looked at again.
  AllEvents event = AllEvents::none;
  std::vector<ItemAmountPair> rewards;
  // A term.
  std::string title;
  // Without one the rewards show under a ribbon.
  std::optional<ChestBoxColor> chest{};
};
