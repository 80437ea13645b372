#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class Image;
class MansionAnimatedText;

class ISuspenceContainer {
 public:
  virtual ~ISuspenceContainer() = default;
  virtual void StartAnimateSubSuspence(int ID) = 0;
  virtual float GetAnimLength(int ID) const = 0;
};

// Shows a moment of suspense: plays one of several clips, or fades pictures in and out.
class SuspenceContainer final : public Component, public ISuspenceContainer {
 public:
  static void Describe(Description<SuspenceContainer>& type);

  void StartAnimateSubSuspence(int ID) override;
  // Returns 0 if there is no such clip.
  float GetAnimLength(int ID) const override;
  void StartFadeEffect();
  void fadeInImages();
  void fadeOutImages();

 private:
  // States of the nearest Animator at or above this object.
  std::vector<std::string> MyAnimClips;
  std::vector<Ref<Image>> MyAllImagesForFade;
  std::vector<Ref<MansionAnimatedText>> AllTextForFade;
  bool isFadeEffect = false;
  float DelayForFadeOut = 0;
  float _fadeInDuration = 0.5f;
  float _fadeOutDuration = 1;
};
