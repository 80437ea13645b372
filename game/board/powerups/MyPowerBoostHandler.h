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

// Fires power-ups, alone and in pairs, and is the way by which their effects reach a square.
class MyPowerBoostHandler final : public BoardManager<MyPowerBoostHandler> {
 public:
  static void Describe(Description<MyPowerBoostHandler>& type);

  static DropItemType GetPowerBoostType(SquarePos position);
  static DropItemType GetPowerBoostType(const MyBoardItemSquareModel& square);
  static bool IsPowerBoost(SquarePos position);
  static bool IsPowerBoost(const MyBoardItemSquareModel& square);
  static bool IsPowerBoost(const DropCandyItemModel& drop);
  static bool IsPowerBoost(DropItemType type);
  // How the hints rank it; 0 for what is no power-up.
  static int GetPowerBoostPriority(DropItemType type);

  // Whether it fired. One that is still being born does not.
  bool UsePowerBoost(SquarePos position);
  // After a swap with a piece of `selectedType`, which a multi-colour booster then strikes. It asks no merge lock.
  bool UsePowerBoost(SquarePos position, DropItemType selectedType);
  // The player has dragged the primary onto the secondary, where the pair goes off.
  void UseCombo(SquarePos primaryPosition, SquarePos secondaryPosition);

  // Held while a match turns into the power-up of that square.
  bool HasMergeLock(SquarePos position) const { return mergeLocks.contains(position); }
  void SetMergeLock(SquarePos position) { mergeLocks.insert(position); }
  void RemoveMergeLock(SquarePos position) { mergeLocks.erase(position); }

  // One square is reached: its obstacle is hit, its resting power-up fired or its piece destroyed. All hits of one
  // effect carry the same `sourceId`. The first locks the square, with its label and `source`, while the piece breaks.
  void TriggerByPowerBoost(int sourceId, SquarePos position, DropItemType sourceType, std::string_view source,
                           bool checkGravity);
  void TriggerByRocket(int sourceId, SquarePos sourcePosition, SquarePos position, bool checkGravity);
  void TriggerByBomb(int sourceId, int stage, SquarePos sourcePosition, SquarePos position);
  // Counts as a propeller's hit whatever `sourceType` says.
  void TriggerByPropeller(int sourceId, SquarePos position, DropItemType sourceType, bool checkGravity);
  void TriggerByMultiColorBoosterMultiColorBooster(int sourceId, SquarePos sourcePosition, SquarePos position);

  // Pulls all pieces towards `center` plus `offset`, in a wave that runs outwards.
  void ShakeAllClose(SquarePos center, const DropCandyItemContainerShakeParam& parameters, Vec3 offset = {});

  // Ends every running effect.
  void Clear() override;
  // Lives until the next Clear, and owns the callbacks and timers of all effects.
  Owner EffectsOwner() const { return effectsOwner.get(); }

  Ref<MyPowerBoostAnimHelper> powerUpAnimationHelper;
  BombConsumer bombConsumer;
  ::RocketConsumer RocketConsumer;
  ::MultiColorBoosterConsumer MultiColorBoosterConsumer;
  ::PropellerConsumer PropellerConsumer;

 private:
  struct Fired;

  // True when the caller is to destroy the square's piece.
  bool TriggerControl(int sourceId, SquarePos position, bool checkGravity, DropItemType sourceType);
  void Launch(Fired powerUp, DropItemType selectedType);
  void LaunchPair(SwapType pair, Fired primary, Fired secondary);
  void Cheer() const;

  std::unordered_set<SquarePos> mergeLocks;
  std::unique_ptr<Tracked> effectsOwner = std::make_unique<Tracked>();
};
