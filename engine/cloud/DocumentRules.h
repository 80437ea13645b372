#pragma once

#include <functional>

#include "engine/cloud/Document.h"
#include "engine/json/Node.h"

// Who may read which document, and write which of its fields; README.md has the format. What no rule names is open to
// all.
class DocumentRules {
 public:
  using Lookup = std::function<Document(const std::string& path)>;

  DocumentRules() = default;
  // What is wrong in them is a fault, and allows nothing.
  explicit DocumentRules(const Json::Node& rules);

  bool Allow(const std::string& user, const Document& before, const Document& after, const Lookup& lookUp) const;
  // That a document is missing is no secret from those whom only its own fields could name.
  bool AllowRead(const std::string& user, const Document& document, const Lookup& lookUp) const;
  // False where all may read all.
  bool GuardsReading(const std::string& collection) const;

 private:
  // Any one of them is enough.
  using Writers = std::vector<std::string>;
  struct Rule {
    std::vector<std::string> pattern;
    std::optional<Writers> read;
    Writers write;
    Writers create;
    Writers remove;
    std::map<std::string, Writers, std::less<>> fields;
  };

  static Rule ReadRule(const Json::Node& node);

  std::vector<Rule> rules;
};
