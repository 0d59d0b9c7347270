/*
 * Gathers textured quads in vertices_ and sends them to OpenGL in batches. quad() transforms and
 * tints corners on the CPU; when page, greyness or clip differ from state_, or the batch is full,
 * flush() draws what was gathered with a program chosen by the number of masks and greyness. Masks
 * are no part of state_, so pushing and popping them flushes. begin() sets up the buffers and
 * blending that flush() relies on, and end() draws the last batch and fills the bars beside the
 * screen. Positions are points counted from the lower left until the vertex shader maps them.
 */
#include "graphics/Renderer.h"

#include <epoxy/gl.h>

#include <cstddef>
#include <stdexcept>
#include <utility>

#include "base/Log.h"
#include "graphics/Pages.h"
#include "graphics/Window.h"

namespace ink {
namespace {

// Indices have 16 bits: 4096 quads of four corners reach 16383, which fits.
constexpr std::size_t kMostQuads = 4096;
// The middle of the 4 by 4 white picture, one pixel from its edges, so that smoothing meets only
// white.
constexpr Rect kWhitePart{1, 1, 2, 2};

constexpr const char* kVertexShader = R"(
attribute vec2 place;
attribute vec2 picture;
attribute vec4 color;
uniform vec2 screen;
varying vec2 uv;
varying vec4 tint;
#if MASKS
uniform mat3 toPage[MASKS];
varying vec2 inMask[MASKS];
#endif
void main() {
    gl_Position = vec4(place / screen * 2.0 - 1.0, 0.0, 1.0);
    uv = picture;
    tint = color;
#if MASKS
    for (int i = 0; i < MASKS; ++i) inMask[i] = (toPage[i] * vec3(place, 1.0)).xy;
#endif
}
)";

// Colours arrive multiplied by their alpha. A glowing quad has alpha 0 and so adds to what lies below it. Nearly all is
// drawn without masks and grey, which a software renderer does several times as fast as everything at once.
constexpr const char* kFragmentShader = R"(
uniform sampler2D sheet;
varying vec2 uv;
varying vec4 tint;
#if MASKS
uniform sampler2D masks[MASKS];
uniform vec4 part[MASKS];
varying vec2 inMask[MASKS];
#endif
void main() {
    vec4 pixel = texture2D(sheet, uv);
#if GREY
    pixel.rgb = vec3(min(0.4 * (pixel.r + pixel.g + pixel.b), pixel.a));
#endif
#if MASKS
    for (int i = 0; i < MASKS; ++i) {
        vec2 inside = step(part[i].xy, inMask[i]) * step(inMask[i], part[i].zw);
        pixel *= inside.x * inside.y * texture2D(masks[i], inMask[i]).a;
    }
#endif
    gl_FragColor = pixel * tint;
}
)";

/// A part of a picture where its page's sides count as 1.
Rect onPage(const Texture& texture, const Rect& part) {
    // A corner at pixel 256 of a page 1024 wide becomes 0.25, and a width of 128 becomes 0.125.
    const auto width = static_cast<float>(texture.page().width), height = static_cast<float>(texture.page().height);
    const Vec2 corner = texture.place() + Vec2{part.x, part.y};
    return {corner.x / width, corner.y / height, part.width / width, part.height / height};
}

Rect boxAround(const std::array<Vec2, 4>& corners) {
    const auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
    const auto [bottom, top] = std::ranges::minmax(corners, {}, &Vec2::y);
    return {left.x, bottom.y, right.x - left.x, top.y - bottom.y};
}

/// As the shader does it with the picture: a tint on a grey node must not colour it again.
Color greyed(Color color) {
    // 2 / 5 is the shader's 0.4. Pure red gives 102; white would give 306 and is capped at 255.
    const auto shade = static_cast<std::uint8_t>(std::min(255, (color.r + color.g + color.b) * 2 / 5));
    return {shade, shade, shade, color.a};
}

unsigned compile(unsigned type, const std::string& settings, const char* source) {
    // Half precision can't name every pixel of a page.
    constexpr const char* kPrecise = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
)";
    // The settings come first, since the #if lines of the source need MASKS and GREY defined.
    const char* const parts[] = {settings.c_str(), kPrecise, source};
    const unsigned shader = glCreateShader(type);
    glShaderSource(shader, 3, parts, nullptr);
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

Renderer::Renderer(const Window& window, Pages& pages) : window_(window) {
    window_.makeCurrent();
    std::vector<std::uint16_t> indices;
    for (std::size_t quad = 0; quad < kMostQuads; ++quad) {
        // Both triangles share corners 1 and 2, in the corner order of quad(). The second quad
        // gets 4, 5, 6, 6, 5, 7.
        for (const std::size_t corner : {0, 1, 2, 2, 1, 3})
            indices.push_back(static_cast<std::uint16_t>(quad * 4 + corner));
    }
    glGenBuffers(1, &vertexBuffer_);
    glGenBuffers(1, &indexBuffer_);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * 2), indices.data(), GL_STATIC_DRAW);
    vertices_.reserve(kMostQuads * 4);

    const std::vector<std::uint8_t> white(4 * 4 * 4, 255);
    // White goes through Pages like any small picture, so a fill can join the batch of pictures on
    // the same page.
    white_ = std::make_shared<Texture>(pages.place(4, 4, white.data()), 4, 4, 1.0f);
}

Renderer::~Renderer() {
    window_.makeCurrent();
    glDeleteBuffers(1, &vertexBuffer_);
    glDeleteBuffers(1, &indexBuffer_);
    for (const auto& shades : programs_) {
        // Programs that were never needed still have id 0, which glDeleteProgram ignores.
        for (const Program& program : shades) glDeleteProgram(program.id);
    }
}

void Renderer::aim(Size screen) {
    screen_ = screen;
    pixels_ = window_.pixels();
    // The smaller ratio lets the whole screen fit. 1000 by 500 points in 1920 by 1080 pixels give
    // min(1.92, 2.16) = 1.92, so 1920 by 960 pixels are used and corner_ is (0, 60).
    density_ = std::min(pixels_.width / screen.width, pixels_.height / screen.height);
    const Size used = screen * density_;
    corner_ = {std::round((pixels_.width - used.width) / 2), std::round((pixels_.height - used.height) / 2)};
    masks_.clear();
    // The first clip is the whole screen, which applyClip() takes to mean no scissor. state_.clip
    // has to follow, or the next quad could adopt a clip of the former screen.
    clips_ = {{0, 0, screen.width, screen.height}};
    state_.clip = clips_.front();
}

// While rehearsalEnds_ is set, quad() returns at once, and shows() answers false when the time is
// up, so that nodes which ask it skip the rest. aim() drops all clips and masks, so this belongs
// between frames.
bool Renderer::rehearse(Size screen, Seconds most, const std::function<void()>& draw) {
    aim(screen);
    rehearsalEnds_ = Time::now() + std::chrono::duration_cast<Time::duration>(most);
    draw();
    return std::exchange(rehearsalEnds_, std::nullopt) > Time::now();
}

bool Renderer::shows(const Rect& box, const Paint& paint) const {
    if (rehearsalEnds_ && Time::now() > rehearsalEnds_) return false;
    // Each clip was cut to the one around it when pushed, so testing the innermost covers them
    // all.
    return clips_.back().overlaps(paint.transform.box(box));
}

void Renderer::begin(Size screen) {
    window_.makeCurrent();
    aim(screen);
    frameDrawCalls_ = 0;
    const Size used = screen * density_;
    glViewport(static_cast<int>(corner_.x), static_cast<int>(corner_.y), static_cast<int>(std::lround(used.width)),
               static_cast<int>(std::lround(used.height)));
    // glClear obeys the scissor, which the last flush may have left on. It ignores the viewport,
    // so the bars turn black too.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
    const auto attribute = [](unsigned index, int count, unsigned type, bool normalized, std::size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, count, type, normalized, sizeof(Vertex), reinterpret_cast<const void*>(offset));
    };
    // These indices must match the order in which program() binds the attribute names. Colour
    // bytes are normalized, so 255 arrives as 1.
    attribute(0, 2, GL_FLOAT, false, offsetof(Vertex, x));
    attribute(1, 2, GL_FLOAT, false, offsetof(Vertex, u));
    attribute(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
}

void Renderer::end() {
    flush();
    // Taken before the bars are drawn, so drawCalls() doesn't count them.
    drawCalls_ = frameDrawCalls_;
    const Size screen = screen_, used = screen * density_, window = pixels_;
    const Vec2 room = window.vec() - used.vec(), corner = corner_;
    // Less than a pixel of room in both directions leaves no bar to fill.
    if (room.x < 1 && room.y < 1) return;

    // Beside a screen of another shape than the window's its own picture goes on, enlarged and dimmed.
    const auto pixel = [](float length) { return static_cast<int>(std::lround(length)); };
    const int width = pixel(used.width), height = pixel(used.height);
    const auto page = std::make_shared<Page>(window_, width, height);
    // The Page constructor has just left its texture bound, so the copy lands in that one.
    glCopyTexImage2D(GL_TEXTURE_2D, 0, GL_RGB, pixel(corner.x), pixel(corner.y), width, height, 0);
    const Texture seen(Spot{page, {}}, width, height, 1);
    glViewport(0, 0, pixel(window.width), pixel(window.height));
    // From here a point is a pixel: density_ becomes 1 and corner_ zero, as the strips below
    // expect.
    aim(window);
    const Vec2 middle = window.vec() * 0.5f;
    // The larger ratio makes the copy cover the window. With 1920 by 960 used of 1920 by 1080 the
    // factor is 1.125, so half is 1080 by 540.
    const Vec2 half = used.vec() * (0.5f * std::max(window.width / used.width, window.height / used.height));
    const bool sideways = room.x > room.y;
    // The second strip gets the whole room as its size, more than is left there; pushClip() cuts
    // it at the window's edge.
    for (const Rect& strip : {sideways ? Rect{0, 0, corner.x, window.height} : Rect{0, 0, window.width, corner.y},
                              sideways ? Rect{corner.x + used.width, 0, room.x, window.height}
                                       : Rect{0, corner.y + used.height, window.width, room.y}}) {
        pushClip(strip);
        // The copy counts upwards, pictures count downwards.
        quad(seen, {0, 0, used.width, used.height},
             {Vec2{middle.x - half.x, middle.y + half.y}, middle + half, middle - half,
              Vec2{middle.x + half.x, middle.y - half.y}},
             {{}, {80, 80, 80}});
        popClip();
    }
    // Has to happen while the window's size is still in screen_ and seen still holds its page.
    flush();
    // Touches come in its points.
    aim(screen);
}

Image Renderer::capture() const {
    window_.makeCurrent();
    Image image{static_cast<int>(pixels_.width), static_cast<int>(pixels_.height), {}};
    const std::size_t row = 4u * static_cast<std::size_t>(image.width);
    std::vector<std::uint8_t> upsideDown(row * static_cast<std::size_t>(image.height));
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.data());
    // GL delivers the lowest row first, while an Image begins with the top one.
    for (int y = image.height - 1; y >= 0; --y) {
        const auto from = upsideDown.begin() + static_cast<std::ptrdiff_t>(row) * y;
        image.pixels.insert(image.pixels.end(), from, from + static_cast<std::ptrdiff_t>(row));
    }
    // Makes the picture opaque, whatever alpha the framebuffer delivers.
    for (std::size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
    return image;
}

void Renderer::quad(const Texture& texture, const Rect& part, const std::array<Vec2, 4>& corners, const Paint& paint) {
    if (rehearsalEnds_) return;
    std::array<Vec2, 4> places;
    std::ranges::transform(corners, places.begin(), [&](Vec2 corner) { return paint.transform.apply(corner); });
    const Rect box = boxAround(places);
    const Rect& clip = clips_.back();
    if (!clip.overlaps(box)) return;

    const Page& page = texture.page();
    // The state starts with the quad's own clip. If the box fits into it entirely, the batch's
    // clip is taken over where that holds the box too, which saves a flush; otherwise the whole
    // screen is.
    State state{page.id(), paint.grey, clip};
    // What lies wholly inside its clip needs none, and so may be drawn along with what did or didn't.
    if (clip.contains(box)) state.clip = state_.clip.contains(box) ? state_.clip : clips_.front();
    // flush() draws with state_, so waiting quads must go out before it is replaced. The index
    // buffer covers no more than kMostQuads.
    if (state != state_ || vertices_.size() >= kMostQuads * 4) flush();
    state_ = state;

    const Color c = paint.grey ? greyed(paint.color) : paint.color;
    // Adding 127 rounds to the nearest: 101 at alpha 128 is 50.7 and becomes 51.
    const auto times = [&](std::uint8_t channel) { return static_cast<std::uint8_t>((channel * c.a + 127) / 255); };
    const std::array<std::uint8_t, 4> color{times(c.r), times(c.g), times(c.b), paint.glow ? std::uint8_t{0} : c.a};
    const Rect uv = onPage(texture, part);
    // Pictures count downwards and the screen upwards, so the two bottom corners take the larger
    // v.
    const Vec2 uvs[] = {{uv.x, uv.top()}, {uv.right(), uv.top()}, {uv.x, uv.y}, {uv.right(), uv.y}};
    for (std::size_t i = 0; i < 4; ++i) vertices_.push_back({places[i].x, places[i].y, uvs[i].x, uvs[i].y, color});
}

void Renderer::draw(const Texture& texture, const Rect& part, const Rect& box, const Paint& paint) {
    const Transform& t = paint.transform;
    // hypot gives the length of a transformed unit along each axis, which also holds under
    // rotation. The results are points per texture pixel.
    const float wide = std::hypot(t.a, t.b) * box.width / part.width,
                high = std::hypot(t.c, t.d) * box.height / part.height;
    constexpr float kSmall = 0.45f;
    float seen = std::max(wide, high) * density_;
    const Texture* shown = &texture;
    // Smoothing blends only four neighbouring pixels, so strong shrinking would skip some. Each
    // half doubles the scale: 0.2 becomes 0.4, still below 0.45, then 0.8, which picks the quarter
    // size if there is one.
    for (; seen < kSmall && shown->half(); seen *= 2) shown = shown->half();
    // Measured from the real sizes instead of assuming exact halves, so the part stays in
    // proportion.
    const float x = static_cast<float>(shown->width()) / static_cast<float>(texture.width()),
                y = static_cast<float>(shown->height()) / static_cast<float>(texture.height());
    quad(*shown, {part.x * x, part.y * y, part.width * x, part.height * y},
         {Vec2{box.x, box.y}, {box.right(), box.y}, {box.x, box.top()}, {box.right(), box.top()}}, paint);
}

void Renderer::fill(const Rect& box, const Paint& paint) {
    // White times the tint is the tint, so a fill is drawn like any picture.
    draw(*white_, kWhitePart, box, paint);
}

const Renderer::Program& Renderer::program() {
    const std::size_t masks = std::min(masks_.size(), kMostMasks);
    Program& program = programs_[masks][state_.grey];
    if (program.id) return program;
    const std::string settings = join("#define MASKS ", masks, "\n#define GREY ", int{state_.grey}, "\n");
    program.id = glCreateProgram();
    for (const unsigned shader :
         {compile(GL_VERTEX_SHADER, settings, kVertexShader), compile(GL_FRAGMENT_SHADER, settings, kFragmentShader)}) {
        glAttachShader(program.id, shader);
        // An attached shader is only marked here; GL keeps it until the program goes.
        glDeleteShader(shader);
    }
    const char* const attributes[] = {"place", "picture", "color"};
    // Bound places take effect at linking, so this must come before it.
    for (unsigned place = 0; place < 3; ++place) glBindAttribLocation(program.id, place, attributes[place]);
    glLinkProgram(program.id);
    const auto uniform = [&](const char* name) { return glGetUniformLocation(program.id, name); };
    program.screen = uniform("screen");
    // Without masks the name doesn't exist and the location is -1, but then flush() never uses it.
    program.toPage = uniform("toPage");
    program.part = uniform("part");
    // glUniform1i writes to the program in use. Mask i reads from unit i + 1, while sheet keeps
    // its initial unit 0.
    glUseProgram(program.id);
    for (int i = 0; i < static_cast<int>(masks); ++i) glUniform1i(uniform(join("masks[", i, "]").c_str()), i + 1);
    return program;
}

void Renderer::flush() {
    if (vertices_.empty()) return;
    const Program& program = this->program();
    glUseProgram(program.id);
    glUniform2f(program.screen, screen_.width, screen_.height);
    // Of too many masks the innermost count.
    const std::size_t masks = std::min(masks_.size(), kMostMasks);
    // With five masks pushed, this takes entries 2 to 4. The outer ones still limit drawing to
    // their boxes through the clips that pushMask() added.
    for (std::size_t i = 0; i < masks; ++i) {
        const auto& [page, t, part] = masks_[masks_.size() - masks + i];
        // Column by column, as GL reads it untransposed: x becomes a * x + c * y + tx.
        const float matrix[] = {t.a, t.b, 0, t.c, t.d, 0, t.tx, t.ty, 1};
        glUniformMatrix3fv(program.toPage + static_cast<int>(i), 1, false, matrix);
        glUniform4f(program.part + static_cast<int>(i), part.x, part.y, part.right(), part.top());
        glActiveTexture(GL_TEXTURE1 + static_cast<unsigned>(i));
        glBindTexture(GL_TEXTURE_2D, page);
    }
    // Unit 0 must be active again afterwards too, since Page binds its texture to whichever unit
    // is active.
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, state_.page);
    applyClip();
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices_.size() * sizeof(Vertex)), vertices_.data(),
                 GL_STREAM_DRAW);
    // Six indices for every four vertices; null means the start of the bound index buffer.
    glDrawElements(GL_TRIANGLES, static_cast<int>(vertices_.size() / 4 * 6), GL_UNSIGNED_SHORT, nullptr);
    vertices_.clear();
    ++frameDrawCalls_;
}

void Renderer::applyClip() const {
    const Rect& clip = state_.clip;
    if (clip == clips_.front()) return glDisable(GL_SCISSOR_TEST);
    const auto pixel = [&](float points) { return static_cast<int>(std::lround(points * density_)); };
    glEnable(GL_SCISSOR_TEST);
    // Sizes are differences of rounded edges, so clips that touch in points also touch in pixels.
    // At density 1.5, points 1 to 2 become pixels 2 to 3, one wide, where rounding 1.5 itself
    // would give two.
    glScissor(static_cast<int>(corner_.x) + pixel(clip.x), static_cast<int>(corner_.y) + pixel(clip.y),
              pixel(clip.right()) - pixel(clip.x), pixel(clip.top()) - pixel(clip.y));
}

void Renderer::pushClip(const Rect& box) {
    const Rect& outer = clips_.back();
    const float x = std::max(box.x, outer.x), y = std::max(box.y, outer.y);
    // Boxes that don't meet give size 0, as glScissor rejects negative sizes. The new box is
    // complete before push_back may move the storage that outer refers to.
    clips_.push_back({x, y, std::max(0.0f, std::min(box.right(), outer.right()) - x),
                      std::max(0.0f, std::min(box.top(), outer.top()) - y)});
}

void Renderer::popClip() {
    // Needs no flush, because every waiting quad's clip is already settled in state_.
    clips_.pop_back();
}

void Renderer::pushMask(const Frame& shape, const Rect& box, const Paint& paint) {
    // Waiting quads belong to the masks as they were, and flush() reads masks_ only when it draws.
    flush();
    const Rect part = onPage(*shape.texture, shape.pixels), place = shape.inside(box);
    // Page units per point. If place spans y 10 to 30 and part 0.25 to 0.75, y is 0.025, and the
    // mapping below sends 10 to 0.75 and 30 to 0.25.
    const float x = part.width / place.width, y = part.height / place.height;
    // A page counts downwards.
    const Transform toPage{x, 0, 0, -y, part.x - place.x * x, part.top() + place.y * y};
    // Applied from right to left: the inverse takes a screen point back to the node, then toPage
    // leads to the texture.
    masks_.push_back({shape.texture->page().id(), toPage * paint.transform.inverted(), part});
    pushClip(paint.transform.box(place));
}

void Renderer::pushMask(const Rect& box, const Paint& paint) {
    // White is opaque throughout, so only the box's edges cut. Unlike pushClip(), this follows a
    // rotated node.
    pushMask(Frame(white_, kWhitePart), box, paint);
}

void Renderer::popMask() {
    // Must come before the pops, while masks_ still holds the mask that the waiting quads need.
    flush();
    popClip();
    masks_.pop_back();
}

}  // namespace ink
