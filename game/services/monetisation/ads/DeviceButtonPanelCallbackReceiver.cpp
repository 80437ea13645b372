/*
 * Keeps two static lists of listeners and calls them when the home button is pressed or held.
 * HomeWatcher checks the input on each update and passes on a short press.
 */
#include "game/services/monetisation/ads/DeviceButtonPanelCallbackReceiver.h"

#include "engine/input/Input.h"
#include "game/core/services/DebugClass.h"

namespace {

// Also drops references whose object is gone, so each removal cleans the list.
template <class T>
void Unlist(std::vector<Ref<T>>& listeners, const Ref<T>& listener) {
  std::erase_if(listeners, [&](const Ref<T>& listed) { return !listed || listed.Get() == listener.Get(); });
}

// Compares the objects themselves, so adding a listener twice still gives it one call per press.
template <class T>
void Enlist(std::vector<Ref<T>>& listeners, const Ref<T>& listener) {
  if (std::ranges::count(listeners, listener.Get(), &Ref<T>::Get) == 0) listeners.push_back(listener);
}

// Takes the list by value, because a listener may add or remove listeners while it is called,
// which would upset a loop over the original.
template <class T>
void TellAll(std::vector<Ref<T>> listeners, void (T::*pressed)()) {
  for (const Ref<T>& listener : listeners) {
    if (listener) (listener.Get()->*pressed)();
  }
}

}  // namespace

void DeviceButtonPanelCallbackReceiver::AddHomeButtonReceiver(Ref<IHomeButtonClickListener> listener) {
  Enlist(homeButtonClickListeners, listener);
}

void DeviceButtonPanelCallbackReceiver::AddMenuButtonReceiver(Ref<IMenuButtonClickListener> listener) {
  Enlist(menuButtonClickListeners, listener);
}

void DeviceButtonPanelCallbackReceiver::RemoveHomeButtonReceiver(Ref<IHomeButtonClickListener> listener) {
  Unlist(homeButtonClickListeners, listener);
}

void DeviceButtonPanelCallbackReceiver::RemoveMenuButtonReceiver(Ref<IMenuButtonClickListener> listener) {
  Unlist(menuButtonClickListeners, listener);
}

void DeviceButtonPanelCallbackReceiver::onHomePressed() {
  TellAll(homeButtonClickListeners, &IHomeButtonClickListener::onHomePressed);
  DebugClass::DebugNormalMessage("OnHomeButtonClick");
}

void DeviceButtonPanelCallbackReceiver::onHomeLongPressed() {
  // A long press counts as the menu button, so the home listeners don't hear it.
  TellAll(menuButtonClickListeners, &IMenuButtonClickListener::onMenuPressed);
  DebugClass::DebugNormalMessage("onHomeLongPressed");
}

void HomeWatcher::OnUpdate() {
  if (Input::HomePressed()) DeviceButtonPanelCallbackReceiver::onHomePressed();
}
