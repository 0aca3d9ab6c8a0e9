/*
 * Writes the translation of its term into the text on its object, again whenever the language or
 * the term changes.
 */
#include "toolkit/view/term_text.h"

#include "platform/engine/scene/templates.h"
#include "platform/engine/text/text.h"
#include "toolkit/view/localization.h"

void TermText::Read(const Attributes& attributes) { term_ = attributes.Text("term"); }

void TermText::OnCreated() {
  Listen(Service<LocalizationProvider>().OnLocalize.Subscribe([this] { Show(); }));
  Show();
}

void TermText::SetTerm(std::string_view term) {
  term_ = term;
  Show();
}

void TermText::Show() {
  // Without a text nothing is shown, but the term is kept.
  if (Text* text = GetObject().Get<Text>()) {
    text->SetText(Service<LocalizationProvider>().GetTranslation(term_));
  }
}
