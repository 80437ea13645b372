#pragma once

#include <vector>

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// Moves and turns its object to one of the positions in a list.
class ChangePositionRotation final : public Component {
 public:
  struct PositionRotationData {
    static void Describe(Description<PositionRotationData>& type);

    Vec3 position;
    Vec3 rotation;
    Calls<> OnPositionChangeStart;
    Calls<> OnPositionChanged;
  };

  static void Describe(Description<ChangePositionRotation>& type);

  // The first position has the index 1.
  void SetPositionFromIndex(int index);

 private:
  static constexpr float kSeconds = 0.4f;

  std::vector<PositionRotationData> positionRotationDatas;
};
