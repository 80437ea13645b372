#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Vec.h"

class Game;

// The words of a command behind its verb, taken from the front. One that is missing or does not fit refuses the
// command.
class Words {
 public:
  // Spaces part the words; in double quotes \" and \n stand for themselves.
  explicit Words(std::string_view line);

  bool IsEmpty() const { return next == words.size(); }
  bool NextIsQuoted() const { return !IsEmpty() && words[next].quoted; }
  bool NextIsPair() const;
  // Takes the next word if it is this one.
  bool Take(std::string_view word);
  std::string Word();
  // All that is left, as it was written.
  std::string Rest();
  double Number();
  // "3,4".
  Vec2 Pair();
  // Refuses the command when words are left; a verb calls it before it acts.
  void End() const;

 private:
  struct Item {
    std::string text;
    bool quoted = false;
    size_t place = 0;
  };

  std::string whole;
  std::vector<Item> words;
  size_t next = 0;
};

// The commands of `./play --drive`.
namespace Script {

// Thrown by a verb whose words do not fit; the answer shows its usage.
struct Misused {};

struct Answer {
  // Follows "ok".
  std::string text;
  // Indented lines that stand before it.
  std::string details;
};

using Verb = std::function<Answer(Game&, Words&)>;
// For a static initialiser. `usage` begins with the verb: "swap C,R C,R".
bool AddVerb(std::string usage, Verb verb);

// A further thing for `wait` and `wait gone`, such as "board". It reads its words and gives the test.
using Condition = std::function<std::function<bool()>(Game&, Words&)>;
bool AddCondition(std::string word, Condition condition);
const Condition* FindCondition(std::string_view word);

struct Outcome {
  bool ok = true;
  // Whole lines, of which the last begins with "ok" or "no". Empty for an empty line or a # comment.
  std::string printed;
};
// A fault that the game meets on the way makes the answer "no".
Outcome Run(Game& game, std::string_view line);

}  // namespace Script
