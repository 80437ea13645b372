#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

// Keeps atlases ready, so that no frame must wait for them when their sprites first appear. Workers decode the atlases
// when the component starts, and their pages stay in graphics memory while it runs. Does nothing in a run that draws
// nothing.
// Field: "atlases", a list of names.
class ReadyAtlases final : public Component {
 public:
  static void Describe(Description<ReadyAtlases>& type);

  // True until all pages are in graphics memory.
  bool IsBusy() const { return awaited > 0 || held < pages.size(); }

  void OnStart() override;
  void OnUpdate() override;

 private:
  std::vector<std::string> atlases;
  int awaited = 0;
  // One sprite of each decoded page. The pages of the first `held` ones are in graphics memory.
  std::vector<SpritePtr> pages;
  size_t held = 0;
};
