#pragma once

#include <functional>
#include <optional>
#include <string>

class Game;
class Random;

// A player who knows no screen: he presses whatever can be pressed, also twice and in mid-animation, swipes, goes back,
// pauses, cuts the network, jumps the clock and kills. All that he does is a command of the driver, so it can be
// replayed. He is plain data, so that he outlives the processes of his session.
class Monkey {
 public:
  // What an area knows that blind fingers would take too long to find: commands, one a line, or none when it does not
  // apply now. It must only look at the game. For a static initialiser.
  using Trick = std::function<std::optional<std::string>(Random&)>;
  static bool AddTrick(float chance, Trick trick);
  // For tricks: the command that presses the widget of that name or path, if a finger can reach it now.
  static std::optional<std::string> TapOn(const std::string& nameOrPath);

  Monkey(int actions, uint64_t seed) : actions(actions), seed(seed) {}

  // The commands of his next action, one a line; none when he is done.
  std::optional<std::string> NextAction(Game& game);
  // Nothing that he has tried for a long time has changed what can be pressed.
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
