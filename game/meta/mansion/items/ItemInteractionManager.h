#pragma once

#include <optional>
#include <set>
#include <string>

#include "game/meta/mansion/items/InteractionItemRegister.h"

class Camera;
struct Touch;

struct ItemInteractionData {
  InteractionItemRegister* itemRegister = nullptr;
};

// Recognises presses and holds on the room's things. Only the first finger counts.
class ItemInteractionManager final : public Component {
 public:
  static constexpr float kHoldSeconds = 0.25f;
  static inline Ref<ItemInteractionManager> Instance;

  // Blocks touches on the room's things until EnableInteraction is called with the same key. Several keys can block at
  // once. Things that were passed to EnableExclusive can still be touched.
  void DisableInteraction(std::string_view lockKey) { _lockList.emplace(lockKey); }
  void EnableInteraction(std::string_view lockKey) { _lockList.erase(std::string(lockKey)); }
  void Register(InteractionItemRegister& itemRegister);
  void EnableExclusive(InteractionItemRegister& itemRegister);
  void DisableExclusive(InteractionItemRegister& itemRegister);
  void UUpdate();

  void OnCreated() override;
  void OnUpdate() override { UUpdate(); }

  // Raised after every press on a thing.
  Event<const ItemInteractionData&> interactionSignal;
  // The main camera, unless another one is set.
  Ref<Camera> _raycastCamera;

 private:
  using Registers = std::vector<Ref<InteractionItemRegister>>;

  // What the present touch has done so far. Reset when the finger lifts.
  struct Finger {
    Ref<InteractionItemRegister> CurrentActive;
    bool _holdStarted = false;
    bool _holdAborted = false;
    // The finger has left the thing on which it came down. The rest of this touch is ignored.
    bool _mouseUpRequired = false;
    float _holdTime = 0;
    std::optional<Vec2> _pastDragPosition;
    std::optional<Vec3> _pastCameraPosition;
    bool _dragDetected = false;
    float _dragDistanceOnHold = 0;
  };

  void CheckDrag(const Touch& touch);
  InteractionItemRegister* FindTarget(const Touch& touch) const;
  void FollowFinger(const Touch& touch);
  void Leave();
  void Stay();
  void Lift(bool isOverUi);

  Registers intereactionItemList;
  Registers _enabledItems;
  std::set<std::string> _lockList;
  Finger finger;
  // In pixels. A touch counts as dragging if it moves further than the first value in one frame, or further than the
  // second one during a hold.
  float _dragThreshold = 5;
  float _dragDistanceThreshold = 0;
};
