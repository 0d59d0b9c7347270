#pragma once

#include <functional>

#include "nodes/Clip.h"
#include "nodes/ColorLayer.h"
#include "nodes/Label.h"
#include "scene/Engine.h"

namespace ink {

/// One line that the player writes, also with an input method. A tap begins it; a tap elsewhere or the return key ends
/// it.
class EditBox : public Fluent<EditBox>, public TextInput {
 public:
    enum class Mode { text, number, password };

    /// The picture is stretched over the size; none leaves the box without one.
    EditBox(Engine& engine, Size size, const std::string& picture = {});
    ~EditBox() override;

    EditBox& mode(Mode mode);
    /// The most characters that it takes; 0 is no limit.
    EditBox& limit(int characters) { return limit_ = characters, *this; }
    EditBox& placeholder(std::string text, Color color = {150, 150, 150});
    EditBox& fontSize(float size);
    EditBox& font(const std::string& file);
    /// Shown in the picture's place while the player writes.
    EditBox& focusPicture(const std::string& picture);
    /// The room between the box's sides and the text.
    EditBox& padded(float sides);

    EditBox& onBegan(std::function<void()> callback) { return began_ = std::move(callback), *this; }
    /// Told at each change that the player made.
    EditBox& onChanged(std::function<void()> callback) { return changed_ = std::move(callback), *this; }
    EditBox& onEnded(std::function<void()> callback) { return ended_ = std::move(callback), *this; }
    /// The return key; comes after the end.
    EditBox& onReturn(std::function<void()> callback) { return return_ = std::move(callback), *this; }

    /// What was written.
    const std::string& value() const { return value_; }
    void setValue(const std::string& value);
    /// What is shown: the placeholder while it is empty, dots for a password.
    std::string text() const override;

    void setEnabled(bool enabled);
    void focus();
    void blur();

    void setSize(Size size) override;
    /// Fluent's would size the node alone, not what it shows.
    EditBox& sized(Size size) { return setSize(size), *this; }
    EditBox& sized(float width, float height) { return sized({width, height}); }
    /// The colour of the written text.
    void setColor(Color color) override;

    Node& inputNode() override { return *this; }
    void type(std::string_view text) override;
    void compose(std::string_view text) override;
    void press(Key key) override;
    void onInputLost() override;

 protected:
    void draw(Renderer& renderer, const Paint& paint) override;
    void onExit() override;

 private:
    bool takes(std::string_view character) const;
    /// Takes `before` characters before the caret and `after` behind it away.
    void cut(int before, int after);
    void change(const std::string& value, int caret);
    void refresh();
    int length() const;

    Frame frame_;
    Frame focusFrame_;
    Clip& window_;
    ColorLayer& marked_;
    Label& written_;
    Label& holder_;
    ColorLayer& caretLine_;
    ColorLayer& underline_;
    Mode mode_ = Mode::text;
    int limit_ = 0;
    float padding_ = 10;
    std::string value_;
    std::string composing_;
    int caret_ = 0;
    bool focused_ = false;
    bool allMarked_ = false;
    bool enabled_ = true;
    std::function<void()> began_, changed_, ended_, return_;
};

}  // namespace ink
