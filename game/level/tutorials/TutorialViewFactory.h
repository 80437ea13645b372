#pragma once

#include <memory>

class I_Tutorial;
struct TutorialModel;

// Makes the ten kinds of step.
class TutorialViewFactory {
 public:
  static bool IsKnown(const TutorialModel& model);
  // A NullTutorialMode for a kind that is not known.
  static std::unique_ptr<I_Tutorial> Create(const TutorialModel& model);
};
