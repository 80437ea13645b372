#pragma once

enum class Match3TargetItemEnum;

template <class T>
class Description;

// One goal of a level: collect `targetItemAmount` things of this type.
struct Match3DropTargetItemData {
  static void Describe(Description<Match3DropTargetItemData>& type);

  Match3TargetItemEnum type{};
  int targetItemAmount = 0;
};
