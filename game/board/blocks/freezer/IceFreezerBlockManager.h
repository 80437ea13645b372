#pragma once

#include <utility>
#include <vector>

#include "engine/motion/Tween.h"
#include "game/board/core/level/BoardManager.h"

class IceFreezerBlockController;

// Changes the timer of every freezer by one step, `TimeOut` seconds after each move of the player. Leaves out a freezer
// that was hit by the move.
class IceFreezerBlockManager final : public BoardManager<IceFreezerBlockManager> {
 public:
  using Freezer = Lease<IceFreezerBlockController>;

  static void Describe(Description<IceFreezerBlockManager>& type);

  void Init(CandyLevelModelData& levelModel);
  void InitLevel(CandyLevelModelData& level) override { Init(level); }
  void RegisterMove() override;
  void Clear() override;
  std::string StatusLine() const override;

  // Moves the freezer's timer by one step: down if ice is a goal of the level, otherwise up.
  void TriggerTimeouts(IceFreezerBlockController& iceFreezerBlockController);
  // Cancels the oldest step that is planned for this freezer, after a short delay. A power-up hits the freezer just
  // before its move is counted, so the step may not be planned yet.
  void RemoveTimeOuts(IceFreezerBlockController& iceFreezerBlockController);
  void RemoveFromCollectionOnBlast(const IceFreezerBlockController& iceFreezerBlockController);
  // Returns the freezers in the active area of the board.
  std::vector<IceFreezerBlockController*> GetBoardIceFreezers() const;

  std::vector<Freezer> AllIceFreezers;
  float TimeOut = 2;
  std::vector<std::pair<Tween, Freezer>> MoveTweens;

 private:
  Tween PushAfter(float seconds, const Freezer& freezer);
};
