#pragma once

#include "game/board/core/kinds/Match3BoardSoundEnums.h"
#include "game/board/pieces/drops/DropCandyItemController.h"

enum class Match3TargetItemEnum;

// A piece that must be brought down to an exit. It answers a finger.
class ExitDropController : public DropCandyItemController {
 public:
  static void Describe(Description<ExitDropController>& type);

  // What flies off the screen in its place on a level that does not ask for it.
  std::shared_ptr<const Template> LastNonTargetMovingClone;

 protected:
  // Plays "FallStop", whatever else runs.
  void Wobble(Match3BoardSoundEnums sound);
  void FlyAwayUnlessWanted(Match3TargetItemEnum goal, Match3BoardSoundEnums sound);
};

class BlueCupDropController final : public ExitDropController {
 public:
  static void Describe(Description<BlueCupDropController>& type) { type.Base<ExitDropController>(); }

  void OnMouseDown() override { Wobble(Match3BoardSoundEnums::BlueCupFallAudio); }
};
