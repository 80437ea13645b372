#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// What the player has been given, from the moment it is stored until a ceremony has shown it to him. The ceremony holds
// it. Should that be cut short, or the game end before, home tells him of it.
class UntoldReward {
 public:
  using Held = std::shared_ptr<UntoldReward>;
  struct Reward {
    std::vector<ItemAmountPair> items;
    // The term of what has paid; may be empty.
    std::string name;
  };

  // In the step that grants it.
  static Held Hold(const std::vector<ItemAmountPair>& items, std::string_view name);
  // For what has no ceremony of its own.
  static void Leave(const std::vector<ItemAmountPair>& items, std::string_view name) { Hold(items, name); }
  static bool IsAnyLeft();
  // Those that nobody holds any more.
  static std::vector<Reward> TakeLeft();

  explicit UntoldReward(int number) : number(number) {}
  UntoldReward(const UntoldReward&) = delete;
  ~UntoldReward();

  // He has seen it.
  void NoteTold();

 private:
  int number;
};
