#pragma once

#include <string_view>

#include "engine/draw/Drawable.h"

class Text;
class TextEdit;

// The inside of an InputField: a cropped window with the text, the placeholder, the selection and the caret. It moves
// the text so that the caret stays in sight. The field makes it; templates never name it.
class InputView final : public Drawable {
 public:
  // The one below that field, made if it is not there.
  static InputView& Of(GameObject& field);

  Text& Label() const;
  Text& Placeholder() const;

  // `edit` is none while nobody is editing. The caret's blinking starts anew.
  void Show(std::string_view text, const TextEdit* edit);
  // The place for the caret that is nearest to a point of the screen.
  int PlaceAt(Vec2 screenPoint) const;
  // The next place to the left (-1) or the right (1) that is not inside a letter.
  int PlaceBeside(int place, int direction) const;
  int PlaceInLine(int place, int linesDown) const;
  int LineEdge(int place, int direction) const;

  Box LocalBounds() const override;
  void Draw(Painter& painter) override;
  void OnResized() override { FollowCaret(); }

 private:
  void FollowCaret();

  bool editing = false;
  int caret = 0;
  int selectionBegin = 0;
  int selectionEnd = 0;
  double shownAt = 0;
};
