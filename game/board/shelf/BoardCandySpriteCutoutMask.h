#pragma once

#include "engine/objects/Component.h"

// Makes the picture of its widget a hole in the Cutout above it, for as long as it is enabled.
class BoardCandySpriteCutoutMask final : public Component {
 public:
  static void Describe(Description<BoardCandySpriteCutoutMask>& type);

  // Whether the hole's own picture is drawn.
  bool CheckUnmaskGraphic() const { return m_CheckUnmaskGraphic; }
  void SetCheckUnmaskGraphic(bool on);
  // The hole is cut into the widget's children and nothing else.
  bool onlyForChildren() const { return m_OnlyForChildren; }
  void SetOnlyForChildren(bool on);

  void OnEnabled() override { Apply(true); }
  void OnDisabled() override { Apply(false); }

 private:
  void Apply(bool cuts);

  bool m_OnlyForChildren = false;
  bool m_CheckUnmaskGraphic = false;
};
