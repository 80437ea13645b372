#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

// Has workers decode these atlases when it starts, and keeps them on the card while it runs, so that no frame waits for
// them when they first show. Idle in a run that draws nothing. Field: "atlases", their names.
class ReadyAtlases final : public Component {
 public:
  static void Describe(Description<ReadyAtlases>& type);

  // Until all stand on the card.
  bool IsBusy() const { return awaited > 0 || held < pages.size(); }

  void OnStart() override;
  void OnUpdate() override;

 private:
  std::vector<std::string> atlases;
  int awaited = 0;
  // A sprite of each page that is decoded; the first `held` stand on the card.
  std::vector<SpritePtr> pages;
  size_t held = 0;
};
