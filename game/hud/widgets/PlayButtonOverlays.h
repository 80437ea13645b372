#pragma once

#include <memory>

#include "engine/objects/Component.h"

class Image;
class SimpleTimeUI;
class UnlimitedTypeManager;
struct Sprite;

// Shows on the play button which unlimited booster ends next, with the time that is left.
class PlayButtonUnlimitedBoosterOverlay final : public Component {
 public:
  static void Describe(Description<PlayButtonUnlimitedBoosterOverlay>& type);

  // Updates the booster and its time. Changes nothing if no unlimited booster is running.
  void Init();
  bool IsAnyActive() const;

  void OnStart() override;

 private:
  void Refresh();

  Ref<UnlimitedTypeManager> _unlimitedTypeManager;
  // Visible while an unlimited booster is running.
  Ref<GameObject> face;
  Ref<SimpleTimeUI> simpleTimeUI;
  Ref<Image> boosterIcon;
  std::shared_ptr<const Sprite> bombAndRocketSprite;
  std::shared_ptr<const Sprite> MultiColorBoosterSprite;
  std::shared_ptr<const Sprite> doublePropellersSprite;
};
