# Most of what a compiler reads for a file is the standard library: it is read once, and shared.
set(STANDARD_HEADERS
  <algorithm> <array> <atomic> <chrono> <cmath> <cstdint> <cstdio> <cstring> <deque> <filesystem> <fstream>
  <functional> <list> <map> <memory> <mutex> <optional> <set> <span> <string> <string_view> <thread>
  <unordered_map> <utility> <variant> <vector>)

# A target that only holds the headers; others take them with target_precompile_headers(... REUSE_FROM name).
function(add_precompiled_headers name)
  file(CONFIGURE OUTPUT empty.cpp CONTENT "")
  add_library(${name} OBJECT ${CMAKE_BINARY_DIR}/empty.cpp)
  target_precompile_headers(${name} PRIVATE ${ARGN})
endfunction()
