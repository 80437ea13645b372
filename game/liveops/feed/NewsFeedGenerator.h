#pragma once

#include <string>

#include "engine/objects/Component.h"

// Creates the `NewsFeedPopupController` when the game starts. It must exist before the event buttons, which register
// with it.
class NewsFeedGenerator final : public Component {
 public:
  static void Describe(Description<NewsFeedGenerator>& type);

  void OnStart() override;

 private:
  std::string ResourcePath = "NewsFeed/NewsFeed";
};
