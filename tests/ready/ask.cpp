#include <unistd.h>

#include <cstdio>
#include <cstdlib>

#include "tests/ready/Call.h"

// ask PROGRAM ARGUMENTS...   Runs tests in the process that ./test has started for them. If there is none, starts
// PROGRAM itself.
int main(int count, char** words) {
  if (count < 2) return EXIT_FAILURE;
  const std::string program = words[1];
  const int code = ReadyTests::Ask(program.substr(0, program.rfind('/') + 1) + "ready-tests", count - 1, words + 1);
  if (code >= 0) return code;
  execv(words[1], words + 1);
  std::perror(words[1]);
  return EXIT_FAILURE;
}
