#pragma once

#include "tools/host/Callers.h"
#include "tools/host/ChangeWatch.h"
#include "tools/host/PlaceLists.h"
#include "tools/host/SharedList.h"
#include "tools/host/SharedNews.h"

// Answers the games' questions about documents: what they contain, what has changed in them, and when something
// changes.
class ReadHandler {
 public:
  ReadHandler(Callers& callers, ChangeWatch& watch) : callers(callers), watch(watch), sharedNews(watch.Log()) {}

  void Answer(DocumentStore& store, const Job& job);

 private:
  HttpAnswer ReadMany(DocumentStore& store, const Json::Node& questions, const Job& job);
  HttpAnswer Read(DocumentStore& store, const Json::Node& question, const Job& job);
  void Follow(DocumentStore& store, const Json::Node& question, const Job& job);
  std::string AnswerFromList(DocumentStore& store, const DocumentSelection& selection, const std::string& user,
                             const Job& job);

  Callers& callers;
  ChangeWatch& watch;
  SharedNews sharedNews;
  SharedLists lists;
  PlaceLists placeLists;
};
