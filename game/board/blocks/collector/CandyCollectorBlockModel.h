#pragma once

#include "game/board/blocks/SquareGroupBlockModel.h"

enum class Match3TargetItemEnum;

// A rectangle that collects `durability` pieces of the kind `targetType`. Match3MyTargetItemManager lets the pieces fly
// there, and only their arrival counts as a hit.
struct CandyCollectorBlockModel final : SquareGroupBlockModel {
  bool CheckTriggerSource(TriggeredSourceType source, int /*sourceId*/, DropItemType /*sourceType*/) override {
    return source == TriggeredSourceType::CandyCollectorTarget;
  }

  Match3TargetItemEnum targetType{};
  int width = 0;
  int heigth = 0;
};
