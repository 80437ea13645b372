#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Image;

// A portrait that breathes, blinks and nods. It stands on its object's origin and is put together from the parts of
// its drawing; a picture without parts is shown whole. Its eyelids are the sprite "lids/<character>".
class PortraitDoll final : public Component {
 public:
  static void Describe(Description<PortraitDoll>& type);

  void SetSprite(const SpritePtr& portrait);
  const SpritePtr& GetSprite() const { return whole; }
  // Nods for about as long as a line takes.
  void Speak();

  void OnCreated() override;
  void OnUpdate() override;

 private:
  struct Limb {
    Ref<GameObject> joint;
    // How much of the head's turn it takes part in.
    float share = 0;
  };

  Image& AddPiece(const SpritePtr& piece, GameObject& parent, Vec2 place);
  void AddParts(GameObject& figure, Vec2 origin);
  void AddLids(GameObject& head);

  // Shown from the start.
  SpritePtr picture;
  SpritePtr whole;
  Ref<GameObject> breathing;
  std::vector<Limb> limbs;
  Ref<GameObject> lids;
  // Shifts the movement, so that two dolls do not move in step.
  float phase = 0;
  double spokeAt = -100;
};
