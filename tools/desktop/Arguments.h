#pragma once

#include <optional>
#include <span>
#include <string>

#include "tools/driver/Game.h"

// What `./play` was asked for. Its options are told in help.txt.
struct Arguments {
  enum class Task { Play, Drive, Monkey, FirstFrame };

  // None when they do not fit; `problem` then says why.
  static std::optional<Arguments> Parse(std::span<char*> words, std::string& problem);

  Task task = Task::Play;
  // Empty for standard input.
  std::string script;
  int monkeyActions = 0;
  // The data folder is empty unless one was given.
  Game::Options game;
  bool seedGiven = false;
  // Its place in the launcher's menu, by which the game is started; else empty.
  std::string shortcut;
};
