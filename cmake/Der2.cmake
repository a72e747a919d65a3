# The compiler flags of all our targets, and functions that add libraries and test programs.

# The folder of the packed pictures, sounds, fonts and texts. They are made once, for all presets.
set(DER2_RESOURCES ${CMAKE_SOURCE_DIR}/build/resources)
# Only the few sources that need this path get it, so that the compiler cache can share all others
# between checkouts.
set(DER2_RESOURCES_DEFINITION "DER2_RESOURCES=\"${DER2_RESOURCES}\"")

add_library(der2_flags INTERFACE)
target_include_directories(der2_flags INTERFACE ${CMAKE_SOURCE_DIR})
target_compile_options(der2_flags INTERFACE -Wall -Wextra -Wpedantic -Wnon-virtual-dtor
  -Winconsistent-missing-override -Wimplicit-fallthrough -Werror -fsized-deallocation)
target_compile_definitions(der2_flags INTERFACE QT_NO_KEYWORDS QT_NO_FOREACH)
target_link_options(der2_flags INTERFACE -fuse-ld=mold)
if(DER2_SANITIZE)
  target_compile_options(der2_flags INTERFACE -O1 -g1 -fno-omit-frame-pointer
    -fsanitize=address,undefined -fno-sanitize-recover=undefined)
  target_link_options(der2_flags INTERFACE -fsanitize=address,undefined)
endif()

# Adds one static library for a top folder, with every source below it. New files need no edit here.
function(der2_library name)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp *.h)
  if(NOT sources MATCHES "\\.cpp")
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE der2_flags ${ARGN})
    return()
  endif()
  add_library(${name} STATIC ${sources})
  set_target_properties(${name} PROPERTIES LINKER_LANGUAGE CXX)
  target_link_libraries(${name} PUBLIC der2_flags ${ARGN})
  target_precompile_headers(${name} PRIVATE <cmake/Precompiled.h>)
endfunction()

# Adds the test program of a top folder as one test. With SUITES, for long programs, each suite is a
# test, or several if it has many cases, to keep all processors busy.
function(der2_tests folder)
  cmake_parse_arguments(PARSE_ARGV 1 of "SUITES" "" "")
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp ${folder}/*.h)
  if(NOT sources)
    return()
  endif()
  add_executable(test_${folder} ${sources} ${CMAKE_CURRENT_SOURCE_DIR}/Main.cpp)
  target_link_libraries(test_${folder} PRIVATE der2_flags ${of_UNPARSED_ARGUMENTS} Qt6::Gui
    GTest::gmock GTest::gtest)
  target_precompile_headers(test_${folder} PRIVATE <cmake/Precompiled.h>
    <gtest/gtest.h> <tests/Printing.h>)
  if(NOT of_SUITES)
    add_test(NAME ${folder} COMMAND test_${folder})
    return()
  endif()
  set(suites ${CMAKE_CURRENT_BINARY_DIR}/${folder}_suites.cmake)
  if(NOT EXISTS ${suites})
    file(WRITE ${suites} "add_test(${folder}.notBuilt test_${folder}-is-not-built)\n")
  endif()
  add_custom_command(TARGET test_${folder} POST_BUILD BYPRODUCTS ${suites}
    COMMAND ${CMAKE_COMMAND} -D PROGRAM=$<TARGET_FILE:test_${folder}> -D PREFIX=${folder}.
      -D OUTPUT=${suites} -P ${CMAKE_SOURCE_DIR}/cmake/AddSuites.cmake VERBATIM)
  set_property(DIRECTORY APPEND PROPERTY TEST_INCLUDE_FILES ${suites})
endfunction()
