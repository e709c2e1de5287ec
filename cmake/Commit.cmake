# cmake -DROOT=CHECKOUT -DHEADER=FILE -P cmake/Commit.cmake
# Writes a header with the commit of the checkout, "unknown" where git can't tell it. One that holds it already is left
# as it is, so that nothing is compiled again.
cmake_minimum_required(VERSION 3.25)

set(commit unknown)
# An exported copy may lie in the checkout of something else, which git would answer for.
if(EXISTS ${ROOT}/.git)
  execute_process(COMMAND git rev-parse HEAD WORKING_DIRECTORY ${ROOT}
    RESULT_VARIABLE status OUTPUT_VARIABLE answer OUTPUT_STRIP_TRAILING_WHITESPACE ERROR_QUIET)
  if(status EQUAL 0)
    set(commit ${answer})
  endif()
endif()
file(CONFIGURE OUTPUT ${HEADER} CONTENT "#define COMMIT \"${commit}\"\n")
