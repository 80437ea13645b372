/*
 * Turns the number of renewed things into a share from 0 to 1 and lights the room by it. Follow
 * works out the share whenever a thing is shown, and Show applies it to the picture tint and the
 * two light layers, at once or step by step through a tween.
 */
#include "game/meta/makeover/episodes/RoomLight.h"

#include <algorithm>

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"

REGISTER(RoomLight);

void RoomLight::Describe(Description<RoomLight>& type) {
  type.Field("things", &RoomLight::things)
      .Field("area", &RoomLight::area)
      .Field("gloom", &RoomLight::gloom)
      .Field("sunshine", &RoomLight::sunshine);
}

void RoomLight::OnStart() {
  for (const Ref<MyMapTask>& thing : things)
    thing->OnShown.Add(this, [this, thing] { Follow(!thing->IsMyDataLoaded); });
  Follow(true);
}

void RoomLight::Follow(bool atOnce) {
  const auto renewed = std::ranges::count_if(things, [](const auto& thing) { return thing->GeneratedIndex > 0; });
  // With 3 of 4 things renewed the share is 0.75. A room without things counts as fully renewed,
  // which also avoids a division by zero.
  const float share = things.empty() ? 1 : float(renewed) / float(things.size());
  change.Kill();
  if (atOnce) return Show(share);
  // Tints all pictures again before the tween starts, including any that were added since the last
  // call.
  Show(shown);
  change = Tween::Value(this, shown, share, kChangeSeconds, [this](float value) { Show(value); });
}

void RoomLight::Show(float share) {
  constexpr Color kWreckTint{0.92f, 0.9f, 0.96f, 1};
  shown = share;
  // Darken the pictures by a tint. A dark layer over the room would cost more, because it would draw the whole screen
  // again.
  const Color tint = Lerp(kWreckTint, Color{1, 1, 1, 1}, share);
  for (SpriteView* const view : area->GetBelow<SpriteView>(true)) {
    // Keep each picture's own alpha, so that a picture in the middle of a fade is not made opaque.
    if (view->Object().Name() == "picture") view->SetColor(tint.WithAlpha(view->Alpha()));
  }
  gloom->SetAlpha(1 - share);
  gloom->Object().SetActive(share < 1);
  sunshine->SetAlpha(share);
  sunshine->Object().SetActive(share > 0);
}
