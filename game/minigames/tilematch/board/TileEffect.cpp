/*
 * Puts a copy of a sample effect under a tile's visuals and hands it to the tile, through which
 * the effect is also ended.
 */
#include "game/minigames/tilematch/board/TileEffect.h"

#include "engine/draw/Drawable.h"
#include "engine/objects/GameObject.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/tilematch/board/TileBehavior.h"

namespace tilematch {

void TileEffect::Describe(Description<TileEffect>& type) { type.Field("effectType", &TileEffect::effectType); }

void TileEffect::ApplyEffect(TileBehavior& tile) {
  GameObject& object = CoreExtensions::ResetLocal(Object().Copy(&tile.VisualsTransform()));
  object.SetActive(true);
  TileEffect& copy = *object.Get<TileEffect>();
  // Linked before the tile calls OnCreated, so the effect can already use its tile there.
  copy.linkedTile = &tile;
  tile.ApplyEffect(copy);
}

void TileEffect::DisableEffect() {
  if (linkedTile) linkedTile->DisableEffect();
}

}  // namespace tilematch
