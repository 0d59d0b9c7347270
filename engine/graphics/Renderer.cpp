#include "graphics/Renderer.h"

#include <epoxy/gl.h>

#include <cstddef>
#include <stdexcept>

#include "base/Log.h"
#include "graphics/Window.h"

namespace ink {
namespace {

constexpr std::size_t kMostQuads = 4096;

constexpr const char* kVertexShader = R"(
attribute vec2 place;
attribute vec2 picture;
attribute vec4 color;
uniform vec2 screen;
varying vec2 uv;
varying vec4 tint;
void main() {
    gl_Position = vec4(place / screen * 2.0 - 1.0, 0.0, 1.0);
    uv = picture;
    tint = color;
}
)";

// Colours arrive multiplied by their alpha. A glowing quad has alpha 0 and so adds to what lies below it. Nearly all is
// drawn by the plain shader, which a software renderer runs several times as fast as one that can do everything.
constexpr const char* kFragmentShaders[] = {R"(
precision mediump float;
uniform sampler2D sheet;
varying vec2 uv;
varying vec4 tint;
void main() { gl_FragColor = texture2D(sheet, uv) * tint; }
)",
                                            R"(
precision mediump float;
uniform sampler2D sheet;
varying vec2 uv;
varying vec4 tint;
void main() {
    vec4 pixel = texture2D(sheet, uv);
    gl_FragColor = vec4(vec3(min(0.4 * (pixel.r + pixel.g + pixel.b), pixel.a)), pixel.a) * tint;
}
)",
                                            R"(
precision mediump float;
uniform sampler2D sheet;
varying vec2 uv;
void main() {
    if (texture2D(sheet, uv).a < 0.5) discard;
    gl_FragColor = vec4(0.0);
}
)"};

/// As the shader does it with the picture: a tint on a grey node must not colour it again.
Color greyed(Color color) {
    const auto shade = static_cast<std::uint8_t>(std::min(255, (color.r + color.g + color.b) * 2 / 5));
    return {shade, shade, shade, color.a};
}

unsigned compile(unsigned type, const char* source) {
    const unsigned shader = glCreateShader(type);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    int compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        char message[512] = "";
        glGetShaderInfoLog(shader, sizeof message, nullptr, message);
        throw std::runtime_error(join("shader: ", message));
    }
    return shader;
}

}  // namespace

Renderer::Renderer(const Window& window) : window_(window) {
    window_.makeCurrent();
    for (std::size_t i = 0; i < programs_.size(); ++i) {
        Program& program = programs_[i];
        program.id = glCreateProgram();
        for (const unsigned shader :
             {compile(GL_VERTEX_SHADER, kVertexShader), compile(GL_FRAGMENT_SHADER, kFragmentShaders[i])}) {
            glAttachShader(program.id, shader);
            glDeleteShader(shader);
        }
        const char* const attributes[] = {"place", "picture", "color"};
        for (unsigned place = 0; place < 3; ++place) glBindAttribLocation(program.id, place, attributes[place]);
        glLinkProgram(program.id);
        program.screen = glGetUniformLocation(program.id, "screen");
    }

    std::vector<std::uint16_t> indices;
    for (std::size_t quad = 0; quad < kMostQuads; ++quad) {
        for (const std::size_t corner : {0, 1, 2, 2, 1, 3})
            indices.push_back(static_cast<std::uint16_t>(quad * 4 + corner));
    }
    glGenBuffers(1, &vertexBuffer_);
    glGenBuffers(1, &indexBuffer_);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * 2), indices.data(), GL_STATIC_DRAW);
    vertices_.reserve(kMostQuads * 4);

    const std::vector<std::uint8_t> white(4 * 4 * 4, 255);
    white_ = std::make_unique<Texture>(window_, 4, 4, 1.0f, white.data());
}

Renderer::~Renderer() {
    window_.makeCurrent();
    glDeleteBuffers(1, &vertexBuffer_);
    glDeleteBuffers(1, &indexBuffer_);
    for (const Program& program : programs_) glDeleteProgram(program.id);
}

void Renderer::begin(Size screen) {
    window_.makeCurrent();
    screen_ = screen;
    pixels_ = window_.pixels();
    // A window of another shape has dark strips beside the picture.
    density_ = std::min(pixels_.width / screen.width, pixels_.height / screen.height);
    const Size used = screen * density_;
    corner_ = {std::round((pixels_.width - used.width) / 2), std::round((pixels_.height - used.height) / 2)};
    frameDrawCalls_ = 0;
    masks_ = 0;
    clips_.clear();
    glViewport(static_cast<int>(corner_.x), static_cast<int>(corner_.y), static_cast<int>(std::lround(used.width)),
               static_cast<int>(std::lround(used.height)));
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    for (const Program& program : programs_) {
        glUseProgram(program.id);
        glUniform2f(program.screen, screen.width, screen.height);
    }
    masking_ = false;
    shade_ = Shade::plain;
    glUseProgram(programs_[0].id);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
    const auto attribute = [](unsigned index, int count, unsigned type, bool normalized, std::size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, count, type, normalized, sizeof(Vertex), reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, false, offsetof(Vertex, x));
    attribute(1, 2, GL_FLOAT, false, offsetof(Vertex, u));
    attribute(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
}

void Renderer::end() {
    flush();
    drawCalls_ = frameDrawCalls_;
}

Image Renderer::capture() const {
    window_.makeCurrent();
    Image image{static_cast<int>(pixels_.width), static_cast<int>(pixels_.height), {}};
    const std::size_t row = 4u * static_cast<std::size_t>(image.width);
    std::vector<std::uint8_t> upsideDown(row * static_cast<std::size_t>(image.height));
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.data());
    for (int y = image.height - 1; y >= 0; --y) {
        const auto from = upsideDown.begin() + static_cast<std::ptrdiff_t>(row) * y;
        image.pixels.insert(image.pixels.end(), from, from + static_cast<std::ptrdiff_t>(row));
    }
    for (std::size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
    return image;
}

void Renderer::quad(const Texture& texture, const Rect& part, const std::array<Vec2, 4>& corners, const Paint& paint) {
    if (texture_ != &texture || vertices_.size() >= kMostQuads * 4) flush();
    texture_ = &texture;
    const Shade shade = masking_ ? Shade::mask : paint.grey ? Shade::grey : Shade::plain;
    if (shade != shade_) {
        flush();
        shade_ = shade;
        glUseProgram(programs_[static_cast<std::size_t>(shade)].id);
    }
    const Color c = paint.grey ? greyed(paint.color) : paint.color;
    const auto times = [&](std::uint8_t channel) { return static_cast<std::uint8_t>((channel * c.a + 127) / 255); };
    const std::array<std::uint8_t, 4> color{times(c.r), times(c.g), times(c.b), paint.glow ? std::uint8_t{0} : c.a};
    const float w = static_cast<float>(texture.width()), h = static_cast<float>(texture.height());
    const float left = part.x / w, right = part.right() / w, upper = part.y / h, lower = (part.y + part.height) / h;
    const Vec2 uvs[] = {{left, lower}, {right, lower}, {left, upper}, {right, upper}};
    for (std::size_t i = 0; i < 4; ++i) {
        const Vec2 place = paint.transform.apply(corners[i]);
        vertices_.push_back({place.x, place.y, uvs[i].x, uvs[i].y, color});
    }
}

void Renderer::draw(const Texture& texture, const Rect& part, const Rect& box, const Paint& paint) {
    const Transform& t = paint.transform;
    const float wide = std::hypot(t.a, t.b) * box.width / part.width,
                high = std::hypot(t.c, t.d) * box.height / part.height;
    if (std::max(wide, high) * density_ < 0.45f) texture.smooth();
    quad(texture, part, {Vec2{box.x, box.y}, {box.right(), box.y}, {box.x, box.top()}, {box.right(), box.top()}},
         paint);
}

void Renderer::fill(const Rect& box, const Paint& paint) {
    draw(*white_, {1, 1, 2, 2}, box, paint);
}

void Renderer::flush() {
    if (vertices_.empty()) return;
    glBindTexture(GL_TEXTURE_2D, texture_->id());
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices_.size() * sizeof(Vertex)), vertices_.data(),
                 GL_STREAM_DRAW);
    glDrawElements(GL_TRIANGLES, static_cast<int>(vertices_.size() / 4 * 6), GL_UNSIGNED_SHORT, nullptr);
    vertices_.clear();
    ++frameDrawCalls_;
}

void Renderer::pushClip(const Rect& box) {
    flush();
    Rect clip = box;
    if (!clips_.empty()) {
        const Rect& outer = clips_.back();
        const float x = std::max(box.x, outer.x), y = std::max(box.y, outer.y);
        clip = {x, y, std::max(0.0f, std::min(box.right(), outer.right()) - x),
                std::max(0.0f, std::min(box.top(), outer.top()) - y)};
    }
    clips_.push_back(clip);
    applyClip();
}

void Renderer::popClip() {
    flush();
    clips_.pop_back();
    applyClip();
}

void Renderer::applyClip() {
    if (clips_.empty()) return glDisable(GL_SCISSOR_TEST);
    const Rect& clip = clips_.back();
    const auto pixel = [&](float points) { return static_cast<int>(std::lround(points * density_)); };
    glEnable(GL_SCISSOR_TEST);
    glScissor(static_cast<int>(corner_.x) + pixel(clip.x), static_cast<int>(corner_.y) + pixel(clip.y),
              pixel(clip.right()) - pixel(clip.x), pixel(clip.top()) - pixel(clip.y));
}

void Renderer::beginMask() {
    flush();
    glEnable(GL_STENCIL_TEST);
    glColorMask(false, false, false, false);
    // A mask inside a mask counts only where the outer one shows.
    glStencilFunc(GL_EQUAL, masks_, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
    masking_ = true;
}

void Renderer::endMask() {
    flush();
    ++masks_;
    glColorMask(true, true, true, true);
    masking_ = false;
    applyMask();
}

void Renderer::popMask() {
    flush();
    // Brings what this mask raised back to the level below it.
    glColorMask(false, false, false, false);
    glStencilFunc(GL_EQUAL, masks_, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, GL_DECR);
    fill({0, 0, screen_.width, screen_.height}, {});
    flush();
    glColorMask(true, true, true, true);
    --masks_;
    applyMask();
}

void Renderer::applyMask() const {
    if (masks_ == 0) return glDisable(GL_STENCIL_TEST);
    glStencilFunc(GL_EQUAL, masks_, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
}

}  // namespace ink
