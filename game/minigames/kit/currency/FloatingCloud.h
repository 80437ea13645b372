#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/draw/Sprite.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/kit/pool/Pool.h"

class GameObject;
class Text;

namespace tilematch {

struct FloatingCloudSettings {
  static constexpr float DEFAULT_RADIUS = 200;
  static void Describe(Description<FloatingCloudSettings>& type);

  std::string name;
  float cloudRadius = DEFAULT_RADIUS;
  // The template of one flying icon. It must have an Image. If there is no template, the icon is just `sprite`.
  TemplatePtr elementTemplate;
  SpritePtr sprite;
  SoundClipPtr appearAudioClip;
  SoundClipPtr collectAudioClip;
};

// Shows clouds of icons, such as coins, that spread out and then fly to a counter. Every scene has to register its own
// clouds.
class FloatingCloud final : public Component {
 public:
  static void Describe(Description<FloatingCloud>& type);

  void Initialise();
  static void Clear();
  static void RegisterCase(FloatingCloudSettings settings);
  // `onCurrencyHittedTarget` runs when the first icon arrives, or at once if the cloud isn't registered.
  static void SpawnCurrency(int hash, GameObject& from, GameObject& to, int elementsAmount, std::string_view text = {},
                            SimpleCallback onCurrencyHittedTarget = {});
  static void SpawnCurrency(std::string_view key, GameObject& from, GameObject& to, int elementsAmount,
                            std::string_view text = {}, SimpleCallback onCurrencyHittedTarget = {});
  static void FloatingText(std::string_view text, GameObject& target, Vec3 position, float fontSize = 0);
  static int StringToHash(std::string_view name);

  void OnCreated() override { instance = this; }

 private:
  class Animation;
  struct Data {
    FloatingCloudSettings settings;
    PoolGeneric<Image> pool;
    // The icons that are flying now. The next cloud of this kind ends their flight and reuses them.
    std::shared_ptr<Animation> animation;
  };

  static inline Ref<FloatingCloud> instance;
  std::vector<FloatingCloudSettings> floatingCloudCases;
  Ref<Text> floatingText;
  std::map<int, Data> floatingCloudLink;
};

}  // namespace tilematch
