#pragma once

#include <functional>
#include <optional>
#include <string>

class Game;
class Random;

// A test player that knows no screen. The monkey presses whatever can be pressed, also twice and during animations. It
// swipes, types, goes back, pauses, cuts the network, changes the clock and kills the game. All its actions are
// commands of the driver, so they can be replayed.
// The class holds only plain data, because it lies in memory that several processes share.
class Monkey {
 public:
  // Returns commands, one a line, that random taps would hardly find, such as a move on the board. Returns nothing if
  // the trick isn't possible now. A trick must not change the game itself. Add it in a static initialiser.
  using Trick = std::function<std::optional<std::string>(Random&)>;
  static bool AddTrick(float chance, Trick trick);
  // For tricks: returns the command that presses the widget with that name or path. Returns nothing if the widget can't
  // be pressed now.
  static std::optional<std::string> TapOn(const std::string& nameOrPath);

  Monkey(int actions, uint64_t seed) : actions(actions), seed(seed) {}

  // Returns the commands of the next action, one a line. Returns nothing after the last action.
  std::optional<std::string> NextAction(Game& game);
  // True if none of the last 250 actions has changed what can be pressed.
  bool IsAtDeadEnd() const;
  int ActionsDone() const { return done; }

 private:
  void LookForChange();
  std::optional<std::string> Mischief(Random& dice) const;

  int actions;
  uint64_t seed;
  int done = 0;
  size_t sight = 0;
  int actionsWithoutChange = 0;
};
