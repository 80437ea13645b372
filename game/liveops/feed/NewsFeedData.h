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
  // These two are text keys: the first for a row with the button "Go", the second for one with "Collect".
  std::string Description;
  std::string ClaimDescription;
  std::shared_ptr<const Sprite> Icon;
};

// The events that the inbox can show, in this order.
struct NewsFeedData {
  static void Describe(Description<NewsFeedData>& type);
  // Collects the text keys in `dataStrings`, for translators.
  void GetString();

  std::vector<NewsFeedCellData> newsFeedCellDatas;
  // Entries that are switched off. The game ignores them.
  std::vector<NewsFeedCellData> currentOffNewsFeedCellDatas;
  std::string dataStrings;
};
