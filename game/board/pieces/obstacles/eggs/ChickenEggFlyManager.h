#pragma once

#include <vector>

#include "engine/objects/Ordered.h"
#include "game/board/core/level/BoardRoles.h"

class Animator;
class Signals;
struct OnActiveBoardChangeSignal;

// Counts the cracked eggs of the active area; with the last one, all of them hatch.
class ChickenEggFlyManager final : public BoardManager<ChickenEggFlyManager>, public I_ChickenEggs {
 public:
  static void Describe(Description<ChickenEggFlyManager>& type);

  void AddGeneratedChickenFlyToList(SquarePos Pos, MyBoardItemSquareModel& Model) override;
  // The hatching comes when the hit that is under way has been dealt with.
  void IncrementActivatedChickenFly(Animator& animator);
  void FlyAllChicken();
  bool IsMultipleBoardLevel() const { return !AllBoardChickenEggFlys.empty(); }
  float GetRandomDelayTime() const;
  // Chicks that are about to fly still do.
  void Clear() override;

  void OnStart() override;
  void OnActiveBoardChange(const OnActiveBoardChangeSignal& BoardIndex);

  float waitingTimeBeforeFlyLimit = 0.3f;

 private:
  using Eggs = OrderedMap<SquarePos, Ref<MyBoardItemSquareModel>>;

  void Hatch(MyBoardItemSquareModel& square);
  void FlyNextChick();

  Ref<Signals> _signalBus;
  int _totalChickenEggFlyCount = 0;
  int _ActivatedChickenEggFlyCount = 0;
  Eggs _CurrentBoard_BoardChickenEggFlys;
  // The eggs of the areas after the first.
  Eggs AllBoardChickenEggFlys;
  // In the order in which they cracked.
  std::vector<Lease<Animator>> ChickenEggFlyAnimators;
  int CurrentBoardIndex = -1;
};
