#pragma once

#include <gmock/gmock.h>

#include "engine/draw/Camera.h"
#include "engine/input/InputFeed.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"
#include "tests/support/EngineTest.h"

MATCHER_P2(IsAt, x, y, Concat("is about ", x, ", ", y)) {
  *result_listener << "which is " << arg.x << ", " << arg.y;
  return std::abs(arg.x - x) < 0.1f && std::abs(arg.y - y) < 0.1f;
}

// A canvas of 1920 x 1080 on the main camera, so a unit is a pixel. Points are measured from the middle of the screen.
class UiTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    camera = &GameObject::Create("camera").Add<Camera>();
    camera->Object().SetTag("MainCamera");
    canvas = &GameObject::Create("canvas").Add<Canvas>();
  }

  GameObject& Show(std::string_view json) { return Template::Parse("test", json)->Spawn(&canvas->Object()); }
  template <class T = Rect>
  T& Get(std::string_view name) const {
    return *Ref<T>(Ref<GameObject>(canvas->Object().Find(name))->Get<T>());
  }
  Box BoxOf(std::string_view name) const { return Get(name).BoxIn(canvas->Object()); }

  static Vec2 OnScreen(Vec2 point) { return point + Vec2(Device::Current().width, Device::Current().height) / 2; }
  void Press(Vec2 point) {
    InputFeed::Press(OnScreen(finger = point));
    Step();
  }
  void MoveTo(Vec2 point, int frames = 1) {
    const Vec2 from = std::exchange(finger, point);
    for (int frame = 1; frame <= frames; ++frame) {
      InputFeed::Move(OnScreen(Lerp(from, point, float(frame) / float(frames))));
      Step();
    }
  }
  void Release() {
    InputFeed::Release(OnScreen(finger));
    Step();
  }
  void Tap(Vec2 point) {
    Press(point);
    Release();
  }
  void Tap(std::string_view name) { Tap(BoxOf(name).Center()); }
  // Drags a finger from one point to the other, and lifts it while it still moves.
  void Flick(Vec2 from, Vec2 to, int frames = 8) {
    Press(from);
    MoveTo(to, frames);
    Release();
  }

  Ref<Camera> camera;
  Ref<Canvas> canvas;
  Vec2 finger;
};
