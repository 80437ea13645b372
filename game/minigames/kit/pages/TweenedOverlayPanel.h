#pragma once

#include <utility>

#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "game/minigames/kit/pages/Overlay.h"
#include "game/minigames/kit/tween/TweenCase.h"

namespace tilematch {

// Base class for overlay panels that are shown and hidden by a tween. A new tween stops the running one.
class TweenedOverlayPanel : public Component, public IOverlayPanel {
 public:
  void Clear() override { KillActive(tweenCase); }
  void SetState(bool state) override { Object().SetActive(state); }

 protected:
  void Play(const TweenPtr& tween, SimpleCallback onCompleted) {
    KillActive(std::exchange(tweenCase, tween));
    tween->SetUnscaledMode(true)->OnComplete(std::move(onCompleted));
  }

 private:
  TweenPtr tweenCase;
};

}  // namespace tilematch
