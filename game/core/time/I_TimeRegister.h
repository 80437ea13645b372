#pragma once

#include <string>

// A component implements this, so that MyTimeManager can call it when its countdowns end.
class I_TimeRegister {
 public:
  virtual ~I_TimeRegister() = default;

  // `subscribeKey` is the key that the component has chosen, for example "LifeUpdateTime". `callTimes` is how many
  // periods have ended since the last call.
  virtual void onTimeFinish(const std::string& subscribeKey, int callTimes) = 0;
};
