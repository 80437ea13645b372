#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "tests/ready/Call.h"

// The program with all tests. Starting it takes longer than most tests, because it loads a hundred libraries and
// registers thousands of types and tests. So ./test starts it once, with "--wait-at SOCKET". Each test is then a fork
// of this process, which ask.cpp requests.

namespace {

constexpr std::string_view kWait = "--wait-at";

void EndWithParent(int signal) { prctl(PR_SET_PDEATHSIG, signal); }

// Waits for calls and makes a fork for each. Returns only in the forks, with the call that they have to run.
ReadyTests::Call WaitForCall(const char* place) {
  EndWithParent(SIGTERM);
  std::signal(SIGCHLD, SIG_IGN);
  const int door = ReadyTests::OpenDoor(place);
  if (door < 0) std::exit(EXIT_FAILURE);
  while (true) {
    const int line = accept(door, nullptr, nullptr);
    if (line >= 0 && fork() == 0) {
      close(door);
      std::signal(SIGCHLD, SIG_DFL);
      EndWithParent(SIGKILL);
      ReadyTests::Call call = ReadyTests::Take(line);
      // If the test takes too long, the caller is killed. The socket then closes, and the signal for that ends this
      // fork too.
      fcntl(line, F_SETOWN, getpid());
      fcntl(line, F_SETFL, O_ASYNC);
      return call;
    }
    if (line >= 0) close(line);
  }
}

// Applies the arguments that ctest passes. InitGoogleMock can't read them, because it was called before this call
// arrived.
void Obey(std::span<const std::string> words) {
  constexpr std::string_view kFilter = "--gtest_filter=";
  for (const std::string& word : words) {
    if (word.starts_with(kFilter)) {
      GTEST_FLAG_SET(filter, word.substr(kFilter.size()));
    } else if (word == "--gtest_also_run_disabled_tests") {
      GTEST_FLAG_SET(also_run_disabled_tests, true);
    } else if (word == "--gtest_list_tests") {
      GTEST_FLAG_SET(list_tests, true);
    } else {
      std::fprintf(stderr, "The tests that stand ready do not know %s\n", word.c_str());
      std::exit(EXIT_FAILURE);
    }
  }
}

int RunTests(int count, char** words) {
  testing::InitGoogleMock(&count, words);
  return RUN_ALL_TESTS();
}

}  // namespace

int main(int count, char** words) {
  if (count != 3 || words[1] != kWait) return RunTests(count, words);
  // ./test sets LD_BIND_NOW, so that all functions of the libraries are bound once, before the forks. Programs that are
  // started by tests don't need it.
  unsetenv("LD_BIND_NOW");
  // Called once, before the forks, because it takes longer than many tests.
  int program = 1;
  testing::InitGoogleMock(&program, words);
  ReadyTests::Call call = WaitForCall(words[2]);
  Obey(std::span(call.words).subspan(1));
  const int code = RUN_ALL_TESTS();
  std::fflush(nullptr);
  ReadyTests::Answer(call.line, code);
  std::_Exit(code);
}
