#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// Shows the card that introduces a guest, or only the card's background. When the next dialogue ends, the card
// disappears and the command completes.
class InBetweenChatCharInfoCommand final : public CutsceneCommand, public INotSkipableCommand {
 public:
  void ProcessCommandData() override;
  void Execute() override;
  void ExecuteInstant() override { Execute(); }

 private:
  int EpisodeNumber = 0;
  bool IsOnlyBackgroundShow = false;
  std::string Backdrop;
  Color Tint;
  bool Stays = false;
};
