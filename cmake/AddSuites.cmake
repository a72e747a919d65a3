# Makes each suite of a test program one test, as its cases share a start of the process:
#   cmake -D PROGRAM=... -D PREFIX=kit. -D OUTPUT=... -P AddSuites.cmake
execute_process(COMMAND ${PROGRAM} --gtest_list_tests OUTPUT_VARIABLE list ERROR_QUIET
  TIMEOUT 60 COMMAND_ERROR_IS_FATAL ANY)
string(REGEX MATCHALL "(^|\n)[A-Za-z0-9_/]+\\.[ \n]" suites "${list}")
if(NOT suites)
  message(FATAL_ERROR "${PROGRAM} has no tests")
endif()
set(tests "")
foreach(suite ${suites})
  string(REGEX REPLACE "[\n. ]" "" suite "${suite}")
  string(APPEND tests "add_test([[${PREFIX}${suite}]] [[${PROGRAM}]] [[--gtest_filter=${suite}.*]])\n")
endforeach()
file(WRITE ${OUTPUT} "${tests}")
