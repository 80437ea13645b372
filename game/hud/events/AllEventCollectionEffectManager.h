#pragma once

#include <vector>

#include "game/hud/events/MovebleItem.h"
#include "game/level/events/LossableEventData.h"

class Particles;
class Template;

// After a level, shows what the player has earned for the live events: an icon with the amount flies to each event's
// button. The events have stored these points already.
class AllEventCollectionEffectManager final : public Component {
 public:
  static inline Ref<AllEventCollectionEffectManager> instance;

  static void Describe(Description<AllEventCollectionEffectManager>& type);

  // Calls `onEnd` when all icons have landed, or at once if the level has earned nothing. If this is called again while
  // icons are flying, only the later `onEnd` is called.
  void StartEventCollection(Callback<> onEnd);
  void PlayHitParticaleAt(Vec3 position);
  void _CheatTestAnimation();

  void OnCreated() override;
  void OnDestroyed() override;

  // The button of each event, to which its icon flies. `ListedButton` adds them. An event without a button here gets no
  // icon.
  std::vector<EventTargetDestination> eventCollectablePosition;
  bool isPlayingJumpAnimaiton = false;

 private:
  Routine FlyAll();
  bool Launch(const LossableEventData& entry);
  void Finish();

  std::shared_ptr<const Template> movebleItemTemplate;
  Ref<GameObject> spawnParent;
  std::vector<Ref<Particles>> hitParticale;
  std::vector<Ref<MovebleItem>> spawnedMovebles;
  Callback<> onAllCollectionEffectEndAction;
  std::vector<LossableEventData> testData;
  int iconsInFlight = 0;
};
