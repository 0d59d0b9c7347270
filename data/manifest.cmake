# Adds the digest and size of every file of the game to what VERSION says of it, so that an update fetches only what
# differs. FOLDERS are searched like the game does it: the first that holds a name counts. The result goes to MANIFEST.
cmake_minimum_required(VERSION 3.25)

set(names)
set(lines)
foreach(folder ${FOLDERS})
    file(GLOB files RELATIVE ${folder} ${folder}/*.json)
    list(REMOVE_ITEM files version.json)
    foreach(part fonts heroes music tables text text_tw ui)
        file(GLOB_RECURSE more RELATIVE ${folder} ${folder}/${part}/*.*)
        list(APPEND files ${more})
    endforeach()
    # The painter's own notes, and what was packed from a picture that is listed itself.
    list(FILTER files EXCLUDE REGEX "(^|/)\\.|\\.pic$")
    foreach(file ${files})
        if(NOT file IN_LIST names)
            list(APPEND names ${file})
            file(MD5 ${folder}/${file} digest)
            file(SIZE ${folder}/${file} size)
            string(APPEND lines ",\"${file}\":[\"${digest}\",${size}]")
        endif()
    endforeach()
endforeach()
string(SUBSTRING "${lines}" 1 -1 lines)

file(READ ${VERSION} manifest)
string(JSON manifest SET "${manifest}" asserts "{${lines}}")
file(WRITE ${MANIFEST} "${manifest}\n")
