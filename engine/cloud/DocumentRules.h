#pragma once

#include <functional>

#include "engine/cloud/Document.h"
#include "engine/json/Node.h"

// Who may read which document, and change which of its fields in which way; README.md has the format. What no rule
// names is open to all.
class DocumentRules {
 public:
  using Lookup = std::function<Document(const std::string& path)>;
  using LookupAll = std::function<std::vector<Document>(const std::vector<std::string>& paths)>;

  struct Write {
    const std::string& user;
    const Document& before;
    const Document& after;
    DateTime now;
    // The other documents as they were, and as the same commit leaves them.
    const Lookup& lookUp;
    const Lookup& lookUpAfter;
  };

  DocumentRules() = default;
  // What is wrong in them is a fault, and allows nothing.
  explicit DocumentRules(const Json::Node& rules);

  bool Allow(const Write& write) const;
  // Sets the fields that others determine, when one that has to do with them has changed.
  void Complete(const Document& before, Document& after, const LookupAll& lookUpAfter) const;
  // That a document is missing is no secret from those whom only its own fields could name.
  bool AllowRead(const std::string& user, const Document& document, const Lookup& lookUp) const;
  // False where all may read all.
  bool GuardsReading(const std::string& collection) const;

 private:
  struct Permission;
  struct Rule;
  using Names = std::map<std::string, std::string, std::less<>>;
  // The first that fits, and the parts of the path by the names that its pattern gives them; "{user}" is that user.
  std::pair<const Rule*, Names> RuleFor(const std::string& path, const std::string& user) const;

  std::vector<std::shared_ptr<const Rule>> rules;
};
