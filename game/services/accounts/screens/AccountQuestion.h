#pragma once

#include "engine/time/Promise.h"
#include "game/shell/popups/GamePopup.h"

// Asked before a sign-in makes one game of what may be two people's. Operations: PlayTogether, PlayApart.
class AccountQuestion final : public GamePopup {
 public:
  // Whoever closes it, or says no to the second, goes on as he was.
  static constexpr char kShareManor[] = "ShareManorQuestion";
  static constexpr char kTakeGuestsGame[] = "GuestsGameQuestion";
  enum class Answer { None, Together, Apart };

  static void Describe(Description<AccountQuestion>& type);
  // Rejected when the screen goes.
  static Promise<Answer> Ask(const char* question);
  // The last sign-in has ended here, by his own will: no news to him. Tells it once.
  static bool TakeClosed() { return std::exchange(wasClosed, false); }

  void PlayTogether() { Choose(Answer::Together); }
  void PlayApart() { Choose(Answer::Apart); }
  void OnClose() override;

 private:
  void Choose(Answer choice);

  static inline bool wasClosed = false;

  Promise<Answer> answer;
  Answer chosen = Answer::None;
};
