/*
 * Spawns animals from the loaded records and shows them at the window that opened last.
 * Initialization waits for the records, spawns a first set and then subscribes to NewAreaLoaded,
 * which replaces the whole set. Windows report through SetWindowOpen. Both paths end in
 * FollowWindow, which applies the window's place, size and sorting orders to the animals, or hides
 * them.
 */
#include "game/meta/mansion/wildlife/WildlifeManager.h"

#include "engine/draw/Crop.h"
#include "engine/draw/Sorting.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/mansion/wildlife/WildlifeAI.h"
#include "game/meta/mansion/wildlife/WildlifeDataManager.h"
#include "game/meta/mansion/wildlife/WildlifeWindow.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

void WildlifeManager::Describe(Description<WildlifeManager>& type) {
  type.Inject(&WildlifeManager::_wildlifeDataManager);
}

void WildlifeManager::OnCreated() {
  Instance = this;
  Sorting::Of(Object()).SetLayer("Background");
  // The birds are spawned under this cropped object, which takes on the size of the window, while
  // the butterflies are children of the manager's own object and aren't cropped by it.
  sky = &GameObject::Create("sky", &Object());
  sky->Add<Crop>();
}

bool WildlifeManager::CanInitialize() { return _wildlifeDataManager->IsReady(); }

Routine WildlifeManager::InitializeManager() {
  SetManagerReady();
  InitializeWildlife();
  GameDelegates::NewAreaLoaded.Add(this, &WildlifeManager::InitializeWildlife);
  co_return;
}

void WildlifeManager::InitializeWildlife() {
  // The exchange empties the list before the loop, so no destroyed animal is left in it.
  for (const Ref<WildlifeAI>& creature : std::exchange(wildlifeAIs, {})) creature->Object().Destroy();
  for (const WildlifeData& record : _wildlifeDataManager->GetCollection().wildlifeList) {
    // Both kinds of animal read a waypoint in Init without checking that there is one, so a record
    // without waypoints must not get that far.
    if (record.type == WildlifeType::None || record.waypoints.empty()) continue;
    if (!record.IsShownIn(MyAssetBundleManager::ActiveArea())) continue;
    const GameObject* const creature = record.type == WildlifeType::Birds
                                           ? GameObject::Spawn("Characters/Bird", sky)
                                           : GameObject::Spawn("Characters/Butterfly", &Object());
    wildlifeAIs.push_back(creature->Get<WildlifeAI>());
    wildlifeAIs.back()->Init(record);
  }
  // Fresh animals don't know yet whether a window is open, so they are hidden or shown here.
  FollowWindow();
}

void WildlifeManager::ShowWildlife() {
  for (const Ref<WildlifeAI>& creature : wildlifeAIs) creature->Show();
}

void WildlifeManager::HideWildlife() {
  for (const Ref<WildlifeAI>& creature : wildlifeAIs) creature->Hide();
}

void WildlifeManager::SetWindowOpen(WildlifeWindow& window, bool isOpen) {
  // Removing the window first avoids duplicates and moves a reopened one to the end: with A and B
  // open, opening A again gives B, A. When A then closes, the animals return to B. Windows that no
  // longer exist are dropped as well.
  std::erase_if(windows, [&](const Ref<WildlifeWindow>& known) { return !known || known.Get() == &window; });
  if (isOpen) windows.push_back(&window);
  FollowWindow();
}

void WildlifeManager::FollowWindow() {
  if (windows.empty() || !windows.back()) return HideWildlife();
  const WildlifeWindow& window = *windows.back();
  sky->SetPosition(window.Object().Position());
  sky->Get<Crop>()->SetSize(window.size);
  Sorting::Of(*sky).SetOrder(window.skyOrder);
  Sorting::Of(Object()).SetOrder(window.roomOrder);
  ShowWildlife();
}
