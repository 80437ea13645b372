#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Promise.h"

class Image;
class Tween;

// An arrow whose parts light up one after the other while a finger rests.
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

class LongPressArrow final : public FillingArrow {
 public:
  static inline Ref<LongPressArrow> Instance;

  void StartAnimation(Callback<bool> Completed);
  void EndAnimation() override;

  void OnEnabled() override { Instance = this; }
};

class ItemHoldArrowController final : public FillingArrow {
 public:
  // Resolved when the arrow is full; rejected when it is ended before.
  Promise<> StartAnimation();
};
