#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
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

int RunTests(int count, char** words) {
  testing::InitGoogleMock(&count, words);
  return RUN_ALL_TESTS();
}

}  // namespace

int main(int count, char** words) {
  if (count != 3 || words[1] != kWait) return RunTests(count, words);
  ReadyTests::Call call = WaitForCall(words[2]);
  std::vector<char*> given;
  for (std::string& word : call.words) given.push_back(word.data());
  given.push_back(nullptr);
  const int code = RunTests(int(call.words.size()), given.data());
  std::fflush(nullptr);
  ReadyTests::Answer(call.line, code);
  std::_Exit(code);
}
