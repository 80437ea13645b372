#pragma once

#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"

// Takes nothing but the pieces that fly into it.
struct CandyCollectorBlockModel final : SquareGroupBlockModel {
  bool CheckTriggerSource(TriggeredSourceType source, int, DropItemType) override {
    return source == TriggeredSourceType::CandyCollectorTarget;
  }

  Match3TargetItemEnum targetType{};
  int width = 0;
  int heigth = 0;
};
