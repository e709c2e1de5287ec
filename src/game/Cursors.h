#pragma once

// The kinds of cursor. The data uses the same numbers.
constexpr int CURSOR_PLAIN = 0;
constexpr int CURSOR_USE = 1;
constexpr int CURSOR_ZOOM = 2;
constexpr int CURSOR_TAKE = 3;
constexpr int CURSOR_QUESTION = 4;
constexpr int CURSOR_DOWN = 10;
constexpr int CURSOR_LEFT = 11;
constexpr int CURSOR_RIGHT = 12;
constexpr int CURSOR_UP = 13;
