#pragma once

#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/core/items/PUType.h"
#include "game/minigames/tilematch/powerups/PUBehavior.h"
#include "game/minigames/tilematch/powerups/PUSettings.h"

namespace tilematch {

class PUUIController;

// Uses, sells and grants the power-ups.
class PUController final : public Component {
 public:
  static inline Event<PUType> OnPowerUpUsed;

  static void Describe(Description<PUController>& type);

  void Initialise();
  // Uses the power-up and takes one piece from the player. Returns false if it can't be used now. Doesn't check that
  // the player has a piece, because the power-up's button does.
  static bool UsePowerUp(PUType type);
  // Opens the store if the player hasn't enough coins.
  static bool PurchasePowerUp(PUType type);
  static void AddPowerUp(PUType type, int amount, bool isUpdate = true);
  static void UpdateBoosterCount();
  static void SetPowerUpAmount(PUType type, int amount);
  // These two are for the tutorial. It lends the player some pieces, and takes back what is left of them at the end.
  static void Lend(PUType type, int amount);
  static void TakeBackLent();
  static void ResetPowerUp(PUType type) { SetPowerUpAmount(type, 0); }
  static void ResetPowerUps() { SetAllAmounts(0); }
  static void ResetBehaviors();
  // Returns null, and logs a warning, if the power-up isn't in the database.
  static PUBehavior* GetPowerUpBehavior(PUType type);
  static const std::vector<Ref<PUBehavior>>& ActivePowerUps() { return instance->activePowerUps; }

  // These two work only in a development build.
  static void GiveDebugAmount();
  static void ResetDebugAmount();

 private:
  void TakeOverStocks() const;
  static void SetAllAmounts(int amount);

  static inline Ref<PUController> instance;
  PUDatabase database;
  SoundClipPtr activateSound;
  std::vector<Ref<PUBehavior>> activePowerUps;
  Ref<PUUIController> powerUpsUIController;
};

}  // namespace tilematch
