#pragma once

#include <functional>

#include "engine/cloud/Document.h"
#include "engine/json/Node.h"

// Who may write which field of which document; README.md has the format. What no rule names is open to all.
class DocumentRules {
 public:
  using Lookup = std::function<Document(const std::string& path)>;

  DocumentRules() = default;
  // What is wrong in them is a fault, and allows nothing.
  explicit DocumentRules(const Json::Node& rules);

  bool Allow(const std::string& user, const Document& before, const Document& after, const Lookup& lookUp) const;

 private:
  // Any one of them is enough.
  using Writers = std::vector<std::string>;
  struct Rule {
    std::vector<std::string> pattern;
    Writers write;
    Writers create;
    Writers remove;
    std::map<std::string, Writers, std::less<>> fields;
  };

  static Rule ReadRule(const Json::Node& node);

  std::vector<Rule> rules;
};
