# cmake -P cmake/CheckRooms.cmake
# Checks the order of the rooms. Prints a line for each of these mistakes, and fails if there are any:
# - A file includes a header from a later room.
# - A folder of src/ isn't a room of cmake/Rooms.cmake.
# - The README lists other rooms, or in another order.
cmake_minimum_required(VERSION 3.25)
include(${CMAKE_CURRENT_LIST_DIR}/Rooms.cmake)
if(NOT ROOT)
  cmake_path(GET CMAKE_CURRENT_LIST_DIR PARENT_PATH ROOT)
endif()

set(sound TRUE)
macro(refuse line)
  message(NOTICE "${line}")
  set(sound FALSE)
endmacro()

file(GLOB_RECURSE files RELATIVE ${ROOT} ${ROOT}/src/*.h ${ROOT}/src/*.cpp)
foreach(file IN LISTS files)
  if(NOT file MATCHES "^src/([^/]+)/")
    continue()
  endif()
  set(room ${CMAKE_MATCH_1})
  list(FIND ROOMS ${room} floor)
  if(floor EQUAL -1)
    refuse("${file}: error: ${room} isn't a room in cmake/Rooms.cmake")
    continue()
  endif()
  file(STRINGS ${ROOT}/${file} includes REGEX "^ *# *include")
  foreach(include IN LISTS includes)
    if(include MATCHES "[\"<](\\.\\./)*(([^/\">]+)/[^\">]+)")
      list(FIND ROOMS ${CMAKE_MATCH_3} other)
      if(other GREATER floor)
        refuse("${file}: error: includes ${CMAKE_MATCH_2}, but ${CMAKE_MATCH_3} comes after ${room}")
      endif()
    endif()
  endforeach()
endforeach()

# The first column of the README's table of rooms.
file(READ ${ROOT}/README.md readme)
string(REGEX MATCH "\\| room \\|[^\n]*(\n\\|[^\n]*)*" table "${readme}")
string(REGEX MATCHALL "\n\\|[^|]*" cells "${table}")
string(REGEX MATCHALL "[A-Za-z]+" told "${cells}")
if(NOT told STREQUAL ROOMS)
  refuse("README.md: error: its table of rooms differs from cmake/Rooms.cmake")
endif()

if(NOT sound)
  message(FATAL_ERROR "The rooms are out of order.")
endif()
