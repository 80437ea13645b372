#include "game/services/monetisation/boosters/BoosterTweenAnimComponent.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Ease.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"
#include "game/shell/widgets/NewButtonClickEffectScript.h"

REGISTER(BoosterTweenAnimComponent);

void BoosterTweenAnimComponent::Describe(Description<BoosterTweenAnimComponent>& type) {
  using Self = BoosterTweenAnimComponent;
  type.Field("image", &Self::image)
      .Field("xEaseType", &Self::xEaseType)
      .Field("yEaseType", &Self::yEaseType)
      .Field("startInterval", &Self::startInterval)
      .Field("easeTime", &Self::easeTime)
      .Field("endInterval", &Self::endInterval)
      .Field("myAnimator", &Self::myAnimator)
      .Field("myGoInAnimation", &Self::myGoInAnimation)
      .Call("SetTween", &Self::SetTween);
}

void BoosterTweenAnimComponent::SetTween(Match3BoosterType booster) {
  Play_button_ComponentHandler = Scenes::FindOne<Button_ComponentHandler>(true);
  if (Play_button_ComponentHandler) target = Play_button_ComponentHandler->Object().Position();
  if (booster == Match3BoosterType::None)
    return Log::Warning("Booster Animation Cant Set Tween For Booster Type ", EnumName(booster));
  const auto sprite = BoosterInfoData::Get().GetSprite_Regular(booster);
  if (!sprite) return Log::Warning("Booster Animation Cant Find Sprite For Booster Type ", EnumName(booster));
  image->SetSprite(sprite);
}

void BoosterTweenAnimComponent::OnStart() {
  const Vec3 end = target.value_or(Object().Position());
  Tween::Sequence(this)
      .Interval(startInterval)
      .Append(Tween::MoveY(Object(), end.y, easeTime).SetEase(yEaseType))
      .Join(Tween::MoveX(Object(), end.x, easeTime).SetEase(xEaseType))
      .Call([this] { Land(); })
      .Interval(endInterval)
      .OnComplete([this] { Object().Destroy(); });
}

void BoosterTweenAnimComponent::Land() {
  myAnimator->Play(myGoInAnimation);
  if (!Play_button_ComponentHandler) return;
  const GameObject& playButton = Play_button_ComponentHandler->Object();
  for (Animator* const animator : playButton.GetBelow<Animator>()) animator->Trigger("BoosterAdd");
  Play_button_ComponentHandler->PlayButtonHitEffect();
  if (Button* const button = playButton.Get<Button>()) button->SetEnabled(true);
}
