namespace Cindervale.Engine;

/// <summary>
/// Everything that can be pressed. Option files keep these numbers, so they never change. Signs, digits and letters carry the code of their
/// character (the small one for letters) and need no name here: <c>(KeyCode)'q'</c>.
/// </summary>
public enum KeyCode
{
    None = 0,
    Backspace = 8, Tab = 9, Clear = 12, Return = 13, Pause = 19, Escape = 27, Space = 32, Delete = 127,

    Quote = 39, Comma = 44, Minus = 45, Period = 46, Slash = 47,
    Digit0 = 48, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    Semicolon = 59, Equals = 61, LeftBracket = 91, Backslash = 92, RightBracket = 93, BackQuote = 96,
    A = 97, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,

    Keypad0 = 256, Keypad1, Keypad2, Keypad3, Keypad4, Keypad5, Keypad6, Keypad7, Keypad8, Keypad9,
    KeypadPeriod = 266, KeypadDivide, KeypadMultiply, KeypadMinus, KeypadPlus, KeypadEnter, KeypadEquals,
    Up = 273, Down, Right, Left,
    Insert = 277, Home, End, PageUp, PageDown,
    F1 = 282, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, F13, F14, F15,
    NumLock = 300, CapsLock, ScrollLock, RightShift, LeftShift, RightControl, LeftControl, RightAlt, LeftAlt,
    RightCommand = 309, LeftCommand, LeftSystem, RightSystem, AltGr, Compose, Help, Print, SysReq, Break, Menu,

    MouseLeft = 323, MouseRight, MouseMiddle, Mouse3, Mouse4, Mouse5, Mouse6,

    /// <summary>Button 0 of any joystick; 19 more follow.</summary>
    AnyJoystick = 330,

    /// <summary>Button 0 of the first joystick; 19 more follow, then 20 for each of the other seven.</summary>
    FirstJoystick = 350,
    Last = 509,
}
