#include "engine/widgets/Label.h"

DESCRIBE(Label, Widget) { field("text", &Label::text); }
Vector2 Label::PrintedSize() const { return {}; }
void Label::Describe(Fingerprint& print) const { Widget::Describe(print); print.Add(std::string_view(text)); }
void Label::Draw(WidgetShape&) {}
