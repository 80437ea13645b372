#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Image;

// A portrait that breathes, blinks and nods. It is put together from the parts of a drawing, such as "head" and "arm".
// A drawing without parts is shown as one picture. The portrait's lower edge is at the object's origin, and its closed
// eyelids are the sprite "lids/<character>".
class PortraitDoll final : public Component {
 public:
  static void Describe(Description<PortraitDoll>& type);

  void SetSprite(const SpritePtr& portrait);
  const SpritePtr& GetSprite() const { return whole; }
  // Lets the character nod for a moment, as if speaking.
  void Speak();

  void OnCreated() override;
  void OnUpdate() override;

 private:
  struct Limb {
    Ref<GameObject> joint;
    // How far the part turns, as a share of the head's angle.
    float share = 0;
  };

  Image& AddPiece(const SpritePtr& piece, GameObject& parent, Vec2 place);
  void AddParts(GameObject& figure, Vec2 origin);
  void AddLids(GameObject& head);

  // The portrait that is shown until SetSprite is called. Set in templates.
  SpritePtr picture;
  // The portrait that is shown now, or null.
  SpritePtr whole;
  Ref<GameObject> breathing;
  std::vector<Limb> limbs;
  Ref<GameObject> lids;
  // Seconds by which the movement is shifted. Otherwise two portraits would move in step.
  float phase = 0;
  double spokeAt = -100;
};
