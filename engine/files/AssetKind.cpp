#include "engine/files/AssetKind.h"

#include <algorithm>

namespace {

std::vector<const AssetKind*>& Kinds() {
  static std::vector<const AssetKind*> kinds;
  return kinds;
}

}  // namespace

const std::vector<const AssetKind*>& AssetKind::All() { return Kinds(); }

// Keeps the kinds sorted by name. Otherwise their order would depend on the linker.
void AssetKind::Register() { Kinds().insert(std::ranges::upper_bound(Kinds(), name, {}, &AssetKind::name), this); }
