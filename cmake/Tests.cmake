find_package(GTest REQUIRED)
enable_testing()
include(GoogleTest)

add_executable(tests)
add_sources(tests tests)
target_include_directories(tests PRIVATE ${CMAKE_SOURCE_DIR}/tests)
target_link_libraries(tests PRIVATE game services engine GTest::gtest_main)
target_precompile_headers(tests PRIVATE <engine/Precompiled.h> <gtest/gtest.h>)
# These alone know where they are built: with such a definition a file shares neither header nor cache.
set_source_files_properties(${CMAKE_SOURCE_DIR}/tests/client/ProgramTest.cpp
                            ${CMAKE_SOURCE_DIR}/tests/serve/ServeTest.cpp
                            ${CMAKE_SOURCE_DIR}/tests/architecture/ArchitectureTest.cpp PROPERTIES
                            COMPILE_DEFINITIONS "SOURCE_DIR=\"${CMAKE_SOURCE_DIR}\";PROGRAM=\"$<TARGET_FILE:tessergrad>\";SERVE=\"$<TARGET_FILE:serve>\""
                            SKIP_PRECOMPILE_HEADERS ON)
add_dependencies(tests tessergrad serve)
gtest_discover_tests(tests DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60 PROPERTIES TIMEOUT 120)

add_executable(benchmarks)
add_sources(benchmarks benchmarks)
target_include_directories(benchmarks PRIVATE ${CMAKE_SOURCE_DIR})
target_link_libraries(benchmarks PRIVATE game services engine)
target_precompile_headers(benchmarks REUSE_FROM engine)
add_dependencies(benchmarks content serve)
