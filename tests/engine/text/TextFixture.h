#pragma once

#include <string_view>

#include "engine/json/Node.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "tests/support/EngineTest.h"

// A canvas on which one unit is one pixel.
class TextFixture : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    canvas = &GameObject::Create("canvas");
    canvas->Add<Canvas>();
  }

  // Puts a widget with a component of type T on the canvas. `fields` sets the component's fields, in JSON as in a
  // template.
  template <class T>
  T& Make(std::string_view fields, Vec2 size, Vec2 at = {}) {
    GameObject& object = GameObject::CreateAsleep("widget", &*canvas);
    Rect& rect = object.Add<Rect>();
    T& component = object.Add<T>();
    Reading reading(Reading::Strict);
    TypeOf<T>().Read(&component, Json::Parse(fields), reading);
    reading.ReportFaults();
    object.Wake();
    rect.SetSize(size);
    rect.SetAnchoredPosition(at);
    return component;
  }

  Text& Label(std::string_view text, Vec2 size = {1000, 500}, std::string_view fields = "{}") {
    Text& label = Make<Text>(fields, size);
    label.SetText(text);
    return label;
  }

  Ref<GameObject> canvas;
};
