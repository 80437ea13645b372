#pragma once

#include <sys/types.h>

#include <functional>

// Runs a function in a copy of this process, which should have no App and no threads at that moment.
// What the function returns is the exit code. A child that still runs is killed with this object.
class ChildProcess {
 public:
  explicit ChildProcess(const std::function<int()>& body);
  ChildProcess(const ChildProcess&) = delete;
  ChildProcess& operator=(const ChildProcess&) = delete;
  ~ChildProcess() { Kill(); }

  // The exit code; -1 when a signal ended it.
  int Wait();
  // Without a goodbye, wherever it is.
  void Kill();

  // Called in the child, it lets the parent's WaitUntilReady return. That is false when the child ended first.
  static void SayReady();
  bool WaitUntilReady();

 private:
  pid_t id = 0;
  int readySignal = -1;
};
