#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/cloud/WriteBatch.h"

// A transaction while it runs. It never makes a frame wait: `body`, the function from Documents::Transact, is left when
// it asks for a document that has not been read yet, and starts again when the document is there. It also starts again
// if somebody else has changed one of the documents before the commit.
class RunningTransaction : public std::enable_shared_from_this<RunningTransaction> {
 public:
  RunningTransaction(DocumentClient& client, std::function<void(Transaction&)> body)
      : client(client), body(std::move(body)) {}

  void Begin() { RunBody(); }
  const Promise<CloudResult>& Answer() const { return answer; }

 private:
  void RunBody();
  // Reads the documents, even those that are known already, and then runs `body` again.
  void Read(const std::vector<std::string>& paths);
  void Commit(Transaction& transaction);

  DocumentClient& client;
  std::function<void(Transaction&)> body;
  std::map<std::string, Document> known;
  int conflicts = 0;
  Promise<CloudResult> answer;
};
