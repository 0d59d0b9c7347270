# All folders' headers lie on one search path, so the compiler finds also those of a floor above. The build compares what
# each library includes with what it links, which is written down for it here.
function(check_floors)
    file(GLOB_RECURSE lists RELATIVE ${CMAKE_SOURCE_DIR} engine/CMakeLists.txt src/CMakeLists.txt server/CMakeLists.txt)
    foreach(list ${lists})
        cmake_path(GET list PARENT_PATH folder)
        get_property(targets DIRECTORY ${folder} PROPERTY BUILDSYSTEM_TARGETS)
        foreach(target ${targets})
            get_target_property(type ${target} TYPE)
            if(type STREQUAL STATIC_LIBRARY)
                list(APPEND libraries ${target})
                string(APPEND links "set(\"library_${folder}\" ${target})\n")
            endif()
        endforeach()
    endforeach()
    foreach(library ${libraries})
        # Its own links, and what these pass on; they pass on all but $<LINK_ONLY:…>.
        get_target_property(next ${library} LINK_LIBRARIES)
        set(allowed ${library})
        while(next)
            list(POP_FRONT next link)
            if(link IN_LIST libraries AND NOT link IN_LIST allowed)
                list(APPEND allowed ${link})
                get_target_property(passed ${link} INTERFACE_LINK_LIBRARIES)
                list(APPEND next ${passed})
            endif()
        endwhile()
        string(APPEND links "set(allowed_${library} ${allowed})\n")
    endforeach()

    # Ninja looks for newer files: one that was moved here shows in this list of them all.
    file(GLOB_RECURSE sources RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS
        engine/*.h engine/*.cpp src/*.h src/*.cpp server/*.h server/*.cpp)
    set(written ${CMAKE_BINARY_DIR}/floors.cmake)
    file(CONFIGURE OUTPUT ${written} CONTENT "${links}set(files ${sources})\n" @ONLY)
    set(rule ${CMAKE_SOURCE_DIR}/tools/CheckFloors.cmake)
    add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/floors.checked
        COMMAND ${CMAKE_COMMAND} -DLINKS=${written} -P ${rule}
        COMMAND ${CMAKE_COMMAND} -E touch floors.checked
        DEPENDS ${rule} ${written} ${sources}
        WORKING_DIRECTORY ${CMAKE_BINARY_DIR}
        COMMENT "Looking for includes of a floor above"
        VERBATIM)
    add_custom_target(floors ALL DEPENDS ${CMAKE_BINARY_DIR}/floors.checked)
endfunction()
