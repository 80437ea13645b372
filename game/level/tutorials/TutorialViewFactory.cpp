/*
 * Turns a tutorial model into the step object that plays it, chosen by the model's type. The two
 * functions share no list, so a new type needs a case in Create and a value inside the range that
 * IsKnown tests.
 */
#include "game/level/tutorials/TutorialViewFactory.h"

#include "game/level/tutorials/TutorialSteps.h"

bool TutorialViewFactory::IsKnown(const TutorialModel& model) {
  // Relies on the order of the enum: Swap has to stay the first and BombBooster the last of the
  // known types.
  return model.type >= TutorialType::Swap && model.type <= TutorialType::BombBooster;
}

std::unique_ptr<I_Tutorial> TutorialViewFactory::Create(const TutorialModel& model) {
  switch (model.type) {
    case TutorialType::Swap: return std::make_unique<TutorialSwap>(model);
    case TutorialType::DoubleClick: return std::make_unique<TutorialDoubleTab>(model);
    case TutorialType::ClickToContinue: return std::make_unique<TutorialTapToContinue>(model);
    case TutorialType::Mallet: return std::make_unique<TutorialMallet>(model);
    case TutorialType::MultiColorBoosterHammer: return std::make_unique<TutorialMagicWand>(model);
    case TutorialType::Temporary: return std::make_unique<TutorialTemp>(model);
    case TutorialType::SwapHint: return std::make_unique<TutorialHintSwap>(model);
    case TutorialType::DoubleClickHint: return std::make_unique<TutorialDoubleTapHint>(model);
    case TutorialType::CrossBooster: return std::make_unique<TutorialMultiRocketBooster>(model);
    case TutorialType::BombBooster: return std::make_unique<TutorialTNTBooster>(model);
    // An unknown type still gives an object, so the result is never null.
    default: return std::make_unique<NullTutorialMode>();
  }
}
