#pragma once

#include <vector>
#include "engine/objects/Component.h"

class Image;
class Tween;

// An arrow whose parts light up one after the other while the player holds a finger down.
class FillingArrow : public Component {
 public:
  static void Describe(Description<FillingArrow>& type);

  // Destroys the arrow.
  virtual void EndAnimation();

 protected:
  Tween Fill(float secondsPerPart);

 private:
  std::vector<Ref<Image>> partList;
};
