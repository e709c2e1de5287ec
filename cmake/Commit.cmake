# cmake -DROOT=CHECKOUT -DHEADER=FILE -P cmake/Commit.cmake
# Writes a header with the commit of the checkout, or "unknown" if git doesn't find it. If the header already contains
# this commit, it isn't written, so that nothing is compiled again.
cmake_minimum_required(VERSION 3.25)

set(commit unknown)
# Run git only if there is a .git here. Otherwise, it could return the commit of another project whose checkout contains
# this folder.
if(EXISTS ${ROOT}/.git)
  execute_process(COMMAND git rev-parse HEAD WORKING_DIRECTORY ${ROOT}
    RESULT_VARIABLE status OUTPUT_VARIABLE answer OUTPUT_STRIP_TRAILING_WHITESPACE ERROR_QUIET)
  if(status EQUAL 0)
    set(commit ${answer})
  endif()
endif()
file(CONFIGURE OUTPUT ${HEADER} CONTENT "#define COMMIT \"${commit}\"\n")
