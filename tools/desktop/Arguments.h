#pragma once

#include <optional>
#include <span>
#include <string>

#include "tools/driver/Game.h"

// The options of `./play`. They are explained in help.txt.
struct Arguments {
  enum class Task { Play, Drive, Monkey, FirstFrame };

  // Returns nothing if the words are wrong. `problem` then says why.
  static std::optional<Arguments> Parse(std::span<char*> words, std::string& problem);

  Task task = Task::Play;
  // The file with the driver's commands. If empty, the commands come from standard input.
  std::string script;
  int monkeyActions = 0;
  // `game.data` is empty if there was no --data.
  Game::Options game;
  bool seedGiven = false;
  // The place of the shortcut that starts the game, in the menu of the game's icon. Empty if no shortcut starts it.
  std::string shortcut;
};
