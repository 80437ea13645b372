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

// A moment of suspense: one of several clips, or pictures that fade in and out.
class SuspenceContainer final : public Component, public ISuspenceContainer {
 public:
  static void Describe(Description<SuspenceContainer>& type);

  void StartAnimateSubSuspence(int ID) override;
  // 0 for an unknown one.
  float GetAnimLength(int ID) const override;
  void StartFadeEffect();
  void fadeInImages();
  void fadeOutImages();

 private:
  // States of the nearest animator at or above it.
  std::vector<std::string> MyAnimClips;
  std::vector<Ref<Image>> MyAllImagesForFade;
  std::vector<Ref<MansionAnimatedText>> AllTextForFade;
  bool isFadeEffect = false;
  float DelayForFadeOut = 0;
  float _fadeInDuration = 0.5f;
  float _fadeOutDuration = 1;
};
