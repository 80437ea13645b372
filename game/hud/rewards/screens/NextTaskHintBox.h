#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/math/Vec.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Image;
class PopupManager;
class Text;
struct Sprite;

// Pops up with a quest's icon and name, shrinks into a point and removes itself.
class NextTaskHintBox final : public Component {
 public:
  using IconReceiver = Callback<std::shared_ptr<const Sprite>>;

  struct HintedQuest {
    // A term.
    std::string name;
    // The icon provider; it may answer late.
    Callback<IconReceiver> fetchIcon;
  };

  static void Describe(Description<NextTaskHintBox>& type);

  // `end` is in the world.
  void Initialize(const std::optional<HintedQuest>& quest, Vec3 end, Callback<> onComplete);
  // At once, instead of in its own time.
  void Leave();
  void OpenTaskPopup();

 private:
  Ref<GameObject> mainObject;
  Ref<Image> m_taskImage;
  Ref<Text> m_taskText;
  Ref<PopupManager> _PopupManager;
  Tween motion;
};
