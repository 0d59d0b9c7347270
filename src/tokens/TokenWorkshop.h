#pragma once

#include <map>
#include <vector>

#include "net/Reply.h"
#include "tokens/TokenPanel.h"
#include "tokens/TokenSocket.h"

namespace shanhe {

/// A workshop: a dial whose sockets take tokens from the list beside it, and a button that sets it to work.
///
/// Sockets hold levels, not particular tokens: the server chooses which ones it uses. What was sent stays off the list
/// until the answer comes, for only a reload counts anew.
class TokenWorkshop : public TokenPanel {
 public:
    void reset() override;
    /// What became of a piece of work; it may come while another page is shown, and more than once.
    virtual void receive(const Value& data, bool granted) = 0;

 protected:
    enum class Dial { joins, splits };

    /// `action` is the text on the button.
    TokenWorkshop(Game& game, Dial dial, const char* action);

    /// The player pressed the button.
    virtual void work() = 0;
    void send(const char* request, Value data);

    void emptyInputs();
    void clearOutputs();
    void reload();
    /// How many tokens of a level could still be put in.
    int left(int lvl) const;
    /// The dial's middle, where questions about it are asked.
    Vec2 dialMiddle() const;

    std::vector<TokenSocket*> inputs;
    std::vector<TokenSocket*> outputs;

 private:
    void addDial(Dial dial, const char* action);
    void place(int lvl);

    NineSlice& board_;
    Group* list_ = nullptr;
    std::map<int, int> left_;
};

}  // namespace shanhe
