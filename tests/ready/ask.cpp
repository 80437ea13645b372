#include <unistd.h>

#include <cstdio>
#include <cstdlib>

#include "tests/ready/Call.h"

// ask PROGRAM ARGUMENTS...   Has the tests run by the program that stands ready beside it, or else by PROGRAM itself.
int main(int count, char** words) {
  if (count < 2) return EXIT_FAILURE;
  const std::string program = words[1];
  const int code = ReadyTests::Ask(program.substr(0, program.rfind('/') + 1) + "ready-tests", count - 1, words + 1);
  if (code >= 0) return code;
  execv(words[1], words + 1);
  std::perror(words[1]);
  return EXIT_FAILURE;
}
