#pragma once

#include <memory>
#include <string>

#include "engine/objects/Ordered.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Tracked.h"
#include "game/devtools/cheats/MansionTestArguments.h"

// The base of all cheats. Each cheat has one instance, which lives as long as the process.
class CheatBase : public Tracked {
 public:
  virtual void ApplyCheat() = 0;
  // Sets the cheat's arguments. The cheat panel calls this each time the developer selects the cheat.
  virtual void Prepare() = 0;
  virtual std::string GetCheatName() const { return Strings::Replace(kindName, "Cheat", ""); }

  // The arguments, in the order in which they were first set. A key is a prefix for the type and the argument's label,
  // for example "int_Level". MansionTestArgumentHelper has the functions that read and write them.
  OrderedMap<std::string, std::shared_ptr<MansionTestArgumentBase>> argumentDictionary;

 private:
  friend class MyCheatManager;

  std::string kindName;
};
