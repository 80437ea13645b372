#pragma once

#include <gmock/gmock.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "tests/support/EngineTest.h"

inline constexpr Color kRed = Color::Rgb(0xff0000);
inline constexpr Color kGreen = Color::Rgb(0x00ff00);
inline constexpr Color kBlue = Color::Rgb(0x0000ff);

MATCHER_P(IsAbout, color, "is about " + color.ToText()) {
  const Color difference = arg - color;
  *result_listener << "which is " << arg.ToText();
  return std::max({std::abs(difference.r), std::abs(difference.g), std::abs(difference.b)}) < 0.02f;
}

// A screen of 200 x 100 pixels whose main camera shows 20 x 10 units on black.
class DrawTest : public EngineTest {
 protected:
  DrawTest() {
    setup.device.width = 200;
    setup.device.height = 100;
  }

  void SetUp() override {
    EngineTest::SetUp();
    camera = &AddCamera();
    camera->Object().SetTag("MainCamera");
  }

  static Camera& AddCamera() {
    Camera& made = GameObject::Create("camera").Add<Camera>();
    made.SetSize(5);
    return made;
  }

  SpriteView& Square(std::string_view name, Vec2 at = {}, Color color = {}, GameObject* parent = nullptr) {
    SpriteView& view = GameObject::Create(name, parent).Add<SpriteView>();
    view.Object().SetLocalPosition(at);
    view.SetSprite(white);
    view.SetSize(Vec2(2, 2));
    view.SetColor(color);
    return view;
  }

  // Takes a new picture of the screen, and returns its color at `point`, a position in the world.
  Color At(Vec2 point) const {
    const Picture picture = Screen::Capture();
    const Vec2 pixel = camera->WorldToScreen(point);
    return picture.IsEmpty() ? Color::Clear() : picture.At(int(pixel.x), picture.Height() - 1 - int(pixel.y)).ToColor();
  }

  Ref<Camera> camera;
  SpritePtr white = Sprite::Of(Picture(4, 4, Color::White()));
};
