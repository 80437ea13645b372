#pragma once

#include "game/meta/cutscenes/pages/Newspaper.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class Signals;
class Text;

// The base class of the popups for letters and newspapers. The page is their first parameter. The HUD is hidden
// meanwhile. The button and the back key close the popup, and then the caller's callback is called twice.
class StoryPagePopup : public GamePopup {
 public:
  static void Describe(Description<StoryPagePopup>& type);

  void OnClaim() { Close(); }
  void OnEscapePressed() override { OnClaim(); }
  void OnPopupOpen() override;
  void OnClose() override;

 protected:
  // These two hide the widget if there is no text or no picture for it.
  static void ShowTerm(Text& label, const std::string& term);
  static void ShowPicture(Image& image, std::string_view folder, const std::string& name);

  virtual void Fill(const NewspaperData& page) = 0;
  virtual float SecondsBeforeClaim() const { return 0; }

 private:
  Ref<Signals> _signalBus;
  Ref<Button> ClaimButton;
};
