#pragma once

#include <functional>

#include "engine/cloud/DocumentSelection.h"
#include "engine/cloud/DocumentWrite.h"

// What a player wants done to documents that are not his alone: the name of a deed and what it needs to know. The store
// works out all new values, by its own clock and its own idea of who he is.
struct DeedCall {
  std::string name;
  Fields arguments;
  std::string player;
  DateTime now;
  // As for DocumentCommit.
  std::string sender;
  int64_t number = 0;
};

struct DeedAnswer {
  bool IsDone() const { return result == CloudResult::Done; }
  // Why it has refused, in a word of its own.
  std::string Why() const { return values["why"].Text(); }

  // Done, or Cancelled when the deed itself has refused; else Refused, Offline or Failed.
  CloudResult result = CloudResult::Failed;
  // What it has found out, by names.
  FieldValue values;
};

// A deed while it is being done, where the documents are kept. It reads, decides and writes; nothing is stored until
// its end, and if anything that it has read changes before that, it is done anew. A call whose answer was lost may come
// again: so it tells what its caller needs before it refuses to do a thing twice.
class Deed {
 public:
  // At least the documents that the selections pick.
  struct Source {
    std::function<std::vector<Document>(const std::vector<std::string>& paths)> at;
    std::function<std::vector<Document>(const DocumentSelection& selection)> in;
  };
  // What it comes to.
  struct Outcome {
    DocumentCommit commit;
    Fields answer;
  };

  static Outcome Do(const DeedCall& call, Source source);

  const std::string& Player() const { return call.player; }
  DateTime Now() const { return call.now; }
  int64_t UnixSeconds() const { return call.now.Unix(); }
  // An argument; null for one that was not given.
  const FieldValue& operator[](std::string_view argument) const;

  // With what this deed has written so far. A path that is none is that of a missing document.
  Document Get(const std::string& path);
  // Asks for several at once, so that Get need not ask for each.
  void Prefetch(const std::vector<std::string>& paths);
  // As they are stored; it does not matter when they change.
  std::vector<Document> Peek(const std::vector<std::string>& paths) const { return source.at(paths); }
  std::vector<Document> Peek(const DocumentSelection& selection) const { return source.in(selection); }

  void Set(const std::string& path, Fields fields) { Write({WriteKind::Set, path, std::move(fields)}); }
  void Merge(const std::string& path, Fields fields) { Write({WriteKind::Merge, path, std::move(fields)}); }
  void Update(const std::string& path, Fields fields) { Write({WriteKind::Update, path, std::move(fields)}); }
  void Create(const std::string& path, Fields fields) { Write({WriteKind::Create, path, std::move(fields)}); }
  void Delete(const std::string& path) { Write({WriteKind::Delete, path}); }

  void AddToAnswer(std::string_view name, FieldValue value) { outcome.answer[std::string(name)] = std::move(value); }
  // Leaves the deed, and nothing is written.
  [[noreturn]] void Refuse(std::string_view why);
  void Require(bool holds, std::string_view why) {
    if (!holds) Refuse(why);
  }

 private:
  struct Refusal {};

  Deed(const DeedCall& call, Source source) : call(call), source(std::move(source)) {}
  void Write(DocumentWrite write);

  const DeedCall& call;
  const Source source;
  // As this deed leaves them.
  std::map<std::string, Document> known;
  Outcome outcome;
};

// One kind of deed. It is made once, beside its function, and gives the calls for Documents::Do.
//   const DeedKind kGreet("greet", [](Deed& deed) { deed.Merge(...); });
//   DeedCall Teams::Greet(const std::string& team) { return kGreet({{"team", team}}); }
class DeedKind {
 public:
  using Function = void (*)(Deed& deed);

  DeedKind(const char* name, Function function);
  DeedKind(const DeedKind&) = delete;
  DeedKind& operator=(const DeedKind&) = delete;

  DeedCall operator()(Fields arguments) const { return {name, std::move(arguments)}; }

  // None for an unknown name.
  static Function Find(std::string_view name);
  static std::vector<std::string> Names();

 private:
  const char* const name;
};
