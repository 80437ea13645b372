#include "game/minigames/kit/helpers/CoreExtensions.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"
#include "engine/objects/GameObject.h"

namespace tilematch {

GameObject& CoreExtensions::ResetLocal(GameObject& transform) {
  transform.SetLocalPosition({});
  transform.SetLocalAngles({});
  transform.SetLocalScale(1);
  return transform;
}

GameObject& CoreExtensions::ResetGlobal(GameObject& transform) {
  transform.SetPosition({});
  transform.SetAngles({});
  transform.SetScale(Vec3::All(1));
  return transform;
}

Drawable& CoreExtensions::SetAlpha(Drawable& graphic, float alpha) {
  graphic.SetAlpha(alpha);
  return graphic;
}

bool UIUtils::IsWideScreen(const Camera& camera) {
  constexpr float kUprightPhone = 9.0f / 16;
  return camera.Aspect() > kUprightPhone;
}

std::string CoreExtensions::AddSpaces(std::string_view camelCase) {
  std::string spaced;
  for (const char letter : camelCase) {
    if (std::isupper(uint8_t(letter)) && !spaced.empty() && std::islower(uint8_t(spaced.back()))) spaced += ' ';
    spaced += letter;
  }
  return spaced;
}

std::string CoreExtensions::FindStringInsideBrackets(std::string_view text) {
  const size_t open = text.find('[');
  const size_t close = text.find(']', open);
  return close == text.npos ? "" : std::string(text.substr(open + 1, close - open - 1));
}

}  // namespace tilematch
