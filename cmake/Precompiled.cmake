# Most of the code that the compiler reads for a source file is in these headers. So compile them once, for all files.
set(STANDARD_HEADERS
  <algorithm> <array> <atomic> <chrono> <cmath> <cstdint> <cstdio> <cstring> <deque> <filesystem> <fstream>
  <functional> <list> <map> <memory> <mutex> <optional> <set> <span> <string> <string_view> <thread>
  <unordered_map> <utility> <variant> <vector>)

# Adds a target that only contains precompiled headers. To use them in another target, call
# target_precompile_headers(TARGET REUSE_FROM name).
function(add_precompiled_headers name)
  file(CONFIGURE OUTPUT empty.cpp CONTENT "")
  add_library(${name} OBJECT ${CMAKE_BINARY_DIR}/empty.cpp)
  target_precompile_headers(${name} PRIVATE ${ARGN})
endfunction()
