# Builds a test program for each room, from tests/ROOM/*.cpp and the shared code in tests/support/. This needs a build
# with sanitizers. Tests with "Thread" in their names also run under the thread sanitizer.
#
# CTest can run each test in its own process (label "alone"), or all tests of a program in one process (label "whole").
# ./check runs whole programs, because starting a process takes longer than most tests. This also shows whether a test
# depends on the tests before it. If you choose tests, they run alone. The tests of tests/world/ are long, so they
# always run alone.
enable_testing()
set(CMAKE_BUILD_RPATH_USE_ORIGIN ON)
include(GoogleTest)
find_package(GTest REQUIRED)

# Link all rooms into one library, instead of into each of about fifty programs.
add_library(rooms SHARED EXCLUDE_FROM_ALL ${ROOM_OBJECTS})
target_link_libraries(rooms PUBLIC libraries)
set(CMAKE_LINK_DEPENDS_NO_SHARED ON)

add_library(test_libraries INTERFACE)
target_include_directories(test_libraries INTERFACE tests)
target_link_libraries(test_libraries INTERFACE libraries GTest::gmock)
add_precompiled_headers(test_headers ${STANDARD_HEADERS} <gmock/gmock.h> <gtest/gtest.h>)
target_link_libraries(test_headers PRIVATE test_libraries)

file(GLOB_RECURSE sources CONFIGURE_DEPENDS tests/support/*.cpp)
add_library(test_support OBJECT ${sources} src/Sanitizers.cpp)
target_link_libraries(test_support PUBLIC test_libraries)
target_precompile_headers(test_support REUSE_FROM test_headers)
file(RELATIVE_PATH root ${CMAKE_BINARY_DIR} ${CMAKE_SOURCE_DIR})
set_property(SOURCE tests/support/Paths.cpp
  APPEND PROPERTY COMPILE_DEFINITIONS GAME_ROOT="${root}")

# Adds a program that consists of these sources, all rooms and tests/support/.
function(add_test_program name)
  add_executable(${name} ${ARGN})
  target_link_libraries(${name} PRIVATE test_support rooms)
  target_precompile_headers(${name} REUSE_FROM test_headers)
endfunction()

# Test that the game starts, runs and ends without a display.
add_test(NAME game_without_graphics COMMAND game -Without Graphics)
set_tests_properties(game_without_graphics PROPERTIES
  TIMEOUT 60 ENVIRONMENT XDG_DATA_HOME=${CMAKE_BINARY_DIR}/game_without_graphics)

add_test(NAME rooms_out_of_order_are_refused
  COMMAND ${CMAKE_COMMAND} -DROOT=${CMAKE_SOURCE_DIR}/tests/rooms -P ${CMAKE_SOURCE_DIR}/cmake/CheckRooms.cmake)
set_tests_properties(rooms_out_of_order_are_refused PROPERTIES
  PASS_REGULAR_EXPRESSION "^src/core/Cellar.h: error: includes app/Roof.h.*\nREADME.md: error.*out of order")

add_test(NAME installation_waits_for_apt COMMAND ${CMAKE_SOURCE_DIR}/tests/tools/waits-for-apt)
add_test(NAME set_up_recovers COMMAND ${CMAKE_SOURCE_DIR}/tests/tools/set-up-recovers)

# Use a copy of CMakeLists.txt for this test. If the build weren't refused, it would replace files of the checkout.
configure_file(CMakeLists.txt among_sources/CMakeLists.txt COPYONLY)
add_test(NAME build_among_the_sources_is_refused
  COMMAND ${CMAKE_COMMAND} -S among_sources -B ./among_sources)
set_tests_properties(build_among_the_sources_is_refused PROPERTIES PASS_REGULAR_EXPRESSION "in its source folder")

add_custom_target(threaded_tests)
file(GLOB folders CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/tests tests/*)
foreach(room IN LISTS folders)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS tests/${room}/*.cpp)
  if(sources MATCHES "_test.cpp" AND SANITIZE AND NOT FUZZ)
    add_test_program(test_${room} ${sources})
    target_link_libraries(test_${room} PRIVATE GTest::gtest_main)
    if(room STREQUAL "world")
      set(label "")
    else()
      set(label PROPERTIES LABELS alone)
      add_test(NAME test_${room} COMMAND ${CMAKE_SOURCE_DIR}/tests/run-whole $<TARGET_FILE:test_${room}>)
      set_tests_properties(test_${room} PROPERTIES LABELS whole COST 100 TIMEOUT 3600)
    endif()
    gtest_discover_tests(test_${room} DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60
                         NO_PRETTY_VALUES ${label})
    foreach(source IN LISTS sources)
      file(STRINGS ${source} threaded REGEX "^TEST.*Thread" LIMIT_COUNT 1)
      if(threaded)
        add_dependencies(threaded_tests test_${room})
      endif()
    endforeach()
  endif()
endforeach()

if(SANITIZE AND NOT FUZZ)
  add_dependencies(test_world game)
  # The test of the whole game takes longer than all others together. So start it first, and stop it only if it hangs.
  # CTest must read longest_test.cmake last, because the other files define the tests.
  file(WRITE ${CMAKE_BINARY_DIR}/longest_test.cmake
    "set_tests_properties(WholeGameTest.IsPlayedWithThePointer PROPERTIES COST 1000 TIMEOUT 14400)\n")
  set_property(DIRECTORY APPEND PROPERTY TEST_INCLUDE_FILES ${CMAKE_BINARY_DIR}/longest_test.cmake)
endif()

# Each tests/fuzz/fuzz_NAME.cpp reads one kind of untrusted data. With FUZZ, it becomes a libFuzzer program. Otherwise,
# it becomes a test that reads the files in tests/fuzz/found/NAME/.
file(GLOB targets CONFIGURE_DEPENDS tests/fuzz/fuzz_*.cpp)
foreach(source IN LISTS targets)
  get_filename_component(name ${source} NAME_WE)
  string(REPLACE "fuzz_" "" kind ${name})
  if(FUZZ)
    add_test_program(${name} ${source})
    target_link_options(${name} PRIVATE -fsanitize=fuzzer)
  elseif(SANITIZE)
    add_test_program(${name} ${source} tests/fuzz/replay.cpp)
    add_test(NAME ${name} COMMAND ${name} ${CMAKE_SOURCE_DIR}/tests/fuzz/found/${kind})
  endif()
endforeach()

# The benchmarks. As tests, they only prove that they still do their work. To measure times, call bench/run, which
# builds them without sanitizers.
file(GLOB benchmarks CONFIGURE_DEPENDS bench/*.cpp)
if(benchmarks AND NOT FUZZ)
  find_package(benchmark REQUIRED)
  foreach(source IN LISTS benchmarks)
    get_filename_component(name ${source} NAME_WE)
    if(SANITIZE)
      add_test_program(bench_${name} ${source})
    else()
      # Link the rooms as the game does, so that the benchmark measures the same code.
      add_executable(bench_${name} ${source} ${ROOM_OBJECTS})
      target_link_libraries(bench_${name} PRIVATE test_support)
    endif()
    target_link_libraries(bench_${name} PRIVATE benchmark::benchmark)
    # The benchmark "play" isn't a test, because it needs the players' build, which bench/run makes.
    if(NOT name STREQUAL "play")
      add_test(NAME bench_${name} COMMAND bench_${name} --benchmark_min_time=0.001)
      set_tests_properties(bench_${name} PROPERTIES ENVIRONMENT BRIEF=1)
    endif()
  endforeach()
  target_sources(bench_world PRIVATE tests/world/proof/Manuscript.cpp)
  add_dependencies(bench_story game)
endif()
