#pragma once

#include "engine/objects/Component.h"

// Holds the name of a save file across scenes. It writes nothing.
class FileWriter final : public Component {
 public:
  static inline Ref<FileWriter> Instance;
  static void Describe(Description<FileWriter>& type);

  void OnStart() override;

  bool IsReset = false;
  std::string saveFile;
};
