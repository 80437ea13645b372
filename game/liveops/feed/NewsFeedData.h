#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Description.h"
#include "game/core/items/AllEvents.h"

struct Sprite;

struct NewsFeedCellData {
  static void Describe(::Description<NewsFeedCellData>& type);

  AllEvents Name = AllEvents::none;
  // The terms of the "Go" cell and of the "Collect" cell.
  std::string Description;
  std::string ClaimDescription;
  std::shared_ptr<const Sprite> Icon;
};

// The events that the inbox may show, in their order.
struct NewsFeedData {
  static void Describe(Description<NewsFeedData>& type);
  // Gathers the terms for translators in dataStrings.
  void GetString();

  std::vector<NewsFeedCellData> newsFeedCellDatas;
  // Where authors park entries.
  std::vector<NewsFeedCellData> currentOffNewsFeedCellDatas;
  std::string dataStrings;
};
