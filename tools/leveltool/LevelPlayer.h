#pragma once

#include <string>

#include "game/ports/DevToolsPort.h"
#include "tools/driver/Game.h"
#include "tools/leveltool/PlayResult.h"

// Runs the real level scene without start-up, tutorials, lives, popups or ending. In it the semi-professional automatic
// player plays one level after the other. A process can have only one LevelPlayer.
class LevelPlayer final : public Tracked, public DevToolsPort {
 public:
  explicit LevelPlayer(const std::filesystem::path& dataFolder);

  PlayResult Play(const PlayOrder& order);

 private:
  bool IsLevelTestRunning() const override { return true; }
  void OnMatch3LevelFail() override { isOutOfMoves = true; }

  void Load(const PlayOrder& order);
  PlayResult::End PlayToTheEnd(float secondsPerMove);
  void MoveHastily();

  Game game;
  bool isOutOfMoves = false;
  std::string trouble;
};
