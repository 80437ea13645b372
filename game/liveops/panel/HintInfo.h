#pragma once

#include <array>

#include "engine/motion/Tween.h"
#include "engine/objects/Calls.h"
#include "game/shell/helpers/HintShowManager.h"

// A page that explains an event in up to four pictures. They drop into place, and then bob up and down.
class HintInfo : public Component, public I_HintPage {
 public:
  static constexpr char path[] = "popups/Calender/CalenderTopBar";
  static void Describe(Description<HintInfo>& type);

  void Init(GameObject& parent);
  void ShowHint();
  void StartAnimation() override;
  // Stops the bobbing before the page disappears. Does nothing while the pictures still drop into place.
  virtual void CloseHint();
  void SetTime(std::string_view start, std::string_view end);
  void SetDates(std::string_view start, std::string_view end) override { SetTime(start, end); }

  void OnCreated() override;
  void OnEnabled() override { OnOpenEvent.Raise(); }

 protected:
  struct CornerMotion {
    // How far above its place the picture starts.
    float drop;
    float seconds;
    float bob;
  };

  virtual CornerMotion MotionOf(int corner, float restY) const;

  Ref<GameObject> hintParent;
  bool waitForClose = false;

 private:
  static constexpr int kCorners = 4;

  std::array<Ref<GameObject>, kCorners> Corners() const {
    return {topLeftObj, topRightObj, bottomLeftObj, bottomRightObj};
  }
  void StopMoving();

  Ref<GameObject> topLeftObj;
  Ref<GameObject> topRightObj;
  Ref<GameObject> bottomLeftObj;
  Ref<GameObject> bottomRightObj;
  Calls<> OnOpenEvent;
  std::array<Vec2, kCorners> places;
  Tween entry;
};
