find_package(GTest REQUIRED)
enable_testing()
include(GoogleTest)

add_executable(tests)
add_sources(tests tests)
target_include_directories(tests PRIVATE ${CMAKE_SOURCE_DIR}/tests)
target_compile_definitions(tests PRIVATE SOURCE_DIR="${CMAKE_SOURCE_DIR}" PROGRAM="$<TARGET_FILE:tessergrad>"
                           SERVICE_PROGRAM="$<TARGET_FILE:serve>")
add_dependencies(tests tessergrad serve)
target_link_libraries(tests PRIVATE game services engine GTest::gtest_main GTest::gmock)
gtest_discover_tests(tests DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60 PROPERTIES TIMEOUT 120)

add_executable(benchmarks EXCLUDE_FROM_ALL)
add_sources(benchmarks benchmarks)
target_include_directories(benchmarks PRIVATE ${CMAKE_SOURCE_DIR})
target_link_libraries(benchmarks PRIVATE game services engine)
target_precompile_headers(benchmarks REUSE_FROM engine)
