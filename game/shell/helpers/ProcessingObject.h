#pragma once

#include <vector>

#include "engine/objects/Component.h"

// For objects that must know when the game quits but aren't components, so they have no OnQuit. They must derive from
// Tracked.
class IApplicationQuit {
 public:
  virtual ~IApplicationQuit() = default;

  virtual void iOnApplicationQuit() = 0;
};

// Calls all subscribers when the game quits, in the order in which they have subscribed.
class ProcessingObject final : public Component {
 public:
  static inline Ref<ProcessingObject> Instance;

  void Subscribe(Ref<IApplicationQuit> listener) { m_applicationQuitListener.push_back(listener); }
  void UnSubscribe(const IApplicationQuit* listener);

  void OnCreated() override;
  void OnQuit() override;

 private:
  std::vector<Ref<IApplicationQuit>> m_applicationQuitListener;
};
