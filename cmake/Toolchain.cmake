# Warnings are errors where the game is worked on: a newer compiler with new ones must not keep players from building it.
# The fast linker and the compiler cache are used when they are there.
add_compile_options(-Wall -Wextra "$<$<CONFIG:Debug>:-Werror>" -Wno-missing-field-initializers -Wno-unused-parameter -ffp-contract=off)

# GCC 12 sees overlaps and overflows in its own std::string once it optimises.
add_compile_options("$<$<CONFIG:Release>:-Wno-restrict;-Wno-stringop-overflow;-Wno-array-bounds>")

# Collecting garbage costs GCC up to a tenth of its time, and there is memory for all cores.
add_compile_options("$<$<AND:$<CONFIG:Debug>,$<CXX_COMPILER_ID:GNU>>:SHELL:--param ggc-min-heapsize=1000000>")

if(QUODDLE_SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-omit-frame-pointer -fno-sanitize-recover=undefined
                      -Wno-maybe-uninitialized) # which the sanitizers' code sets off for no reason
  add_link_options(-fsanitize=address,undefined)
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
    CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 # every checkout takes what any has compiled
    CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
  add_compile_options(-fpch-preprocess)
endif()
