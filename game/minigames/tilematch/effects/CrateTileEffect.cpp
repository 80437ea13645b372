/*
 * Puts a crate picture in place of a tile's background and hides its icon until the crate breaks.
 * The crate refuses clicks. It listens to the other tiles being taken and to a stalled board, and
 * either event can lead to Break. OnCreated saves what Clear later restores.
 */
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/effects/ParticleCase.h"
#include "game/minigames/kit/effects/ParticlesController.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/board/TileEffect.h"
#include "game/minigames/tilematch/flow/LevelController.h"

namespace tilematch {

// A crate around a tile. Once no other tile covers it, it breaks when the player takes the next tile.
class CrateTileEffect final : public TileEffect {
 public:
  static void Describe(Description<CrateTileEffect>& type) {
    type.Base<TileEffect>()
        .Field("crateTileSprite", &CrateTileEffect::crateTileSprite)
        .Field("crateParticle", &CrateTileEffect::crateParticle);
  }

  void Initialise() override { ParticlesController::RegisterParticle(crateParticle); }
  void OnCreated(TileBehavior& tile) override {
    // The old sprite must be read before the next line replaces it, since Clear has no other
    // source for it.
    storedSprite = tile.BackgroundSpriteRenderer().GetSprite();
    tile.BackgroundSpriteRenderer().SetSprite(crateTileSprite);
    tile.IconSpriteRenderer().SetEnabled(false);
  }
  bool IsClickAllowed() const override { return false; }
  void OnAnyTileSubmitted() override {
    // The second test also breaks crates that are still covered, once the level could not be
    // completed otherwise.
    if (linkedTile->IsClickable() || !LevelController::IsLevelCompletable()) Break();
  }
  void OnBoardStalled() override { Break(); }
  void OnDisabled(TileBehavior&) override { Clear(); }
  void Clear() override {
    linkedTile->IconSpriteRenderer().SetEnabled(true);
    linkedTile->BackgroundSpriteRenderer().SetSprite(storedSprite);
  }

 private:
  void Break() {
    // PlayParticle may return nothing. The crate then breaks without splinters.
    if (const auto splinters = ParticlesController::PlayParticle(crateParticle))
      splinters->SetPosition(Object().Position());
    DisableEffect();
    AudioController::PlaySound(AudioController::GetSounds().crateCrackSound, 0.5f, 1, 0.3f);
  }

  SpritePtr crateTileSprite;
  Particle crateParticle;
  SpritePtr storedSprite;
};
REGISTER(CrateTileEffect);

}  // namespace tilematch
