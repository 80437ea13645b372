#pragma once

#include <vector>

#include "game/hud/events/MovebleItem.h"
#include "game/level/events/LossableEventData.h"

class Particles;
class Template;

// Flies what the last level has earned into the events' buttons. It only shows: the events have stored it already.
class AllEventCollectionEffectManager final : public Component {
 public:
  static inline Ref<AllEventCollectionEffectManager> instance;

  static void Describe(Description<AllEventCollectionEffectManager>& type);

  // With nothing to fly it calls back inside the call. Of two callers only the later one is called back.
  void StartEventCollection(Callback<> onEnd);
  void PlayHitParticaleAt(Vec3 position);
  void _CheatTestAnimation();

  void OnCreated() override;
  void OnDestroyed() override;

  // An entry without a destination is skipped.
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
