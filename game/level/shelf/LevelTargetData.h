#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/objects/Component.h"

struct Match3DropTargetItemData;

// The goals of a level as one text: "RedColor-20,SimpleBox-8".
struct TargetData {
  static void Describe(Description<TargetData>& type);

  TargetData() = default;
  TargetData(int level, std::span<const Match3DropTargetItemData> goals);

  int level = 0;
  std::string targetData;
};

struct DropTargetDataString {
  static void Describe(Description<DropTargetDataString>& type);

  std::string type;
  int goal = 0;
};

// The goals of many levels, for authors.
class LevelTargetData final : public Component {
 public:
  static void Describe(Description<LevelTargetData>& type);

  std::vector<TargetData> data;
};
