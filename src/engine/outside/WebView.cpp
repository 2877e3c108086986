/*
 * Stands in for a web page in the game: loading, showing and running scripts each only leave a
 * line in the log of OutsideServices.
 */
#include "engine/outside/WebView.h"

#include "engine/core/content/Describe.h"
#include "engine/outside/OutsideServices.h"

DESCRIBE(WebView, Component) {}

void WebView::Load(const std::string& address) { OutsideServices::Note("web view loads ", address); }
void WebView::SetVisible(bool isVisible) { OutsideServices::Note("web view is ", isVisible ? "shown" : "hidden"); }
void WebView::RunScript(const std::string& script) { OutsideServices::Note("web view runs ", script); }
