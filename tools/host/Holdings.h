#pragma once

#include <memory>
#include <string>

// What callers hold while they are served, such as places or bytes: so much in all, so much of it for one address, and
// an eighth of that for each of its households.
class Holdings {
 public:
  Holdings(size_t most, size_t mostEach);

  // Given back when the last copy goes, on any thread; none when there is not so much left for him. The household is
  // empty where it cannot be told.
  std::shared_ptr<const void> Take(const std::string& address, const std::string& household, size_t amount = 1);

 private:
  struct Books;

  const std::shared_ptr<Books> books;
};
