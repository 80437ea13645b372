#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/TypeInfo.h"

struct TemplateNode;

// A template made ready for building: a flat list of objects with their components, every short key turned into the
// field that it stands for. What is wrong with the keys is reported when the plan is made.
class TemplatePlan {
 public:
  struct Field {
    const FieldInfo* info;
    Json::Node value;
    // As the author knows it: "press", "LivesPopup.countdown".
    std::string label;
  };

  struct Part {
    // The type's name, with "#2" behind it for a second one of that type.
    std::string key;
    const TypeInfo* type;
    std::vector<Field> fields;
    bool enabled = true;
    bool dropped = false;
  };

  struct Object {
    const TemplateNode* node;
    // Indices into the list: the parent's (-1 for the root), and the one behind the last descendant.
    int parent;
    int end = 0;
    bool active = true;
    std::string tag;
    std::optional<int> channel;
    Vec3 position;
    Vec3 angles;
    Vec3 scale = Vec3::All(1);
    std::vector<Part> parts;
  };

  // The keys that say what a node is like, as against those about its place in the tree.
  static bool IsKey(std::string_view key);
  static std::vector<std::string> Keys();

  // The nodes must outlive the plan.
  TemplatePlan(const TemplateNode& root, bool belowWidget);

  // Parents stand before their children.
  const std::vector<Object>& Objects() const { return objects; }
  // The index of the object that `file` means by "#name" or "#name/child" at the object `from`; -1 for none.
  int Find(std::string_view nameOrPath, std::string_view file, int from) const;

 private:
  void Add(const TemplateNode& node, int parent, bool belowWidget, Reading& reading);
  template <class Test>
  int FindBelow(int top, const Test& test) const;
  template <class Test>
  int FindNear(int from, const Test& test) const;

  std::vector<Object> objects;
};
