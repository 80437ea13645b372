#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Stands on the root of every copy that a bin has made, and remembers the tree as it was then.
class PooledCopy final : public Component {
 public:
  void Remember();
  // Brings the tree back to that state. False when a part of it has been destroyed, so that it is of no more use.
  bool Restore();

  bool isIdle = false;
  // Whether it has been out since it was as remembered.
  bool isUsed = false;

 private:
  struct Part {
    Ref<Component> component;
    bool enabled;
    // Of the component's class, on no object: it only holds the described fields.
    std::unique_ptr<Tracked> fields;
  };
  struct Node {
    Ref<GameObject> object;
    Ref<GameObject> parent;
    int sibling;
    std::string name;
    std::string tag;
    int channel;
    bool active;
    Vec3 position;
    Vec3 angles;
    Vec3 scale;
    std::vector<Part> parts;
  };

  void Remember(GameObject& object);
  bool IsWhole() const;
  void RestoreTree();
  static void RestoreParts(const Node& node);

  // Parents stand before their children.
  std::vector<Node> nodes;
};
