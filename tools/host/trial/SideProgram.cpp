#include "tools/host/trial/SideProgram.h"

#include <fcntl.h>
#include <grp.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <thread>

namespace {

constexpr uid_t kNobody = 65534;

// Returns false once all threads of the process have been stopped or have ended.
bool Runs(pid_t id) {
  std::error_code gone;
  const auto threads = std::filesystem::directory_iterator("/proc/" + std::to_string(id) + "/task", gone);
  return std::any_of(begin(threads), end(threads), [](const auto& thread) {
    std::string line;
    std::getline(std::ifstream(thread.path() / "stat"), line);
    const size_t name = line.rfind(") ");
    return name != line.npos && std::string_view("TZX").find(line[name + 2]) == std::string_view::npos;
  });
}

}  // namespace

void SideProgram::LetUnprivilegedUse(const std::string& folder) {
  if (geteuid() == 0 && chown(folder.c_str(), kNobody, kNobody) != 0)
    throw std::runtime_error("cannot hand over " + folder);
}

SideProgram::SideProgram(const std::vector<std::string>& words, bool unprivileged) {
  std::vector<char*> pointers;
  for (const std::string& word : words) pointers.push_back(const_cast<char*>(word.c_str()));
  pointers.push_back(nullptr);
  int ends[2];
  id = pipe2(ends, O_CLOEXEC) == 0 ? fork() : -1;
  if (id < 0) throw std::runtime_error("cannot start " + words.front());
  if (id == 0) {
    dup2(ends[1], STDOUT_FILENO);
    dup2(ends[1], STDERR_FILENO);
    const bool stepsDown = unprivileged && geteuid() == 0;
    if (stepsDown && (chdir("/") || setgroups(0, nullptr) || setgid(kNobody) || setuid(kNobody))) _exit(EXIT_FAILURE);
    // Lets the system end the program when the test or benchmark ends. This must come after the change of user, which
    // would cancel it. PostgreSQL runs unprivileged and gets SIGQUIT, so that it can still end its own processes.
    prctl(PR_SET_PDEATHSIG, unprivileged ? SIGQUIT : SIGKILL);
    execvp(pointers.front(), pointers.data());
    _exit(EXIT_FAILURE);
  }
  close(ends[1]);
  output = ends[0];
}

SideProgram::~SideProgram() {
  End(SIGKILL);
  close(output);
}

std::string SideProgram::ReadLine() {
  std::string line;
  for (char sign = 0; read(output, &sign, 1) == 1 && sign != '\n';) line += sign;
  return line;
}

std::string SideProgram::ReadAll() {
  std::string text;
  char piece[4096];
  for (ssize_t count = 0; (count = read(output, piece, sizeof piece)) > 0;) text.append(piece, size_t(count));
  End(0);
  return text;
}

// Waits until the program has really stopped, which can take a while on a busy machine. It looks into /proc, because
// only the process that started the program can call `waitpid`. A test may call this from another one.
void SideProgram::Stop() const {
  kill(id, SIGSTOP);
  while (Runs(id)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

void SideProgram::GoOn() const { kill(id, SIGCONT); }

void SideProgram::End(int signal) {
  if (id <= 0) return;
  kill(id, signal);
  waitpid(std::exchange(id, 0), nullptr, 0);
}
