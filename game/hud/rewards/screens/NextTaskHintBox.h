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

// A small card that shows a new quest. It pops up with the quest's icon and name, shrinks into a point, and removes
// itself.
class NextTaskHintBox final : public Component {
 public:
  using IconReceiver = Callback<std::shared_ptr<const Sprite>>;

  struct HintedQuest {
    // A text key.
    std::string name;
    // Loads the quest's icon and passes it to the receiver, maybe some time later.
    Callback<IconReceiver> fetchIcon;
  };

  static void Describe(Description<NextTaskHintBox>& type);

  // Shows the card. It shrinks into `end`, a point in world coordinates. Without a quest nothing happens, and
  // `onComplete` isn't called.
  void Initialize(const std::optional<HintedQuest>& quest, Vec3 end, Callback<> onComplete);
  // Removes the card early. `onComplete` isn't called.
  void Leave();
  void OpenTaskPopup();

 private:
  Ref<GameObject> mainObject;
  Ref<Image> m_taskImage;
  Ref<Text> m_taskText;
  Ref<PopupManager> _PopupManager;
  Tween motion;
};
