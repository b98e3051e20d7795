// The keys of a keyboard by their place on it: W is the key above S, whatever is printed there.
#pragma once

#include "engine/Enum.h"

namespace engine {

// The values are the usage numbers that keyboards themselves send.
ENUM(Key, None = 0, A = 4, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, Num1 = 30, Num2,
     Num3, Num4, Num5, Num6, Num7, Num8, Num9, Num0, Enter = 40, Escape, Backspace, Tab, Space, Minus, Equals,
     LeftBracket, RightBracket, Backslash, Semicolon = 51, Apostrophe, Grave, Comma, Period, Slash, CapsLock, F1 = 58,
     F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, Insert = 73, Home, PageUp, Delete, End, PageDown, Right = 79, Left,
     Down, Up, PadDivide = 84, PadMultiply, PadMinus, PadPlus, PadEnter, LeftControl = 224, LeftShift, LeftAlt,
     LeftMeta, RightControl, RightShift, RightAlt, RightMeta);

}  // namespace engine
