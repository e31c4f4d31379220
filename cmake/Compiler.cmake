set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)

set(CMAKE_CXX_FLAGS_DEVELOPMENT "-O1 -g1")
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -g1 -DNDEBUG")

# A match must repeat bit for bit on every build, so no operation may be fused or reordered.
add_compile_options(-ffp-contract=off -Wall -Wextra -Wno-missing-field-initializers)

# Some libraries ask for it on some systems. All sources take it, so that all can use the same compiled headers.
add_compile_options(-pthread)

# Equal sources in different folders share the compiler's cache.
add_compile_options(-ffile-prefix-map=${CMAKE_SOURCE_DIR}=.)
find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
      CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
      ${CCACHE})
  add_compile_options(-fpch-preprocess)
endif()

# Each job of the compiler takes up to a gigabyte of memory: where it is short, fewer of them run at once.
cmake_host_system_information(RESULT memory QUERY TOTAL_PHYSICAL_MEMORY)  # in MB
math(EXPR jobs "(${memory} - 2000) / 1000 + 1")
set_property(GLOBAL PROPERTY JOB_POOLS compiler=${jobs})
set(CMAKE_JOB_POOL_COMPILE compiler)

find_program(MOLD mold)
if(MOLD)
  # Programs with a small thread-local variable may not start otherwise: this linker protects a page too many.
  add_link_options(-fuse-ld=mold -Wl,-z,norelro)
endif()

# Libraries name the compiled files instead of copying them, which saves half a gigabyte a build.
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qcT <TARGET> <LINK_FLAGS> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_FINISH "")

set(SANITIZE "" CACHE STRING "Sanitizers to build with, as the compiler names them")
if(SANITIZE)
  add_compile_options(-fsanitize=${SANITIZE} -fno-sanitize-recover=all -fno-omit-frame-pointer)
  add_link_options(-fsanitize=${SANITIZE})
endif()
