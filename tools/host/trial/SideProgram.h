#pragma once

#include <sys/types.h>

#include <string>
#include <vector>

// A program that runs beside a test or a benchmark. It ends with the test, even if the test crashes.
class SideProgram {
 public:
  // The program is searched for on the PATH. With `unprivileged`, root starts it as the user "nobody".
  explicit SideProgram(const std::vector<std::string>& words, bool unprivileged = false);
  SideProgram(const SideProgram&) = delete;
  SideProgram& operator=(const SideProgram&) = delete;
  ~SideProgram();

  static void LetUnprivilegedUse(const std::string& folder);

  // Returns the next line of the program's output or errors. Empty when the program has ended.
  std::string ReadLine();
  // Waits until the program ends, and returns the rest of its output.
  std::string ReadAll();
  // Suspends the program. The system still accepts connections for it, but nobody answers them.
  void Stop() const;
  void GoOn() const;
  // Sends the signal and waits until the program has ended.
  void End(int signal);

 private:
  pid_t id = 0;
  int output = -1;
};
