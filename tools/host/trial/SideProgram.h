#pragma once

#include <sys/types.h>

#include <string>
#include <vector>

// A program that runs beside a test or a measurement, and ends with it, however that ends.
class SideProgram {
 public:
  // With `unprivileged`, root runs it as nobody. The program is looked for on the PATH.
  explicit SideProgram(const std::vector<std::string>& words, bool unprivileged = false);
  SideProgram(const SideProgram&) = delete;
  SideProgram& operator=(const SideProgram&) = delete;
  ~SideProgram();

  static void LetUnprivilegedUse(const std::string& folder);

  // Of what it says or complains; empty at its end.
  std::string ReadLine();
  // Waits for its end, and gives what is left to read.
  std::string ReadAll();
  // Stopped it takes calls, as the system does that for it, and answers none.
  void Stop() const;
  void GoOn() const;
  // Sends the signal and waits.
  void End(int signal);

 private:
  pid_t id = 0;
  int output = -1;
};
