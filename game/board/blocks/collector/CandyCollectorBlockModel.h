#pragma once

#include "game/board/blocks/SquareGroupBlockModel.h"

enum class Match3TargetItemEnum;

// A rectangle that wants `durability` pieces of one kind. Only their landings count; the goal manager sends them.
struct CandyCollectorBlockModel final : SquareGroupBlockModel {
  bool CheckTriggerSource(TriggeredSourceType source, int /*sourceId*/, DropItemType /*sourceType*/) override {
    return source == TriggeredSourceType::CandyCollectorTarget;
  }

  Match3TargetItemEnum targetType{};
  int width = 0;
  int heigth = 0;
};
