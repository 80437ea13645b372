/*
 * Builds the text of each problem from its position and the path of open Steps, and stores it for
 * ReportFaults.
 */
#include "engine/objects/Reading.h"

#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"

void Reading::Complain(const Json::Node& at, std::string_view what) {
  std::string problem;
  if (at.Line() > 0)
    problem = at.File().empty() ? Concat("line ", at.Line(), ": ") : Concat(at.File(), ":", at.Line(), ": ");
  // The path {"LivesPopup", "countdown"} gives "LivesPopup.countdown: "; an empty path adds
  // nothing.
  for (size_t i = 0; i < path.size(); ++i) problem.append(path[i]).append(i + 1 < path.size() ? "." : ": ");
  problems.push_back(problem.append(what));
}

bool Reading::Expect(bool holds, const Json::Node& at, std::string_view what) {
  if (!holds) Complain(at, Concat("expected ", what));
  return holds;
}

void Reading::ReportFaults() const {
  for (const std::string& problem : problems) Fault::Report(problem);
}
