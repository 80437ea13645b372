/*
 * Spawns a coin with a text and plays its short life. Create fills the copy, and OnStart then
 * builds a sequence that ends by destroying the object. Create has to store the parameters before
 * OnStart reads them.
 */
#include "game/hud/shelf/TableCoinCollectTween.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(TableCoinCollectTween);

namespace {

constexpr float kRiseSeconds = 0.5f;
constexpr float kFadeSeconds = 0.25f;

}  // namespace

void TableCoinCollectTween::Describe(Description<TableCoinCollectTween>& type) {
  type.Field("CoinImage", &TableCoinCollectTween::CoinImage).Field("Text", &TableCoinCollectTween::Text);
}

TableCoinCollectTween* TableCoinCollectTween::Create(GameObject* parent, Vec3 position, std::string_view text) {
  return Create(parent, position, text, {});
}

TableCoinCollectTween* TableCoinCollectTween::Create(GameObject* parent, Vec3 position, std::string_view text,
                                                     Parameters parameters) {
  GameObject* const copy = GameObject::Spawn("Prefabs/Tween/UITableCoinCollectTween", parent);
  if (!copy) return nullptr;
  copy->SetPosition(position);
  auto* const tween = copy->Get<TableCoinCollectTween>();
  tween->Text->SetText(text);
  tween->_customParameters = parameters;
  // The object destroys itself at the end of its sequence, so the pointer must not be used after
  // that.
  return tween;
}

void TableCoinCollectTween::OnStart() {
  // With the default parameters this takes 0.5 + 0.25 + 0.25 = 1 second, since Join fades the
  // image together with the text.
  Tween::Sequence(this)
      .Append(Tween::MoveLocalY(Object(), _customParameters.DeltaY, kRiseSeconds).SetRelative())
      .Interval(_customParameters.IdleDuration)
      .Append(Tween::Fade(Text, 0, kFadeSeconds))
      .Join(Tween::Fade(CoinImage, 0, kFadeSeconds))
      .OnComplete([this] { Object().Destroy(); });
}
