#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/TypeInfo.h"

struct TemplateNode;

// A template that is ready for building: a flat list of objects with their components and fields. Short keys such as
// "press" have been replaced by the fields that they stand for. Wrong keys are reported when the plan is made.
class TemplatePlan {
 public:
  struct Field {
    const FieldInfo* info;
    Json::Node value;
    // The field's name as the template's author wrote it, for messages: "press" or "LivesPopup.countdown".
    std::string label;
  };

  struct Part {
    // The name of the type. A second component of the same type has "#2" behind it.
    std::string key;
    const TypeInfo* type;
    std::vector<Field> fields;
    bool enabled = true;
    bool dropped = false;
  };

  struct Object {
    const TemplateNode* node;
    // These two are indices into the list of objects: `parent` is -1 for the root, and `end` comes right after the last
    // object below this one.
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

  // True for keys that say what an object is like, such as "size". False for keys about its place in the tree, such as
  // "children".
  static bool IsKey(std::string_view key);
  static std::vector<std::string> Keys();

  // The nodes must exist for as long as the plan.
  TemplatePlan(const TemplateNode& root, bool belowWidget);

  // The list of all objects. Parents come before their children.
  const std::vector<Object>& Objects() const { return objects; }
  // Returns the index of the object that "#name" or "#name/child" means, if `file` writes this in a field of the object
  // `from`. Returns -1 if there is none.
  int Find(std::string_view nameOrPath, std::string_view file, int from) const;

 private:
  void Add(const TemplateNode& node, int parent, bool belowWidget, Reading& reading);
  template <class Test>
  int FindBelow(int top, const Test& test) const;
  template <class Test>
  int FindNear(int from, const Test& test) const;

  std::vector<Object> objects;
};
