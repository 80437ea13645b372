/*
 * Lays an ice sprite over a tile and swaps it for the next stage with each crack, until the stages
 * run out and the effect is disabled. Cracks come from OnAnyTileSubmitted while the tile is free.
 * A stalled board, or a level that can't be completed, removes all the ice at once, whatever the
 * stage.
 */
#include <vector>

#include "engine/draw/Drawable.h"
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

// Ice over a tile. While no other tile covers it, it loses one stage with every tile that the player takes.
class IceTileEffect final : public TileEffect {
 public:
  static void Describe(Description<IceTileEffect>& type) {
    type.Base<TileEffect>()
        .Field("iceSpriteRenderer", &IceTileEffect::iceSpriteRenderer)
        .Field("stageSprites", &IceTileEffect::stageSprites)
        .Field("hitParticle", &IceTileEffect::hitParticle);
  }

  void Initialise() override { ParticlesController::RegisterParticle(hitParticle); }
  void OnCreated(TileBehavior& tile) override {
    // At least one stage sprite is required, because at() throws on an empty list.
    iceSpriteRenderer->SetSprite(stageSprites.at(0));
    iceSpriteRenderer->SetColor(tile.IconSpriteRenderer().GetColor());
    // The ice lies one step above the icon: over an icon of order 10 it gets 11.
    OnSortingOrderChanged(tile.IconSpriteRenderer().SortingOrder() + 1);
  }
  void OnSortingOrderChanged(int order) override { iceSpriteRenderer->SetSortingOrder(order); }
  Drawable* Cover() const override { return iceSpriteRenderer; }
  bool IsClickAllowed() const override { return false; }

  void OnAnyTileSubmitted() override {
    if (linkedTile->IsClickable()) return Crack();
    if (!LevelController::IsLevelCompletable()) OnBoardStalled();
  }
  void OnBoardStalled() override {
    ShowHit();
    DisableEffect();
  }
  // The last hit starts a shake just before the effect ends, so it is stopped here.
  void OnDisabled(TileBehavior& tile) override { tile.StopShake(); }
  void Clear() override { linkedTile->StopShake(); }

 private:
  void ShowHit() {
    if (const auto splinters = ParticlesController::PlayParticle(hitParticle))
      splinters->SetPosition(Object().Position());
    linkedTile->Shake();
  }
  void Crack() {
    ShowHit();
    AudioController::PlaySound(AudioController::GetSounds().iceCrackSound, 0.5f, 1, 0.3f);
    // With 3 sprites, the first two cracks show sprites 1 and 2. The third makes the stage 3 and
    // ends the effect.
    if (++stage >= stageSprites.size()) return DisableEffect();
    iceSpriteRenderer->SetSprite(stageSprites[stage]);
  }

  Ref<SpriteView> iceSpriteRenderer;
  std::vector<SpritePtr> stageSprites;
  Particle hitParticle;
  size_t stage = 0;
};
REGISTER(IceTileEffect);

}  // namespace tilematch
