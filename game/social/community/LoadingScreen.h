#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

class Group;

// An overlay that covers a list while it loads. It fades in when its object is switched on, and fades out after ten
// seconds. It works only in the main scene.
class LoadingScreen final : public Component {
 public:
  static inline Ref<LoadingScreen> THIS;

  static void Describe(Description<LoadingScreen>& type);

  void Show();
  void Hide();

  void OnCreated() override { THIS = this; }
  void OnEnabled() override;
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  static constexpr float kStaySeconds = 10;

  Group* FindGroup();

  float timer = kStaySeconds;
  bool ishidding = false;
  bool isActive = false;
  Ref<Group> canvasgroup;
};
