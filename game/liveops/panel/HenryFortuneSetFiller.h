#pragma once

#include "engine/objects/Component.h"

class Image;

// Fills the progress bar on an icon of the fortune.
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
