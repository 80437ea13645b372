#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// Shows the guest's card, or only its background, for as long as the dialogue that starts with it.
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
