#pragma once

#include <memory>

class I_Tutorial;
struct TutorialModel;

// Creates tutorial steps. There are ten kinds.
class TutorialViewFactory {
 public:
  static bool IsKnown(const TutorialModel& model);
  // Returns a NullTutorialMode if the kind is unknown.
  static std::unique_ptr<I_Tutorial> Create(const TutorialModel& model);
};
