#pragma once

#include "game/board/core/kinds/Match3BoardSoundEnums.h"
#include "game/board/pieces/drops/DropCandyItemController.h"

enum class Match3TargetItemEnum;

// A piece that the player must bring down to an exit. It reacts to touches.
class ExitDropController : public DropCandyItemController {
 public:
  static void Describe(Description<ExitDropController>& type);

  // The template of a copy that flies off the screen when the piece leaves the board. Only used if no goal needs the
  // piece.
  std::shared_ptr<const Template> LastNonTargetMovingClone;

 protected:
  // Plays the state "FallStop", even if another animation is running.
  void Wobble(Match3BoardSoundEnums sound);
  void FlyAwayUnlessWanted(Match3TargetItemEnum goal, Match3BoardSoundEnums sound);
};

class BlueCupDropController final : public ExitDropController {
 public:
  static void Describe(Description<BlueCupDropController>& type) { type.Base<ExitDropController>(); }

  void OnMouseDown() override { Wobble(Match3BoardSoundEnums::BlueCupFallAudio); }
};
