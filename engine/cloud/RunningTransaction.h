#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/cloud/WriteBatch.h"

// A transaction on its way. Nothing in it waits inside a frame: its body runs until it asks for a document that has not
// come yet, and begins anew when that is there, and when something that it has read has changed meanwhile.
class RunningTransaction : public std::enable_shared_from_this<RunningTransaction> {
 public:
  RunningTransaction(DocumentClient& client, std::function<void(Transaction&)> body)
      : client(client), body(std::move(body)) {}

  void Begin() { RunBody(); }
  const Promise<CloudResult>& Answer() const { return answer; }

 private:
  void RunBody();
  // Reads the documents, also those that the transaction holds already.
  void Read(const std::vector<std::string>& paths);
  void Commit(Transaction& transaction);

  DocumentClient& client;
  std::function<void(Transaction&)> body;
  std::map<std::string, Document> known;
  int conflicts = 0;
  Promise<CloudResult> answer;
};
