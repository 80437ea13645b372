#pragma once

#include <vector>

#include "engine/objects/Component.h"

class GamePopup;

// Lists the popups that are a part of the scene. All others are created from a template.
class InScenePopupProvider final : public Component {
 public:
  static inline Ref<InScenePopupProvider> Instance;

  static void Describe(Description<InScenePopupProvider>& type);

  // Returns the popup itself and not a template. `name` is the name of the popup's object.
  GamePopup* GetTemplate(std::string_view name) const;

  void OnCreated() override;

  std::vector<Ref<GamePopup>> AllInGamePopups;
};
