#pragma once

#include "engine/objects/Component.h"

// Cuts the shape of its object's picture out of the Cutout above it in the tree, as long as this component is enabled.
class BoardCandySpriteCutoutMask final : public Component {
 public:
  static void Describe(Description<BoardCandySpriteCutoutMask>& type);

  // True if the picture itself is drawn in the hole.
  bool CheckUnmaskGraphic() const { return m_CheckUnmaskGraphic; }
  void SetCheckUnmaskGraphic(bool on);
  // True if the hole is cut only into the object's children.
  bool onlyForChildren() const { return m_OnlyForChildren; }
  void SetOnlyForChildren(bool on);

  void OnEnabled() override { Apply(true); }
  void OnDisabled() override { Apply(false); }

 private:
  void Apply(bool cuts);

  bool m_OnlyForChildren = false;
  bool m_CheckUnmaskGraphic = false;
};
