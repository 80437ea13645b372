/*
 * Makes sprites from textures and pictures, and looks up those of the atlases by path. The asset
 * kind connects Assets::Load<Sprite> to the atlas functions. A failed lookup through Named ends in
 * a placeholder, so that there is still something to draw.
 */
#include "engine/draw/Sprite.h"

#include "engine/draw/Atlases.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"

namespace {

constexpr std::string_view kPlaceholder = "ui/missing";

// Used if even the placeholder is missing, because the run has no atlases.
SpritePtr PlainPlaceholder() {
  constexpr int kSide = 64;
  return Sprite::Of(Picture(kSide, kSide, Color::Rgb(0xff00ff)));
}

}  // namespace

const AssetKind Sprite::kAsset(AssetLoader<Sprite>{.name = "sprite",
                                                   .load = Atlases::Load,
                                                   .exists = Atlases::Has,
                                                   .paths = Atlases::Names,
                                                   .prepare = Atlases::Prepare,
                                                   .placeholder = Sprite::Placeholder,
                                                   .isLarge = true});

SpritePtr Sprite::Of(TexturePtr texture) {
  if (!texture) return nullptr;
  // Read before the texture is moved into the sprite.
  const Vec2 size(float(texture->Width()), float(texture->Height()));
  return std::make_shared<Sprite>(Sprite{.texture = std::move(texture), .size = size});
}

SpritePtr Sprite::Of(Picture picture) { return Of(Texture::Of(std::move(picture))); }

SpritePtr Sprite::Named(std::string_view path) {
  if (path.empty()) return nullptr;
  if (SpritePtr sprite = Assets::Load<Sprite>(path)) return sprite;
  Fault::Report(Concat("there is no sprite \"", path, "\"", Strings::Suggestion(path, Atlases::Names())));
  return Placeholder();
}

SpritePtr Sprite::Placeholder() {
  // Loads directly instead of through Named, which calls this function when a sprite is missing
  // and could recurse without end.
  const SpritePtr drawn = Assets::Load<Sprite>(kPlaceholder);
  return drawn ? drawn : PlainPlaceholder();
}
