# What keeps the build fast: a folder is compiled as one unit, on precompiled headers, through a cache.

set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_DEPEND=1 CCACHE_INODECACHE=1
    CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ccache)
add_compile_options("SHELL:-Xclang -fno-pch-timestamp")

# Every .cpp of these folders, and of those below them, belongs to the target: a new file needs no line anywhere.
function(add_sources target)
  list(TRANSFORM ARGN APPEND /*.cpp OUTPUT_VARIABLE patterns)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${patterns})
  add_units(${target} ${sources})
endfunction()

# A folder of very many files, as that of the tours, becomes several units: no core has to wait for the last one.
function(add_units target)
  set(most_files 30)
  set(units)
  foreach(source ${ARGN})
    cmake_path(GET source PARENT_PATH folder)
    string(REPLACE / - unit ${folder})
    list(APPEND files_of_${unit} ${source})
    list(LENGTH files_of_${unit} count)
    math(EXPR number "(${count} - 1) / ${most_files} + 1")
    if(number GREATER 1)
      string(APPEND unit -${number})
    endif()
    list(APPEND units ${unit})
    string(APPEND text_of_${unit} "#include \"${source}\"\n#undef CONTENT_PACK\n")  # a pack is chosen for one file
  endforeach()
  list(REMOVE_DUPLICATES units)
  foreach(unit ${units})
    file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/units/${unit}.cpp CONTENT "${text_of_${unit}}")
    target_sources(${target} PRIVATE ${CMAKE_BINARY_DIR}/units/${unit}.cpp)
  endforeach()
endfunction()

# A library that gives its users precompiled headers and their optimisation. Unoptimised, the inline functions and
# templates of those headers are compiled here once, instead of in every unit.
function(add_precompiled name optimisation)
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/units/${name}.cpp CONTENT "")
  add_library(${name} STATIC ${CMAKE_BINARY_DIR}/units/${name}.cpp)
  target_compile_options(${name} PUBLIC ${optimisation})
  target_link_libraries(${name} PUBLIC libraries)
  target_precompile_headers(${name} PRIVATE ${ARGN})
  if(optimisation STREQUAL -O0)
    set(header ${CMAKE_BINARY_DIR}/CMakeFiles/${name}.dir/cmake_pch.hxx.pch)
    target_compile_options(${name} PRIVATE -fpch-codegen)
    get_directory_property(options COMPILE_OPTIONS)
    list(FILTER options INCLUDE REGEX "^-[fg]")
    add_custom_command(OUTPUT ${name}.o DEPENDS ${header} COMMAND ${CMAKE_CXX_COMPILER} ${options} -ffunction-sections -c ${header} -o ${name}.o)
    add_custom_target(${name}_code DEPENDS ${name}.o)
    target_link_libraries(${name} INTERFACE ${CMAKE_BINARY_DIR}/${name}.o)
  endif()
endfunction()

function(use_precompiled target name)
  target_link_libraries(${target} PRIVATE ${name})
  target_precompile_headers(${target} REUSE_FROM ${name})
endfunction()
