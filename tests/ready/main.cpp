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

// All tests in one program. To begin takes it longer than most tests take: a hundred libraries are loaded, and
// thousands of types and tests register. So ./test keeps one that has begun ("--wait-at SOCKET"), and each test is a
// fork of it, which ask.cpp calls for.
namespace {

constexpr std::string_view kWait = "--wait-at";

void EndWithParent(int signal) { prctl(PR_SET_PDEATHSIG, signal); }

// Returns only in the fork, with the call that it is to answer.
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
      // Who has called may be killed because this takes too long: the end of the line is then a signal that ends it
      // too.
      fcntl(line, F_SETOWN, getpid());
      fcntl(line, F_SETFL, O_ASYNC);
      return call;
    }
    if (line >= 0) close(line);
  }
}

// The words that ctest uses. The library reads them only once, and has done so before this call came.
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
  // Bound already, which is meant for this program and its forks alone.
  unsetenv("LD_BIND_NOW");
  // Here, as it takes longer than many a test.
  int program = 1;
  testing::InitGoogleMock(&program, words);
  ReadyTests::Call call = WaitForCall(words[2]);
  Obey(std::span(call.words).subspan(1));
  const int code = RUN_ALL_TESTS();
  std::fflush(nullptr);
  ReadyTests::Answer(call.line, code);
  std::_Exit(code);
}
