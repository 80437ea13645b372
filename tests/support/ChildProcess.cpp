/*
 * Forks the process and joins both sides by a pipe. The child keeps the writing end in toParent,
 * the parent the reading end in readySignal. One byte means ready, and the end of the pipe means
 * that the child is gone.
 */
#include "tests/support/ChildProcess.h"

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <stdexcept>
#include <utility>

namespace {

int toParent = -1;

[[noreturn]] void RunAndExit(const std::function<int()>& body) noexcept {
  prctl(PR_SET_PDEATHSIG, SIGKILL);
  // Skips destructors and exit handlers, which belong to the parent.
  std::_Exit(body());
}

}  // namespace

ChildProcess::ChildProcess(const std::function<int()>& body) {
  int ends[2];
  id = pipe(ends) == 0 ? fork() : -1;
  if (id < 0) throw std::runtime_error("no process can be started");
  if (id == 0) {
    toParent = ends[1];
    RunAndExit(body);
  }
  // While the parent held this end open, WaitUntilReady could never see that the child has ended.
  close(ends[1]);
  readySignal = ends[0];
}

int ChildProcess::Wait() {
  if (id == 0) return -1;
  int status = 0;
  // Sets id to 0, so that a later Kill from the destructor signals nobody.
  waitpid(std::exchange(id, 0), &status, 0);
  close(readySignal);
  return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
}

void ChildProcess::Kill() {
  if (id != 0) kill(id, SIGKILL);
  Wait();
}

void ChildProcess::SayReady() {
  if (write(toParent, "!", 1) != 1) std::_Exit(EXIT_FAILURE);
}

bool ChildProcess::WaitUntilReady() {
  char sign = 0;
  return read(readySignal, &sign, 1) == 1;
}
