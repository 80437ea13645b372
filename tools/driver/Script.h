#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Vec.h"

class Game;

// The words of a command after its verb. The functions below take them one after another. If a word is missing or has
// the wrong form, they throw Misused, and the command is refused.
class Words {
 public:
  // Splits the line at blanks. A text in double quotes is one word, and in it \" is a quote and \n a line break.
  explicit Words(std::string_view line);

  bool IsEmpty() const { return next == words.size(); }
  bool NextIsQuoted() const { return !IsEmpty() && words[next].quoted; }
  bool NextIsPair() const;
  // Takes the next word if it is `word`, and then returns true.
  bool Take(std::string_view word);
  std::string Word();
  // Takes all remaining words, exactly as they were written.
  std::string Rest();
  double Number();
  // Takes a pair of numbers such as "3,4".
  Vec2 Pair();
  // Throws Misused if words are left. Call this before the command does anything.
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

// Thrown if the words of a command don't fit. The answer then shows how the command is used.
struct Misused {};

struct Answer {
  // Printed after "ok".
  std::string text;
  // Indented lines that are printed before the line with "ok".
  std::string details;
};

using Verb = std::function<Answer(Game&, Words&)>;
// Adds a command. Call this in a static initialiser. `usage` begins with the verb, for example "swap C,R C,R".
bool AddVerb(std::string usage, Verb verb);

// Something that the commands `wait` and `wait gone` can wait for, such as "board". Reads the words that belong to it,
// and returns the test.
using Condition = std::function<std::function<bool()>(Game&, Words&)>;
bool AddCondition(std::string word, Condition condition);
const Condition* FindCondition(std::string_view word);

struct Outcome {
  bool ok = true;
  // Whole lines. The last one begins with "ok" or "no". Empty if the command was an empty line or a # comment.
  std::string printed;
};
// Runs one command. If the game reports a fault meanwhile, the answer is "no".
Outcome Run(Game& game, std::string_view line);

}  // namespace Script
