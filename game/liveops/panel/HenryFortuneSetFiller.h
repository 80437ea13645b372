#pragma once

#include "engine/objects/Component.h"

class Image;

// The progress bar on the button of Henry's fortune. Shows how many of the candies for the next chest the player has
// gathered.
class HenryFortuneSetFiller : public Component {
 public:
  static void Describe(Description<HenryFortuneSetFiller>& type);

  void OnCreated() override;
  void OnEnabled() override;

 private:
  Ref<Image> m_fillerImage;
};

class EventPanelHenryFortuneIcon final : public HenryFortuneSetFiller {
 public:
  static void Describe(Description<EventPanelHenryFortuneIcon>& type) { type.Base<HenryFortuneSetFiller>(); }
};
