/*
 * Holds level goals as readable text, and describes the types that store them. The constructor of
 * TargetData joins the goals in their given order.
 */
#include "game/level/shelf/LevelTargetData.h"

#include "engine/objects/Strings.h"
#include "game/board/core/data/Match3DropTargetItemData.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"

REGISTER(LevelTargetData);

TargetData::TargetData(int level, std::span<const Match3DropTargetItemData> goals) : level(level) {
  for (const Match3DropTargetItemData& goal : goals) {
    // The comma depends on the text so far: the first goal adds "RedColor-20" and the second adds
    // ",SimpleBox-8". Without goals the text stays empty.
    targetData += Concat(targetData.empty() ? "" : ",", EnumName(goal.type), "-", goal.targetItemAmount);
  }
}

void TargetData::Describe(Description<TargetData>& type) {
  type.Field("level", &TargetData::level).Field("targetData", &TargetData::targetData);
}

void DropTargetDataString::Describe(Description<DropTargetDataString>& type) {
  type.Field("type", &DropTargetDataString::type).Field("goal", &DropTargetDataString::goal);
}

void LevelTargetData::Describe(Description<LevelTargetData>& type) { type.Field("data", &LevelTargetData::data); }
