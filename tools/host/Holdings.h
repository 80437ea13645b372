#pragma once

#include <memory>
#include <string>

// What callers hold while they are served, such as places or bytes: so much in all, and so much of it for one address.
class Holdings {
 public:
  Holdings(size_t most, size_t mostEach);

  // Given back when the last copy goes, on any thread; none when there is not so much left for him.
  std::shared_ptr<const void> Take(const std::string& address, size_t amount = 1);

 private:
  struct Books;

  const std::shared_ptr<Books> books;
};
