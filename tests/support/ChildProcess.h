#pragma once

#include <sys/types.h>

#include <functional>

// Runs a function in a copy of this process (a fork), with the function's result as exit code. When the copy is made,
// this process should have no App and no threads. Destroying this object kills a child that still runs.
class ChildProcess {
 public:
  explicit ChildProcess(const std::function<int()>& body);
  ChildProcess(const ChildProcess&) = delete;
  ChildProcess& operator=(const ChildProcess&) = delete;
  ~ChildProcess() { Kill(); }

  // Waits until the child has ended. Returns its exit code, or -1 if a signal has ended it.
  int Wait();
  // Ends the child at once, whatever it is doing.
  void Kill();

  // These two let the parent wait for a certain moment. When the child calls SayReady, the parent's WaitUntilReady
  // returns true. It returns false if the child ends first.
  static void SayReady();
  bool WaitUntilReady();

 private:
  pid_t id = 0;
  int readySignal = -1;
};
