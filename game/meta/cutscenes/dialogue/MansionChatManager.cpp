/*
 * Runs a dialogue from its first line to its last and announces each stage by signal. StartDialog
 * sorts a copy of the lines, and ShowSpeechList chains them: each line gets a callback that leads
 * to the following one and a callback that ends the dialogue. ShowSpeech hands these to the window
 * from the factory, which decides when to call them.
 */
#include "game/meta/cutscenes/dialogue/MansionChatManager.h"

#include <algorithm>

#include "engine/inject/Signals.h"
#include "engine/objects/Log.h"
#include "game/meta/cutscenes/dialogue/MansionChatDataManager.h"
#include "game/meta/cutscenes/dialogue/MansionChatSignal.h"

void MansionChatManager::Describe(Description<MansionChatManager>& type) {
  type.Inject(&MansionChatManager::_dialogDataManager)
      .Inject(&MansionChatManager::_dialogFactory)
      .Inject(&MansionChatManager::_signalBus);
}

bool MansionChatManager::CanInitialize() { return _dialogDataManager->IsReady(); }

Routine MansionChatManager::InitializeManager() {
  SetManagerReady();
  co_return;
}

void MansionChatManager::StartDialog(const MansionChat& dialog) {
  // Sorting a copy leaves the collection as it was. The callbacks share ownership of the copy,
  // which keeps the speeches alive while the window may still call them.
  const auto sorted = std::make_shared<MansionChat>(dialog);
  // Lines with an equal order keep the sequence they have in the data.
  std::ranges::stable_sort(sorted->speechs, {}, &Speech::order);
  _signalBus->Fire(MansionChatSignal{sorted.get(), true});
  const Callback<> end{this, [this, sorted] { _signalBus->Fire(MansionChatSignal{sorted.get(), false}); }};
  if (!sorted->speechs.empty()) return ShowSpeechList(sorted, 0, end);
  Log::Error("The dialogue ", sorted->id, " has no speeches");
  // Even an empty dialogue sends its end signal, since the cutscene command waits for it.
  end();
}

void MansionChatManager::StartDialog(std::string_view id) {
  // An unknown id does nothing and sends no signal.
  if (const MansionChat* const dialog = _dialogDataManager->GetCollection().GetDialogById(id)) StartDialog(*dialog);
}

void MansionChatManager::ShowSpeechList(const SortedChat& dialog, size_t first, const Callback<>& end) {
  Callback<> next;
  // The last line gets an empty `next`. With two lines, index 0 gets one because 1 < 2, and index
  // 1 gets none because 2 < 2 is false.
  if (first + 1 < dialog->speechs.size()) {
    next = {this, [this, dialog, first, end] {
              // The end of the old line is announced before the following one begins, so listeners
              // see the lines one after another.
              _signalBus->Fire(SpeechSignal{dialog.get(), &dialog->speechs[first], false});
              ShowSpeechList(dialog, first + 1, end);
            }};
  }
  ShowSpeech(dialog->speechs[first], *dialog, next, end);
}

void MansionChatManager::ShowSpeech(const Speech& speech, const MansionChat& dialog, Callback<> next, Callback<> end) {
  _signalBus->Fire(SpeechSignal{&dialog, &speech, true});
  _dialogFactory->Create().Init(speech, dialog.id, std::move(next), std::move(end));
}
