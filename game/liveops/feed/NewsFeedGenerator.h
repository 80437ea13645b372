#pragma once

#include <string>

#include "engine/objects/Component.h"

// Makes the inbox's controller, before any button starts.
class NewsFeedGenerator final : public Component {
 public:
  static void Describe(Description<NewsFeedGenerator>& type);

  void OnStart() override;

 private:
  std::string ResourcePath = "NewsFeed/NewsFeed";
};
