/*
 * Turns cutscene signals into a lock on ItemInteractionManager. It has no effect until Initialize
 * has subscribed it.
 */
#include "game/meta/mansion/items/ItemInteractionCutsceneListener.h"

#include "engine/inject/Signals.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/mansion/items/ItemInteractionManager.h"

void ItemInteractionCutsceneListener::Describe(Description<ItemInteractionCutsceneListener>& type) {
  using Self = ItemInteractionCutsceneListener;
  type.Inject(&Self::_signalBus).Inject(&Self::_itemInteractionManager);
}

void ItemInteractionCutsceneListener::Initialize() {
  _signalBus->Subscribe<CutsceneSignal>(this, [this](const CutsceneSignal& signal) {
    // Both calls need the same key. The manager keeps each key once, so two starts in a row are
    // undone by a single end.
    constexpr char kKey[] = "CutScene";
    if (signal.IsStarted) return _itemInteractionManager->DisableInteraction(kKey);
    _itemInteractionManager->EnableInteraction(kKey);
  });
}
