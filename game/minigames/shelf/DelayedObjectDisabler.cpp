#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"

namespace tilematch {

// Deactivates its object `delay` seconds after the object was activated.
class DelayedObjectDisabler final : public Component {
 public:
  static void Describe(Description<DelayedObjectDisabler>& type) { type.Field("delay", &DelayedObjectDisabler::delay); }
  void OnEnabled() override { Run(SwitchOff()); }

 private:
  Routine SwitchOff() {
    co_await Seconds(delay);
    Object().SetActive(false);
  }

  float delay = 0;
};
REGISTER(DelayedObjectDisabler);

}  // namespace tilematch
