# Registers each suite of a test program as one test, so that its cases share one start of the
# program. A suite with many cases becomes several tests. Usage:
#   cmake -D PROGRAM=... -D PREFIX=kit. -D OUTPUT=... -P AddSuites.cmake
set(most_cases 6)
execute_process(COMMAND ${PROGRAM} --gtest_list_tests OUTPUT_VARIABLE list ERROR_QUIET
  TIMEOUT 60 COMMAND_ERROR_IS_FATAL ANY)
# Turns the list into one line per suite, with a "+" for each case: "Suite.+++".
string(REGEX REPLACE "\n  [^\n]*" "+" list "${list}")
string(REGEX MATCHALL "[A-Za-z0-9_/]+\\.[^\n+]*\\++" suites "${list}")
if(NOT suites)
  message(FATAL_ERROR "${PROGRAM} has no tests")
endif()
set(tests "")
foreach(suite ${suites})
  string(REGEX REPLACE "\\..*" "" name "${suite}")
  string(REGEX REPLACE "[^+]" "" cases "${suite}")
  string(LENGTH "${cases}" count)
  math(EXPR parts "(${count} + ${most_cases} - 1) / ${most_cases}")
  foreach(part RANGE 1 ${parts})
    set(test "${PREFIX}${name}")
    if(parts GREATER 1)
      string(APPEND test ".${part}")
    endif()
    math(EXPR index "${part} - 1")
    string(APPEND tests "add_test([[${test}]] [[${PROGRAM}]] [[--gtest_filter=${name}.*]])\n"
      "set_tests_properties([[${test}]] PROPERTIES ENVIRONMENT "
      "\"GTEST_TOTAL_SHARDS=${parts};GTEST_SHARD_INDEX=${index}\")\n")
  endforeach()
endforeach()
file(WRITE ${OUTPUT} "${tests}")
