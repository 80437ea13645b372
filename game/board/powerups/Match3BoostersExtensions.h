#pragma once

#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/UnlimitedTypeEnum.h"

namespace Match3BoostersExtensions {

constexpr UnlimitedTypeEnum GetUnlimitedTimeType(Match3BoosterType boosterType) {
  switch (boosterType) {
    case Match3BoosterType::BombAndRocket: return UnlimitedTypeEnum::BombAndRocket;
    case Match3BoosterType::DoublePropellers: return UnlimitedTypeEnum::Propeller;
    case Match3BoosterType::MultiColorBooster: return UnlimitedTypeEnum::MultiColorBooster;
    default: return UnlimitedTypeEnum::Invalid;
  }
}

}  // namespace Match3BoostersExtensions
