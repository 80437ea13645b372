#pragma once

#include <memory>

#include "engine/objects/Component.h"

class Image;
class SimpleTimeUI;
class UnlimitedTypeManager;
struct Sprite;

// On the play button: the unlimited booster that ends first, with its time.
class PlayButtonUnlimitedBoosterOverlay final : public Component {
 public:
  static void Describe(Description<PlayButtonUnlimitedBoosterOverlay>& type);

  // Changes nothing when none runs.
  void Init();
  bool IsAnyActive() const;

  void OnStart() override;

 private:
  void Refresh();

  Ref<UnlimitedTypeManager> _unlimitedTypeManager;
  // Shown while any runs.
  Ref<GameObject> face;
  Ref<SimpleTimeUI> simpleTimeUI;
  Ref<Image> boosterIcon;
  std::shared_ptr<const Sprite> bombAndRocketSprite;
  std::shared_ptr<const Sprite> MultiColorBoosterSprite;
  std::shared_ptr<const Sprite> doublePropellersSprite;
};
