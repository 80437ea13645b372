/*
 * Finds the UI camera by its object's name and gives it to this object's canvas, along with a
 * fixed sorting order.
 */
#include "game/startup/shelf/UICameraAssigner.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Sorting.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Canvas.h"

REGISTER(UICameraAssigner);

namespace {

constexpr int kCanvasOrder = -5;

}  // namespace

void UICameraAssigner::AssignUICamera() {
  const GameObject* const holder = Scenes::Find("UI_Camera");
  Camera* const camera = holder ? holder->Get<Camera>() : nullptr;
  Canvas* const canvas = Object().Get<Canvas>();
  // Without a camera or a canvas nothing changes, not even the sorting order.
  if (!camera || !canvas) return;
  canvas->SetCamera(camera);
  Sorting::Of(Object()).SetOrder(kCanvasOrder);
}
