#pragma once

#include <functional>

#include "engine/cloud/DocumentSelection.h"
#include "engine/cloud/DocumentWrite.h"

// Calls a deed: a change to documents that players share, such as a team's. The game sends only the name and the
// arguments; the new values are worked out where the documents are stored. A server sets `player` and `now` itself.
struct DeedCall {
  std::string name;
  Fields arguments;
  std::string player;
  DateTime now;
  // These two make sure that a call that is sent twice takes effect only once; see DocumentCommit.
  std::string sender;
  int64_t number = 0;
};

struct DeedAnswer {
  bool IsDone() const { return result == CloudResult::Done; }
  // The reason for which the deed has refused, for example "full". Empty if it has not.
  std::string Why() const { return values["why"].Text(); }

  // Done, or Cancelled if the deed's function has refused. Otherwise Refused, Offline or Failed.
  CloudResult result = CloudResult::Failed;
  // What the deed has passed to AddToAnswer, by name.
  FieldValue values;
};

// A running deed. Its function runs where the documents are stored, and reads and writes them through this object.
// Nothing is stored until the function ends. If somebody else changes one of these documents before that, the function
// runs again.
//
// The same call can come twice, because its answer can be lost. The second time, a function may have to refuse because
// the change is already made. It must then call AddToAnswer first, with all that the caller needs from the lost answer.
class Deed {
 public:
  // How a deed reads stored documents: by their paths, or by a selection. Missing ones may be left out.
  struct Source {
    std::function<std::vector<Document>(const std::vector<std::string>& paths)> at;
    std::function<std::vector<Document>(const DocumentSelection& selection)> in;
  };
  // The result of a deed: the writes to store, and the values for the answer.
  struct Outcome {
    DocumentCommit commit;
    Fields answer;
  };

  static Outcome Do(const DeedCall& call, Source source);

  const std::string& Player() const { return call.player; }
  DateTime Now() const { return call.now; }
  int64_t UnixSeconds() const { return call.now.Unix(); }
  // Returns an argument of the call, or null if the caller has not sent it.
  const FieldValue& operator[](std::string_view argument) const;

  // Returns the document with what this deed has written so far. For an invalid path, returns a missing document.
  Document Get(const std::string& path);
  // Reads several documents at once, so that Get does not have to read them one by one.
  void Prefetch(const std::vector<std::string>& paths);
  // These two return documents as they are stored, without what this deed has written. If these documents change in the
  // meantime, the deed does not run again.
  std::vector<Document> Peek(const std::vector<std::string>& paths) const { return source.at(paths); }
  std::vector<Document> Peek(const DocumentSelection& selection) const { return source.in(selection); }

  void Set(const std::string& path, Fields fields) { Write({WriteKind::Set, path, std::move(fields)}); }
  void Merge(const std::string& path, Fields fields) { Write({WriteKind::Merge, path, std::move(fields)}); }
  void Update(const std::string& path, Fields fields) { Write({WriteKind::Update, path, std::move(fields)}); }
  void Create(const std::string& path, Fields fields) { Write({WriteKind::Create, path, std::move(fields)}); }
  void Delete(const std::string& path) { Write({WriteKind::Delete, path}); }

  void AddToAnswer(std::string_view name, FieldValue value) { outcome.answer[std::string(name)] = std::move(value); }
  // Ends the deed. Nothing is written, and the caller gets the reason `why`.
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
  // The documents that this deed has read, by path, with what it has written.
  std::map<std::string, Document> known;
  Outcome outcome;
};

// Registers the function of a deed under a name. Make one constant for each deed, beside its function; the constant
// makes the calls for Documents::Do.
//   const DeedKind kGreet("greet", [](Deed& deed) { deed.Merge(...); });
//   DeedCall Teams::Greet(const std::string& team) { return kGreet({{"team", team}}); }
class DeedKind {
 public:
  using Function = void (*)(Deed& deed);

  DeedKind(const char* name, Function function);
  DeedKind(const DeedKind&) = delete;
  DeedKind& operator=(const DeedKind&) = delete;

  DeedCall operator()(Fields arguments) const { return {name, std::move(arguments)}; }

  // Returns null if no deed has this name.
  static Function Find(std::string_view name);
  static std::vector<std::string> Names();

 private:
  const char* const name;
};
