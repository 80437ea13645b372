#pragma once

#include <memory>
#include <string_view>
#include <unordered_set>

#include "game/board/core/level/BoardManager.h"
#include "game/board/powerups/bomb/BombConsumer.h"
#include "game/board/powerups/multicolour/MultiColorBoosterConsumer.h"
#include "game/board/powerups/propeller/PropellerConsumer.h"
#include "game/board/powerups/rocket/RocketConsumer.h"

class DropCandyItemModel;
class MyPowerBoostAnimHelper;
enum class SwapType;
struct DropCandyItemContainerShakeParam;

// Fires power-ups, alone and in pairs. Their effects hit squares only through this class.
class MyPowerBoostHandler final : public BoardManager<MyPowerBoostHandler> {
 public:
  static void Describe(Description<MyPowerBoostHandler>& type);

  static DropItemType GetPowerBoostType(SquarePos position);
  static DropItemType GetPowerBoostType(const MyBoardItemSquareModel& square);
  static bool IsPowerBoost(SquarePos position);
  static bool IsPowerBoost(const MyBoardItemSquareModel& square);
  static bool IsPowerBoost(const DropCandyItemModel& drop);
  static bool IsPowerBoost(DropItemType type);
  // Returns how much a hint prefers this power-up: the higher, the better. 0 for other pieces.
  static int GetPowerBoostPriority(DropItemType type);

  // Fires the power-up on the square. Returns false if it can't fire, for example because it is still being created.
  bool UsePowerBoost(SquarePos position);
  // Fires the power-up after a swap with a piece of `selectedType`. A multi-colour booster then clears all pieces of
  // that kind. Unlike the function above, this one ignores the merge lock.
  bool UsePowerBoost(SquarePos position, DropItemType selectedType);
  // Fires both power-ups as a pair. The player has dragged the first onto the second, where the effect starts.
  void UseCombo(SquarePos primaryPosition, SquarePos secondaryPosition);

  // A square has a merge lock while a match turns into a power-up there.
  bool HasMergeLock(SquarePos position) const { return mergeLocks.contains(position); }
  void SetMergeLock(SquarePos position) { mergeLocks.insert(position); }
  void RemoveMergeLock(SquarePos position) { mergeLocks.erase(position); }

  // The functions TriggerBy.. hit one square: they damage its obstacle, fire its power-up, or destroy its piece. All
  // hits of one effect have the same `sourceId`. TriggerByPowerBoost also locks the square while the piece breaks;
  // `source` is a part of the lock's label.
  void TriggerByPowerBoost(int sourceId, SquarePos position, DropItemType sourceType, std::string_view source,
                           bool checkGravity);
  void TriggerByRocket(int sourceId, SquarePos sourcePosition, SquarePos position, bool checkGravity);
  void TriggerByBomb(int sourceId, int stage, SquarePos sourcePosition, SquarePos position);
  // `sourceType` has no effect. The hit always counts as a propeller's.
  void TriggerByPropeller(int sourceId, SquarePos position, DropItemType sourceType, bool checkGravity);
  void TriggerByMultiColorBoosterMultiColorBooster(int sourceId, SquarePos sourcePosition, SquarePos position);

  // Pulls all pieces towards `center` plus `offset`. The pull spreads over the board like a wave.
  void ShakeAllClose(SquarePos center, const DropCandyItemContainerShakeParam& parameters, Vec3 offset = {});

  // Ends every running effect.
  void Clear() override;
  // The owner of all callbacks and timers of running effects. Clear destroys it, which cancels them.
  Owner EffectsOwner() const { return effectsOwner.get(); }

  Ref<MyPowerBoostAnimHelper> powerUpAnimationHelper;
  BombConsumer bombConsumer;
  ::RocketConsumer RocketConsumer;
  ::MultiColorBoosterConsumer MultiColorBoosterConsumer;
  ::PropellerConsumer PropellerConsumer;

 private:
  struct Fired;

  // Does what all hits have in common. Returns true if the caller must then destroy the square's piece.
  bool TriggerControl(int sourceId, SquarePos position, bool checkGravity, DropItemType sourceType);
  void Launch(Fired powerUp, DropItemType selectedType);
  void LaunchPair(SwapType pair, Fired primary, Fired secondary);
  void Cheer() const;

  std::unordered_set<SquarePos> mergeLocks;
  std::unique_ptr<Tracked> effectsOwner = std::make_unique<Tracked>();
};
