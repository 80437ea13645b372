#pragma once

#include <vector>

#include "engine/objects/Ordered.h"
#include "game/board/core/level/BoardRoles.h"

class Animator;
class Signals;
struct OnActiveBoardChangeSignal;

// Counts the cracked eggs in the active area. When the last egg has cracked, all of them hatch.
class ChickenEggFlyManager final : public BoardManager<ChickenEggFlyManager>, public I_ChickenEggs {
 public:
  static void Describe(Description<ChickenEggFlyManager>& type);

  void AddGeneratedChickenFlyToList(SquarePos Pos, MyBoardItemSquareModel& Model) override;
  // Called when an egg has cracked. If it was the last one, the eggs hatch a moment later, after the current hit has
  // been processed.
  void IncrementActivatedChickenFly(Animator& animator);
  void FlyAllChicken();
  bool IsMultipleBoardLevel() const { return !AllBoardChickenEggFlys.empty(); }
  float GetRandomDelayTime() const;
  // Forgets all eggs. Chicks that are about to fly off still do so.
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
  // The eggs in all areas except the first.
  Eggs AllBoardChickenEggFlys;
  // The animators of the cracked eggs, in the order in which they cracked.
  std::vector<Lease<Animator>> ChickenEggFlyAnimators;
  int CurrentBoardIndex = -1;
};
