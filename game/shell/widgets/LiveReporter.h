#pragma once

#include "engine/objects/Component.h"

// Opens and closes the developers' log window.
class LiveReporter final : public Component {
 public:
  static inline Ref<LiveReporter> instance;

  static void Describe(Description<LiveReporter>& type);

  void ReporterOn(bool value);

  void OnCreated() override;

 private:
  Ref<GameObject> _reporter;
};
