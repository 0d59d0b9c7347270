/*
 * Owns one RGBA texture for as long as the object lives: the constructor reserves its storage and
 * update() overwrites parts of it, each making the window's context current first, because GL
 * calls reach whichever context is current.
 */
#include "graphics/Page.h"

#include <epoxy/gl.h>

#include "graphics/Window.h"

namespace ink {

Page::Page(const Window& window, int pixelsWide, int pixelsHigh)
    : width(pixelsWide), height(pixelsHigh), window_(window) {
    window_.makeCurrent();
    glGenTextures(1, &id_);
    glBindTexture(GL_TEXTURE_2D, id_);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    // Null reserves the storage without filling it, so texels are undefined until update() writes
    // them.
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
}

Page::~Page() {
    window_.makeCurrent();
    glDeleteTextures(1, &id_);
}

void Page::update(int x, int y, int partWidth, int partHeight, const std::uint8_t* pixels) const {
    window_.makeCurrent();
    glBindTexture(GL_TEXTURE_2D, id_);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, partWidth, partHeight, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

}  // namespace ink
