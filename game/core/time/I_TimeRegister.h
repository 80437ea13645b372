#pragma once

#include <string>

// A component that MyTimeManager calls back.
class I_TimeRegister {
 public:
  virtual ~I_TimeRegister() = default;

  // Despite its name the first argument is the client's own key; the second counts the periods that have ended.
  virtual void onTimeFinish(const std::string& subscribeKey, int callTimes) = 0;
};
