#pragma once

#include <vector>

#include "engine/objects/Component.h"

// For a Tracked that is no component and so has no OnQuit.
class IApplicationQuit {
 public:
  virtual ~IApplicationQuit() = default;

  virtual void iOnApplicationQuit() = 0;
};

// Tells its subscribers, in their order, that the application quits.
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
