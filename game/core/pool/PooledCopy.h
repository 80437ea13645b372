#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Every copy in the pool has this component on its root. It remembers the state of the whole copy, with all objects
// below the root, and restores it before the next use.
class PooledCopy final : public Component {
 public:
  void Remember();
  // Restores the remembered state. Returns false if an object or component of the copy was destroyed. The copy can't be
  // used again then.
  bool Restore();

  bool isIdle = false;
  // True if the copy has been in use since its state was remembered or restored.
  bool isUsed = false;

 private:
  struct Part {
    Ref<Component> component;
    bool enabled;
    // An instance of the component's class that belongs to no object. It only stores the values of the described
    // fields.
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

  // Parents come before their children.
  std::vector<Node> nodes;
};
