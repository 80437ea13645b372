#pragma once

#include "engine/objects/Component.h"

// Holds the developers' log viewer.
class LiveReporter final : public Component {
 public:
  static inline Ref<LiveReporter> instance;

  static void Describe(Description<LiveReporter>& type);

  void ReporterOn(bool value);

  void OnCreated() override;

 private:
  Ref<GameObject> _reporter;
};
