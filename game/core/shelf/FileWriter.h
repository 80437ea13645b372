#pragma once

#include "engine/objects/Component.h"

// Keeps the name of a save file across scene changes. It writes no file.
class FileWriter final : public Component {
 public:
  static inline Ref<FileWriter> Instance;
  static void Describe(Description<FileWriter>& type);

  void OnStart() override;

  bool IsReset = false;
  std::string saveFile;
};
