#pragma once

namespace shanhe {

class Rules;
class TableFile;

/// What a table says of other tables: every reward in it is of a known kind and of a card, skill, token or piece of
/// equipment that exists, every source of a card or skill is known, and every card that a stage names exists.
void checkReferences(const TableFile& table, const Rules& rules);

}  // namespace shanhe
