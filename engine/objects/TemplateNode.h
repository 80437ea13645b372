#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Reading.h"

// A node of a template with `from`, `params`, `repeat` and `remove` worked out. What its keys mean is left to
// TemplatePlan, since that depends on where the node ends up.
struct TemplateNode {
  // How one file calls this node; a base and the file that changes it may each have their own name for it.
  struct Mention {
    std::string name;
    std::string_view file;
  };

  // Reads one JSON object over what is there. `installers` is left to the caller.
  void Read(const Json::Node& source, Reading& reading);

  bool IsMentioned(std::string_view name, std::string_view file) const;

  std::string name;
  std::vector<Mention> mentions;
  // The keys in the order in which they take effect, those of the base first.
  std::vector<Json::Node> settings;
  // From the name of a parameter to its targets.
  Json::Node params;
  std::vector<TemplateNode> children;
  // A child that began as another template: the names inside it are its own affair.
  bool isEmbedded = false;
};
