# One test program for each room, tests/ROOM/*.cpp with what tests/support/ offers to all.
# Tests whose names hold "Thread" also run under the thread sanitizer.
enable_testing()
include(GoogleTest)
find_package(GTest REQUIRED)

file(GLOB sources CONFIGURE_DEPENDS tests/support/*.cpp)
add_library(test_support OBJECT ${sources})
target_include_directories(test_support PUBLIC src tests)
# Only one file knows where the project lies, so that compiled tests can be shared between checkouts.
set_property(SOURCE tests/support/Paths.cpp
  APPEND PROPERTY COMPILE_DEFINITIONS GAME_ROOT="${CMAKE_SOURCE_DIR}")
target_link_libraries(test_support PUBLIC PkgConfig::LIBRARIES GTest::gmock)

# The game itself starts, runs and ends without a display.
add_test(NAME game_without_graphics COMMAND game -Without Graphics)
set_tests_properties(game_without_graphics PROPERTIES
  TIMEOUT 60 ENVIRONMENT XDG_DATA_HOME=${CMAKE_BINARY_DIR}/game_without_graphics)

add_custom_target(threaded_tests)
file(GLOB rooms CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/tests tests/*)
foreach(room IN LISTS rooms)
  file(GLOB sources CONFIGURE_DEPENDS tests/${room}/*_test.cpp)
  if(sources AND NOT FUZZ)
    add_engine_program(test_${room} ${sources})
    target_link_libraries(test_${room} PRIVATE test_support GTest::gtest_main)
    gtest_discover_tests(test_${room} DISCOVERY_MODE PRE_TEST)
    foreach(source IN LISTS sources)
      file(STRINGS ${source} threaded REGEX "^TEST.*Thread" LIMIT_COUNT 1)
      if(threaded)
        add_dependencies(threaded_tests test_${room})
      endif()
    endforeach()
  endif()
endforeach()

# Each tests/fuzz/fuzz_NAME.cpp reads one kind of outside bytes. With FUZZ it becomes a libFuzzer program;
# otherwise a test that replays what was ever found, from tests/fuzz/found/NAME/.
file(GLOB targets CONFIGURE_DEPENDS tests/fuzz/fuzz_*.cpp)
foreach(source IN LISTS targets)
  get_filename_component(name ${source} NAME_WE)
  string(REPLACE "fuzz_" "" kind ${name})
  if(FUZZ)
    add_engine_program(${name} ${source})
    target_link_options(${name} PRIVATE -fsanitize=fuzzer)
  else()
    add_engine_program(${name} ${source} tests/fuzz/replay.cpp)
    add_test(NAME ${name} COMMAND ${name} ${CMAKE_SOURCE_DIR}/tests/fuzz/found/${kind})
  endif()
  target_link_libraries(${name} PRIVATE test_support)
endforeach()

# bench/*.cpp: the hot paths, each beside its yardstick.
file(GLOB benchmarks CONFIGURE_DEPENDS bench/*.cpp)
if(benchmarks AND NOT SANITIZE)
  find_package(benchmark REQUIRED)
  foreach(source IN LISTS benchmarks)
    get_filename_component(name ${source} NAME_WE)
    add_engine_program(bench_${name} ${source})
    target_link_libraries(bench_${name} PRIVATE test_support benchmark::benchmark)
  endforeach()
endif()
