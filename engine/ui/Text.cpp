#include "engine/ui/Text.h"

#include "engine/draw/Painter.h"
#include "engine/draw/text/TextLayout.h"
#include "engine/draw/text/TextPainter.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Theme.h"

namespace {

// The colour of a text to which nobody has given one. It is not quite white, so that "color": "white" in a template
// counts as a chosen colour.
constexpr Color kNoColorYet{1, 1, 0.9999f, 1};
// These two are in em. The first is how far accents, outlines and shadows may reach beyond the lines. The second is how
// far a glyph effect may move a letter.
constexpr float kInkReach = 0.4f;
constexpr float kEffectReach = 3;
// In em. A tap that misses a link by this much still counts.
constexpr float kLinkReach = 0.4f;

SpritePtr LoadPicture(const std::string& name) {
  if (name.empty()) return nullptr;
  if (SpritePtr sprite = Sprite::Named(Theme::Picture(name))) return sprite;
  Fault::Report(Concat("the theme has no picture for <sprite=", name, ">"));
  return Sprite::Placeholder();
}

}  // namespace

// Everything that is worked out from the text and its style. Each part is made when it is first needed.
struct Text::Work {
  std::shared_ptr<const ShapedText> shaped;
  std::optional<TextLayout> layout;
  Box layoutBox;
  std::vector<SpritePtr> pictures;
  TextPainter painter;
};

void StyleName::Read(const Json::Node& node, Reading& reading) {
  if (node.IsText() && (node.Text().empty() || Theme::FindStyle(node.Text()))) {
    name = node.Text();
    return;
  }
  reading.Complain(
      node, Concat("the theme has no style ", node.ToText(), Strings::Suggestion(node.Text(), Theme::StyleNames())));
}

REGISTER(Text);

void Text::Describe(Description<Text>& type) {
  type.Base<Drawable>()
      .Base<StyleChanges>()
      .Field("text", &Text::source)
      .Field("style", &Text::styleName)
      .Field("plain", &Text::plain)
      .Field("visible", &Text::visible)
      .AfterChange(&Text::Refresh)
      .Call("SetText", &Text::SetText)
      .Call("SetPlain", &Text::SetPlain)
      .Call("SetStyle", &Text::SetStyle);
}

Text::Text() : styleColor(kNoColorYet) { SetColor(kNoColorYet); }

Text::~Text() = default;

void Text::OnCreated() {
  GetRect();
  Refresh();
}

void Text::OnCopied(const Component& original) {
  const auto& other = static_cast<const Text&>(original);
  arguments = other.arguments;
  styleColor = other.styleColor;
}

void Text::Refresh() {
  translated.reset();
  Restyle();
}

void Text::Restyle() {
  style.reset();
  const Color color = Style().color.WithAlpha(1);
  if (GetColor().WithAlpha(1) == styleColor) SetColor(color.WithAlpha(Alpha()));
  styleColor = color;
  Invalidate();
}

void Text::Invalidate() {
  if (work) *work = {.painter = work->painter};
  Layout::Changed(Object());
}

void Text::SetText(std::string_view text) { Set(text, false, {}); }

void Text::SetPlain(std::string_view text) { Set(text, true, {}); }

void Text::SetTermList(std::string_view term, std::vector<FormatValue> values) {
  Set(term.empty() ? "" : Concat("@", term), false, std::move(values));
}

void Text::Set(std::string_view text, bool asWritten, std::vector<FormatValue> values) {
  const auto equal = [](const FormatValue& a, const FormatValue& b) { return a.value == b.value; };
  if (text == source && asWritten == plain && std::ranges::equal(values, arguments, equal)) return;
  source = text;
  plain = asWritten;
  arguments = std::move(values);
  translated.reset();
  Invalidate();
}

const std::string& Text::GetText() const {
  if (plain || !source.starts_with('@')) return source;
  if (!translated) translated = arguments.empty() ? Terms::Resolve(source) : Terms::Get(source.substr(1), arguments);
  return *translated;
}

std::string Text::Shown() const {
  std::u32string codes = plain ? Utf8::Decode(source) : Markup::Parse(GetText(), Style().size, Theme::FindColor).codes;
  std::erase(codes, Markup::kPicture);
  return Utf8::Encode(codes);
}

const TextStyle& Text::Style() const {
  if (!style) ApplyTo(style.emplace(Theme::Style(styleName.name.empty() ? Theme::kDefaultStyle : styleName.name)));
  return *style;
}

void Text::SetStyle(std::string_view name) {
  if (styleName.name == name) return;
  styleName.name = name;
  Restyle();
}

void Text::SetSize(float units) {
  size = units;
  Restyle();
}

void Text::SetFit(float least, float most) {
  fit = TextFit{least, most};
  Restyle();
}

void Text::SetAlign(TextAlign where) {
  align = where;
  Restyle();
}

void Text::SetWrap(bool on) {
  wrap = on;
  Restyle();
}

void Text::SetOverflow(TextOverflow manner) {
  overflow = manner;
  Restyle();
}

void Text::SetFont(std::string_view name) {
  font = name;
  Restyle();
}

void Text::SetOutlineColor(Color color) {
  outline = TextRim{true, color, outline ? outline->lengths : std::vector<float>()};
  Restyle();
}

void Text::SetShadowColor(Color color) {
  const TextStyle& now = Style();
  shadow = TextRim{true, color};
  if (now.shadow != Vec2() || now.shadowBlur > 0)
    shadow->lengths = {now.shadow.x * now.size, now.shadow.y * now.size, now.shadowBlur * now.size};
  Restyle();
}

Text::Work& Text::Shaped() const {
  if (!work) work = std::make_unique<Work>();
  if (!work->shaped) {
    Markup markup = plain ? Markup::Plain(source) : Markup::Parse(GetText(), Style().size, Theme::FindColor);
    work->shaped = std::make_shared<ShapedText>(std::move(markup), Style());
  }
  return *work;
}

const TextLayout& Text::GetLayout() const {
  const Box box = GetRect().LocalBox();
  Work& made = Shaped();
  if (!made.layout || made.layoutBox != box) made.layout.emplace(made.shaped, Style(), box);
  made.layoutBox = box;
  return *made.layout;
}

Rect& Text::GetRect() const {
  if (!rect) rect = &Object().GetOrAdd<Rect>();
  return *rect;
}

int Text::Length() const { return Shaped().shaped->Length(); }

int Text::DrawnLetters() const { return std::min(Visible(), int(GetLayout().Places().size())); }

Vec2 Text::PreferredSize(float width) const { return TextLayout::Measure(*Shaped().shaped, Style(), width); }

float Text::ShownSize() const { return GetLayout().Size(); }

int Text::LineCount() const { return source.empty() ? 0 : int(GetLayout().Lines().size()); }

Box Text::TextBounds() const {
  const Box lines = GetLayout().Bounds();
  const Vec2 leading(0, std::max(0.0f, Style().lineStep - 1) * ShownSize() / 2);
  return {lines.min + leading, lines.max - leading};
}

bool Text::IsCut() const { return GetLayout().IsCut(); }

std::string Text::MissingGlyphs() const { return Utf8::Encode(Shaped().shaped->missing); }

std::optional<std::string> Text::LinkAt(Vec2 worldPoint) const {
  const TextLayout& layout = GetLayout();
  const Vec2 point = Object().ToLocal(Vec3(worldPoint, Object().Position().z)).XY();
  const int count = DrawnLetters();
  for (const float reach : {0.0f, kLinkReach * layout.Size()}) {
    for (int i = 0; i < count; ++i) {
      const std::string& link = layout.Text().markup.MarksAt(i).link;
      if (!link.empty() && layout.BoxOf(i).Grown(reach).Contains(point)) return link;
    }
  }
  return std::nullopt;
}

std::optional<Vec2> Text::LinkPoint(std::string_view id) const {
  const TextLayout& layout = GetLayout();
  for (int i = 0; i < int(layout.Places().size()); ++i) {
    if (layout.Text().markup.MarksAt(i).link == id) return Object().ToWorld(layout.BoxOf(i).Center()).XY();
  }
  return std::nullopt;
}

// Returns the box of the Rect and, if they stick out of it, of the lines. A text that hasn't been laid out yet counts
// as fitting into its Rect. So it need not be laid out only to find out whether it is on the screen.
Box Text::LocalBounds() const {
  Box box = GetRect().LocalBox();
  if (source.empty()) return box;
  if (box.IsEmpty() || (work && work->layout)) {
    const Box lines = GetLayout().Bounds().Grown(kInkReach * ShownSize());
    if (IsCut() || box.IsEmpty()) box = box.Including(lines.min).Including(lines.max);
  }
  return glyphEffect ? box.Grown(kEffectReach * Style().size) : box;
}

std::vector<GlyphPose> Text::Poses() const {
  std::vector<GlyphPose> poses;
  if (!glyphEffect) return poses;
  const TextLayout& layout = GetLayout();
  const int count = DrawnLetters();
  for (int i = 0; i < count; ++i) glyphEffect(poses.emplace_back(GlyphPose{i, layout.BoxOf(i).Center()}));
  return poses;
}

void Text::Draw(Painter& painter) {
  if (source.empty()) return;
  const TextLayout& layout = GetLayout();
  const int count = DrawnLetters();
  const std::vector<GlyphPose> poses = Poses();
  const std::vector<Marks>& marks = layout.Text().markup.marks;
  while (work->pictures.size() < marks.size())
    work->pictures.push_back(LoadPicture(marks[work->pictures.size()].picture));
  painter.SetTint(Color().WithAlpha(Alpha()));
  work->painter.Draw(painter, {layout, Style(), GetColor().WithAlpha(Style().color.a), count, poses, work->pictures});
}
