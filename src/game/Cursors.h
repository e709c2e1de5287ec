#pragma once

// The kinds of cursor, with the numbers that the data uses. The zone of an exit stores the number of its
// cursor as its tag, where 0 also means CURSOR_DOWN.
constexpr int CURSOR_PLAIN = 0;
constexpr int CURSOR_USE = 1;
constexpr int CURSOR_ZOOM = 2;
constexpr int CURSOR_TAKE = 3;
constexpr int CURSOR_QUESTION = 4;
constexpr int CURSOR_DOWN = 10;
constexpr int CURSOR_LEFT = 11;
constexpr int CURSOR_RIGHT = 12;
constexpr int CURSOR_UP = 13;
