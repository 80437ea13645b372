/*
 * Builds an index by name from the list, and answers lookups from that index alone. So a change to
 * `Sprites` has no effect on GetSprite until AfterLoad runs.
 */
#include "game/core/shelf/SpriteCollection.h"

#include <algorithm>

#include "engine/objects/Description.h"

namespace {

// "ui/icons/coin" gives "coin". Without a slash, rfind returns npos, and npos + 1 is 0, so the
// whole name is kept. A null sprite gives an empty name.
std::string BareName(const SpritePtr& sprite) { return sprite ? sprite->name.substr(sprite->name.rfind('/') + 1) : ""; }

}  // namespace

void SpriteCollection::Describe(Description<SpriteCollection>& type) {
  type.Field("Sprites", &SpriteCollection::Sprites).AfterChange(&SpriteCollection::AfterLoad);
}

void SpriteCollection::AfterLoad() {
  cache.clear();
  for (const SpritePtr& sprite : Sprites) cache[BareName(sprite)] = sprite;
  fallback = Sprites.empty() ? nullptr : Sprites.back();
}

// The result is null if the list was empty or the sprite found is null.
SpritePtr SpriteCollection::GetSprite(std::string_view name) const {
  const auto found = cache.find(name);
  return found == cache.end() ? fallback : found->second;
}

// Sorts only the list. The index and the fallback stay the same until the next AfterLoad.
void SpriteCollection::SortCollection() { std::ranges::sort(Sprites, {}, BareName); }
