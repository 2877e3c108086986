#include <SDL2/SDL.h>
#include <epoxy/gl.h>

#include <map>
#include <stdexcept>

#include "engine/device/Application.h"
#include "engine/device/Keyboard.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/picture/gpu/PictureWindow.h"
#include "engine/picture/gpu/x11/DroppedMovements.h"
#include "engine/picture/gpu/x11/IgnoredErrors.h"
#include "engine/store/Preferences.h"

namespace {

constexpr int mouseFinger = 0;
constexpr const char* fullScreenKey = "FullScreen";

class SystemWindow final : public PictureWindow {
 public:
  SystemWindow(const std::string& title, int width, int height) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    const bool hasVideo = SDL_Init(SDL_INIT_VIDEO) == 0;
    if (const std::string_view driver = hasVideo ? SDL_GetCurrentVideoDriver() : "dummy";
        driver == "offscreen" || driver == "dummy")
      throw std::runtime_error("there is no display; start it on a desktop, or with --headless");
    if (SDL_DisplayMode desktop; width == 0 && SDL_GetDesktopDisplayMode(0, &desktop) == 0)
      width = desktop.w * 2 / 3, height = desktop.h * 2 / 3;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    const IgnoredErrors ignored;
    // Smoothed edges where a graphics chip draws them. The plain window comes first: throwing one away costs a
    // processor that draws by itself a quarter of the start.
    if (Create(title, width, height, 0) && !IsDrawnByProcessor()) {
      Close();
      if (!Create(title, width, height, 4)) Create(title, width, height, 0);
    }
    Check(_context);
    SDL_ShowWindow(_window);
    SDL_GL_SetSwapInterval(1);
    SetFullScreen(Preferences::Int(fullScreenKey) != 0);
    SDL_StopTextInput();
    TakeSize();
    if (!HasTouchscreen()) Input::FeedWay(InputWay::Keys);
    CountDroppedMovements();
    TakeLayout();
  }

  ~SystemWindow() override {
    Close();
    SDL_Quit();
  }

  void TakeEvents() override {
    SDL_Event event;
    while (SDL_PollEvent(&event)) Take(event);
    ServeGame();
  }

  void Present() override { SDL_GL_SwapWindow(_window); }

 private:
  /// Hidden, as it may not stay. Says whether it can be drawn into.
  bool Create(const std::string& title, int width, int height, int samples) {
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
    _window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                               SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN);
    if (_window) _context = SDL_GL_CreateContext(_window);
    if (!_context) Close();
    return _context;
  }

  void Close() {
    if (_context) SDL_GL_DeleteContext(std::exchange(_context, nullptr));
    if (_window) SDL_DestroyWindow(std::exchange(_window, nullptr));
  }

  static bool IsDrawnByProcessor() {
    const auto* renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return renderer && std::string_view(renderer).starts_with("llvmpipe");
  }

  static void Check(bool isFine) {
    if (!isFine)
      throw std::runtime_error(
          Join("no window can be drawn into; is a graphics driver missing? (", SDL_GetError(), ")"));
  }

  void Take(const SDL_Event& event) {
    switch (event.type) {
      case SDL_QUIT:
        _isClosed = true;
        break;
      case SDL_APP_LOWMEMORY:
        Application::lowMemory();
        break;
      case SDL_APP_WILLENTERBACKGROUND:
        _isInBackground = true;
        break;
      case SDL_APP_DIDENTERFOREGROUND:
        _isInBackground = false;
        break;
      case SDL_WINDOWEVENT:
        TakeWindowEvent(event.window.event);
        break;
      case SDL_KEYDOWN:
        if (AsksForFullScreen(event.key.keysym)) {
          if (!event.key.repeat) ToggleFullScreen();
          break;
        }
        if (Keyboard::IsOpen() && event.key.keysym.sym != SDLK_ESCAPE) TakeEditing(event.key.keysym.sym);
        else if (!event.key.repeat) Input::FeedKey(NameOf(event.key.keysym.scancode), true);
        // Phones have that one. And who holds W while his thumb leaves the view goes on playing with his fingers.
        if (event.key.keysym.scancode != SDL_SCANCODE_AC_BACK && !event.key.repeat) TakeKeysWay();
        break;
      case SDL_KEYUP:
        Input::FeedKey(NameOf(event.key.keysym.scancode), false);
        break;
      case SDL_KEYMAPCHANGED:
        TakeLayout();
        break;
      case SDL_TEXTINPUT:
        Keyboard::Feed(event.text.text);
        break;
      case SDL_MOUSEBUTTONDOWN:
      case SDL_MOUSEBUTTONUP:
        TakeMouseButton(event.button);
        break;
      case SDL_MOUSEWHEEL:  // each notch is a short press of a key; a match behind other windows hears none
        if (event.wheel.y == 0 || Input::IsMouseWanted() != Input::HasMouse()) break;
        PointWithMouse();
        for (const bool isDown : {true, false}) Input::FeedKey(event.wheel.y > 0 ? "Wheel Up" : "Wheel Down", isDown);
        break;
      case SDL_MOUSEMOTION:
        Input::FeedMouseMovement(Vector2{event.motion.xrel * 1.0f, -event.motion.yrel * 1.0f} *
                                 (Input::HasMouse() ? 1 : _pixelsPerPoint));
        if (event.motion.state & SDL_BUTTON_LMASK && !Input::HasMouse())
          Input::FeedTouch(mouseFinger, TouchPhase::Moved, Pixels(event.motion.x, event.motion.y));
        break;
      case SDL_FINGERDOWN:
        TakeFinger(event.tfinger, TouchPhase::Began);
        break;
      case SDL_FINGERMOTION:
        TakeFinger(event.tfinger, TouchPhase::Moved);
        break;
      case SDL_FINGERUP:
        TakeFinger(event.tfinger, TouchPhase::Ended);
        break;
    }
  }

  static bool AsksForFullScreen(const SDL_Keysym& key) {
    return key.sym == SDLK_F11 || (key.sym == SDLK_RETURN && key.mod & KMOD_ALT);
  }

  void ToggleFullScreen() {
    const bool isFull = SDL_GetWindowFlags(_window) & SDL_WINDOW_FULLSCREEN;
    if (SetFullScreen(!isFull)) Preferences::SetInt(fullScreenKey, !isFull);
  }

  /// In the desktop's own resolution, so that other windows keep their places.
  bool SetFullScreen(bool isFull) {
    if (SDL_SetWindowFullscreen(_window, isFull ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0) == 0) return true;
    Log::Warning("the window cannot change to or from full screen: ", SDL_GetError());
    return false;
  }

  void TakeMouseButton(const SDL_MouseButtonEvent& event) {
    const bool isDown = event.type == SDL_MOUSEBUTTONDOWN;
    const bool isLeft = event.button == SDL_BUTTON_LEFT;
    if (isDown && !HasFocus()) SDL_SetWindowInputFocus(_window);  // no window manager does it where there is none
    TakeKeysWay();
    if (isLeft && !Input::HasMouse())
      Input::FeedTouch(mouseFinger, isDown ? TouchPhase::Began : TouchPhase::Ended, Pixels(event.x, event.y));
    else if (isLeft || event.button == SDL_BUTTON_RIGHT) Input::FeedKey(isLeft ? "Left Mouse" : "Right Mouse", isDown);
  }

  void PointWithMouse() const {
    int x, y;
    SDL_GetMouseState(&x, &y);
    if (!Input::HasMouse()) Input::FeedPointer(Pixels(x, y));
  }

  static void TakeEditing(SDL_Keycode key) {
    if (key == SDLK_BACKSPACE) Keyboard::Feed("\b");
    if (key == SDLK_RETURN || key == SDLK_KP_ENTER) Keyboard::Feed("\n");
  }

  /// Who sets out while a window closes walks on. What closed it presses nothing else.
  static void TakeHeldKeys() {
    int count = 0;
    const Uint8* held = SDL_GetKeyboardState(&count);
    for (int code = 0; code < count; ++code)
      if (held[code]) Input::FeedHeldKey(NameOf(static_cast<SDL_Scancode>(code)));
  }

  bool HasFocus() const { return SDL_GetKeyboardFocus() == _window; }

  /// Such as the window's own title while it is moved. The system gives the mouse to nobody else meanwhile, and SDL
  /// would wait for it.
  static bool IsMouseHeldElsewhere() {
    return SDL_GetGlobalMouseState(nullptr, nullptr) & ~SDL_GetMouseState(nullptr, nullptr);
  }

  /// A window behind others would hear the mouse, too, and hide it above itself.
  void HandMouseOver() {
    const bool isOurs = Input::IsMouseWanted() && HasFocus() && (Input::HasMouse() || !IsMouseHeldElsewhere());
    if (isOurs == Input::HasMouse()) return;
    Input::Clear();  // a button that is held now means something else
    SDL_SetRelativeMouseMode(isOurs ? SDL_TRUE : SDL_FALSE);
    Input::FeedMouse(isOurs);
    if (isOurs || !_fingers.empty()) TakeHeldKeys();
  }

  /// Carries out what the game asked of the system.
  void ServeGame() {
    HandMouseOver();
    ServeKeyboard();
    if (Screen::StaysAwake() == SDL_IsScreenSaverEnabled())
      Screen::StaysAwake() ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    if (_clipboard != Application::Clipboard()) SDL_SetClipboardText((_clipboard = Application::Clipboard()).c_str());
    for (const std::string& address : Application::TakeOpenedAddresses())
      if (SDL_OpenURL(address.c_str()) != 0) Log::Error(address, " cannot be opened: ", SDL_GetError());
  }

  /// Also anew for the next field: a phone moves its picture up when its keyboard comes.
  void ServeKeyboard() {
    if (!Keyboard::IsOpen()) {
      if (SDL_IsTextInputActive()) SDL_StopTextInput();
      return;
    }
    if (SDL_IsTextInputActive() && _field == Keyboard::Field()) return;
    _field = Keyboard::Field();
    const auto points = [&](float pixels) { return static_cast<int>(pixels / _pixelsPerPoint); };
    const SDL_Rect place{points(_field.x), points(Screen::Height() - _field.y - _field.height), points(_field.width),
                         points(_field.height)};
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
  }

  void TakeWindowEvent(uint8_t event) {
    switch (event) {
      case SDL_WINDOWEVENT_SIZE_CHANGED:
        TakeSize();
        break;
      case SDL_WINDOWEVENT_MINIMIZED:
        _isInBackground = true;
        break;
      case SDL_WINDOWEVENT_RESTORED:
        _isInBackground = false;
        break;
      case SDL_WINDOWEVENT_FOCUS_LOST:
        _fingers.clear();  // nobody may tell that they are lifted
        Input::Clear();
        break;
    }
  }

  void TakeSize() {
    int width, height, points;
    SDL_GL_GetDrawableSize(_window, &width, &height);
    SDL_GetWindowSize(_window, &points, nullptr);
    if (width <= 0 || height <= 0 || points <= 0) return;  // minimised
    _pixelsPerPoint = static_cast<float>(width) / points;
    Screen::SetSize(width, height);
    SDL_DisplayMode display;
    if (SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(_window), &display) == 0 && display.refresh_rate > 0)
      _refreshRate = display.refresh_rate;
  }

  Vector2 Pixels(int x, int y) const { return {x * _pixelsPerPoint, Screen::Height() - 1 - y * _pixelsPerPoint}; }

  static bool HasTouchscreen() {
    for (int i = 0; i < SDL_GetNumTouchDevices(); ++i)
      if (SDL_GetTouchDeviceType(SDL_GetTouchDevice(i)) == SDL_TOUCH_DEVICE_DIRECT) return true;
    return false;
  }

  /// A key beside a finger that still turns the view does not take it away from there.
  void TakeKeysWay() const {
    if (_fingers.empty()) Input::FeedWay(InputWay::Keys);
  }

  void TakeFinger(const SDL_TouchFingerEvent& event, TouchPhase phase) {
    // The system's numbers are long and may be anything; the game gets the lowest free ones.
    int finger = mouseFinger + 1;
    if (const auto known = _fingers.find(event.fingerId); known != _fingers.end()) finger = known->second;
    else
      while (std::ranges::any_of(_fingers, [&](const auto& used) { return used.second == finger; })) ++finger;
    if (phase == TouchPhase::Ended) _fingers.erase(event.fingerId);
    else _fingers[event.fingerId] = finger;
    Input::FeedWay(InputWay::Fingers);
    HandMouseOver();  // before this touch, which goes on
    Input::FeedTouch(finger, phase, {event.x * Screen::Width(), (1 - event.y) * Screen::Height()}, event.pressure);
  }

  /// Keyboards for other alphabets bear the usual Latin letters, too.
  static void TakeLayout() {
    std::string layout(Keyboard::usualLayout);
    bool isLatin = false;
    for (char& letter : layout) {
      const SDL_Keycode code = SDL_GetKeyFromScancode(SDL_GetScancodeFromName(std::string(1, letter).c_str()));
      if (code <= ' ' || code > '~') continue;
      letter = static_cast<char>(std::toupper(code));
      isLatin |= std::isalpha(code) != 0;
    }
    Keyboard::FeedLayout(isLatin ? layout : Keyboard::usualLayout);
  }

  /// By its place on the keyboard, whatever the layout's language.
  static std::string NameOf(SDL_Scancode code) {
    return code == SDL_SCANCODE_AC_BACK ? "Escape" : SDL_GetScancodeName(code);
  }

  SDL_Window* _window = nullptr;
  SDL_GLContext _context = nullptr;
  float _pixelsPerPoint = 1;
  std::map<SDL_FingerID, int> _fingers;
  std::string _clipboard;
  Rect _field;  // that the player writes into
};

}  // namespace

std::unique_ptr<PictureWindow> PictureWindow::Open(const std::string& title, int width, int height) {
  return std::make_unique<SystemWindow>(title, width, height);
}
