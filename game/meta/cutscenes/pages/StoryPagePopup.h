#pragma once

#include "game/meta/cutscenes/pages/Newspaper.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class Signals;
class Text;

// What letter and newspaper share: the page is the first parameter, the HUD is away while it shows, and the claim
// button or the back key put it down. The opener's callback comes twice.
class StoryPagePopup : public GamePopup {
 public:
  static void Describe(Description<StoryPagePopup>& type);

  void OnClaim() { Close(); }
  void OnEscapePressed() override { OnClaim(); }
  void OnPopupOpen() override;
  void OnClose() override;

 protected:
  // Without a term the label, and without a sprite the image, is switched off.
  static void ShowTerm(Text& label, const std::string& term);
  static void ShowPicture(Image& image, std::string_view folder, const std::string& name);

  virtual void Fill(const NewspaperData& page) = 0;
  virtual float SecondsBeforeClaim() const { return 0; }

 private:
  Ref<Signals> _signalBus;
  Ref<Button> ClaimButton;
};
