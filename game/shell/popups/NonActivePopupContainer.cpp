#include "game/shell/popups/NonActivePopupContainer.h"

#include "engine/inject/Signals.h"
#include "game/core/app/StartupSignals.h"
#include "game/shell/popups/SceneInstance.h"

REGISTER(NonActivePopupContainer);

namespace {

constexpr float kSubscribeDelay = 1;
constexpr float kWarmUpSeconds = 3;

}  // namespace

void NonActivePopupContainer::Describe(Description<NonActivePopupContainer>& type) {
  type.Field("NonActiveParent", &NonActivePopupContainer::NonActiveParent)
      .Field("PopupsToInitOnStart", &NonActivePopupContainer::PopupsToInitOnStart)
      .Inject(&NonActivePopupContainer::_signalBus);
}

void NonActivePopupContainer::AddToNonActive(GameObject* obj) {
  // Keep::Local keeps the popup's size, whatever the parent's scale is.
  if (obj && NonActiveParent) obj->SetParent(NonActiveParent, Keep::Local);
}

void NonActivePopupContainer::OnCreated() { ClaimWhenFree(Instance, this); }

void NonActivePopupContainer::OnEnabled() {
  if (PopupsToInitOnStart.empty()) return;
  subscribing = Tween::After(this, kSubscribeDelay, [this] {
    _signalBus->SubscribeWhileEnabled<MainSceneLoaderCompleteSignal>(this, &NonActivePopupContainer::WarmUp);
  });
}

void NonActivePopupContainer::OnDisabled() { subscribing.Kill(); }

void NonActivePopupContainer::WarmUp() {
  for (const Ref<GameObject>& popup : PopupsToInitOnStart) {
    if (!popup || popup->IsActiveInTree()) continue;
    // The popup becomes active, but with the scale 0 nobody can see or press it.
    const Vec3 scale = popup->LocalScale();
    popup->SetLocalScale(0);
    popup->SetParent(nullptr, Keep::Local);
    Tween::After(this, kWarmUpSeconds, [this, popup, scale] {
      // If the popup has a parent again, it was shown in the meantime. Then leave it there.
      if (!popup || popup->Parent()) return;
      AddToNonActive(popup);
      popup->SetLocalScale(scale);
    });
  }
}
