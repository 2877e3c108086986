/*
 * Creates a scene object with a web view, loads the page and adds scripts that send each click
 * back through bridge.call to onMessage, which logs it.
 */
#include "foundation/start/WebViewStarter.h"

#include "engine/core/SceneObject.h"
#include "engine/device/DeviceFacts.h"
#include "engine/outside/WebView.h"
#include "foundation/ZAVDebug.h"

// Nothing calls this yet.
WebView& WebViewStarter::StartBrowser(const std::string& address) {
  WebView& view = SceneObject::Create("WebViewObject").Add<WebView>();
  view.onMessage = [](const std::string& message) { ZAVDebug::Log(Join("CallFromJS[", message, "]"), "General"); };
  view.Load(address);
  view.SetVisible(true);
  // There a page reaches the game only by opening an address.
  if (DeviceFacts::Mine().platform == Platform::Iphone)
    view.RunScript(R"(addEventListener('load', () => { window.bridge = {call(message) {
      const frame = document.createElement('IFRAME');
      frame.src = 'bridge:' + message;
      document.documentElement.appendChild(frame).remove();
    }}; }))");
  // Waits for load like the script above, which is registered first, so on an iPhone bridge exists
  // before a click can use it.
  view.RunScript("addEventListener('load', () => addEventListener('click', () => bridge.call('clicked')))");
  return view;
}
