#pragma once

#include <vector>

#include "engine/objects/Component.h"

class GamePopup;

// The popups that stand ready-made in a scene. Field: AllInGamePopups.
class InScenePopupProvider final : public Component {
 public:
  static inline Ref<InScenePopupProvider> Instance;

  static void Describe(Description<InScenePopupProvider>& type);

  // The popup itself, by the name of its object.
  GamePopup* GetTemplate(std::string_view name) const;

  void OnCreated() override;

  std::vector<Ref<GamePopup>> AllInGamePopups;
};
