#pragma once

#include "engine/time/Promise.h"
#include "game/shell/popups/GamePopup.h"

// Asks the player before a sign-in merges two games that may belong to different people.
class AccountQuestion final : public GamePopup {
 public:
  // The two questions: whether a new account joins the manor on this device, and whether the game on this device is
  // merged into the account's. Closing a question, or answering "No" to the second one, ends the sign-in and changes
  // nothing.
  static constexpr char kShareManor[] = "ShareManorQuestion";
  static constexpr char kTakeGuestsGame[] = "GuestsGameQuestion";
  enum class Answer { None, Together, Apart };

  static void Describe(Description<AccountQuestion>& type);
  // Shows one of the two questions. The promise is rejected if the popup is destroyed without an answer.
  static Promise<Answer> Ask(const char* question);
  // True if the player has ended the last sign-in by closing its question, so that no message is needed. Returns true
  // only once.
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
