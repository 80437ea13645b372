#pragma once

#include <utility>
#include <vector>

#include "engine/motion/Tween.h"
#include "game/board/core/level/BoardManager.h"

class IceFreezerBlockController;

// Gives every freezer its push a while after each move, unless that move has hit it.
class IceFreezerBlockManager final : public BoardManager<IceFreezerBlockManager> {
 public:
  using Freezer = Lease<IceFreezerBlockController>;

  static void Describe(Description<IceFreezerBlockManager>& type);

  void Init(CandyLevelModelData& levelModel);
  void InitLevel(CandyLevelModelData& level) override { Init(level); }
  void RegisterMove() override;
  void Clear() override;
  std::string StatusLine() const override;

  // Gives the freezer a push.
  void TriggerTimeouts(IceFreezerBlockController& iceFreezerBlockController);
  // Shortly afterwards, takes back the oldest push that is listed for it.
  void RemoveTimeOuts(IceFreezerBlockController& iceFreezerBlockController);
  void RemoveFromCollectionOnBlast(const IceFreezerBlockController& iceFreezerBlockController);
  // The freezers of the active area.
  std::vector<IceFreezerBlockController*> GetBoardIceFreezers() const;

  std::vector<Freezer> AllIceFreezers;
  float TimeOut = 2;
  std::vector<std::pair<Tween, Freezer>> MoveTweens;

 private:
  Tween PushAfter(float seconds, const Freezer& freezer);
};
