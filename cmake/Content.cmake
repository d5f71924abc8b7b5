# The game reads one folder, <build>/content. It mirrors content/: pictures are baked from SVG to PNG,
# every other file is a link, so that an edited scene or text counts without a build.

find_program(RSVG_CONVERT rsvg-convert REQUIRED)
set(content_source ${CMAKE_SOURCE_DIR}/content)
set(content_build ${CMAKE_BINARY_DIR}/content)
set(bake_script ${CMAKE_SOURCE_DIR}/tools/bake_art.sh)

file(GLOB_RECURSE content_files CONFIGURE_DEPENDS RELATIVE ${content_source} ${content_source}/*)
list(FILTER content_files EXCLUDE REGEX "(~|\\.swp|\\.tmp)$")
set(pictures ${content_files})
list(FILTER pictures INCLUDE REGEX "\\.svg$")
set(linked_files ${content_files})
list(FILTER linked_files EXCLUDE REGEX "\\.svg$")

set(wanted ${linked_files} art-sizes.json)
set(baked_files "")
foreach(picture IN LISTS pictures)
  string(REGEX REPLACE "\\.svg$" ".png" baked ${picture})
  list(APPEND wanted ${baked})
  list(APPEND baked_files ${content_build}/${baked})
  string(REGEX REPLACE "(cards/.*)-small\\.svg$" "\\1.svg" shown ${picture}) # a small card shows a part of the large one
  add_custom_command(OUTPUT ${content_build}/${baked}
    COMMAND sh ${bake_script} bake ${content_source}/${picture} ${content_build}/${baked}
    DEPENDS ${content_source}/${picture} ${content_source}/${shown} ${bake_script}
    COMMENT "Baking ${picture}" VERBATIM)
endforeach()

# What was deleted or renamed in content/ must not live on in the build.
file(GLOB_RECURSE present RELATIVE ${content_build} ${content_build}/*)
if(present)
  list(REMOVE_ITEM present ${wanted})
endif()
foreach(stale IN LISTS present)
  file(REMOVE ${content_build}/${stale})
endforeach()

foreach(linked IN LISTS linked_files)
  if(NOT EXISTS ${content_build}/${linked})
    cmake_path(GET linked PARENT_PATH folder)
    file(MAKE_DIRECTORY ${content_build}/${folder})
    file(CREATE_LINK ${content_source}/${linked} ${content_build}/${linked} SYMBOLIC)
  endif()
endforeach()

# The size each picture was drawn at, which is its size in the game whatever it was baked at.
set(picture_list ${CMAKE_BINARY_DIR}/pictures.txt)
list(JOIN pictures "\n" picture_lines)
file(CONFIGURE OUTPUT ${picture_list} CONTENT "${picture_lines}\n" @ONLY)
list(TRANSFORM pictures PREPEND ${content_source}/ OUTPUT_VARIABLE picture_paths)
add_custom_command(OUTPUT ${content_build}/art-sizes.json
  COMMAND sh ${bake_script} sizes ${content_source} ${picture_list} ${content_build}/art-sizes.json
  DEPENDS ${picture_paths} ${picture_list} ${bake_script}
  COMMENT "Measuring pictures" VERBATIM)

add_custom_target(content ALL DEPENDS ${baked_files} ${content_build}/art-sizes.json)
