#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Reading.h"

// A node of a template, after `from`, `params`, `repeat` and `remove` have been applied. TemplatePlan works out what
// the other keys mean, because that depends on where the node is used.
struct TemplateNode {
  // The name that one file uses for this node. A base template and a file that changes it may use different names.
  struct Mention {
    std::string name;
    std::string_view file;
  };

  // Applies a JSON object on top of what this node contains already. The caller must have removed `installers` from it.
  void Read(const Json::Node& source, Reading& reading);

  bool IsMentioned(std::string_view name, std::string_view file) const;

  std::string name;
  std::vector<Mention> mentions;
  // The keys with their values, in the order in which they are applied. Those of the base template come first.
  std::vector<Json::Node> settings;
  // Maps each parameter to its targets, for example "label" to "#label.text".
  Json::Node params;
  std::vector<TemplateNode> children;
  // True for a child that is made from another template. Files can change a node inside such a child only by its path,
  // as in "close/icon", not by its name alone.
  bool isEmbedded = false;
};
