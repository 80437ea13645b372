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

// Turns the first finger on the room into presses and holds on its things.
class ItemInteractionManager final : public Component {
 public:
  static constexpr float kHoldSeconds = 0.25f;
  static inline Ref<ItemInteractionManager> Instance;

  // Nothing is touched while any key holds, except what is enabled exclusively.
  void DisableInteraction(std::string_view lockKey) { _lockList.emplace(lockKey); }
  void EnableInteraction(std::string_view lockKey) { _lockList.erase(std::string(lockKey)); }
  void Register(InteractionItemRegister& itemRegister);
  void EnableExclusive(InteractionItemRegister& itemRegister);
  void DisableExclusive(InteractionItemRegister& itemRegister);
  void UUpdate();

  void OnCreated() override;
  void OnUpdate() override { UUpdate(); }

  // After every press.
  Event<const ItemInteractionData&> interactionSignal;
  // The main one, unless another is set.
  Ref<Camera> _raycastCamera;

 private:
  using Registers = std::vector<Ref<InteractionItemRegister>>;

  // All that is forgotten when the finger lifts.
  struct Finger {
    Ref<InteractionItemRegister> CurrentActive;
    bool _holdStarted = false;
    bool _holdAborted = false;
    // The finger has left the thing that it came down on.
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
  // In pixels: of one frame, and of a whole hold.
  float _dragThreshold = 5;
  float _dragDistanceThreshold = 0;
};
