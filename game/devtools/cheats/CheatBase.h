#pragma once

#include <memory>
#include <string>

#include "engine/objects/Ordered.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Tracked.h"
#include "game/devtools/cheats/MansionTestArguments.h"

// A kind of cheat. Its one instance, and so its arguments, live as long as the process.
class CheatBase : public Tracked {
 public:
  virtual void ApplyCheat() = 0;
  // Sets the arguments, whenever the panel selects the cheat.
  virtual void Prepare() = 0;
  virtual std::string GetCheatName() const { return Strings::Replace(kindName, "Cheat", ""); }

  // By prefix and label, in the order in which they were first set; see MansionTestArgumentHelper.
  OrderedMap<std::string, std::shared_ptr<MansionTestArgumentBase>> argumentDictionary;

 private:
  friend class MyCheatManager;

  std::string kindName;
};
