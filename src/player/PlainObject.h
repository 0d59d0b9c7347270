#pragma once

#include <set>
#include <string>

#include "base/Value.h"

/// Records that keep whatever fields the server sends. A key that begins with "_" is private to whoever stores the
/// record.
namespace shanhe::parser {

using Keys = std::set<std::string>;

/// Copies every field of `from`, private ones too; fields that it lacks stay as they are.
void setpob(ink::Value& to, const ink::Value& from, const Keys& except = {});
/// The record without its private fields, but with every table.
ink::Value getpob(const ink::Value& record, const Keys& except = {});
/// Fills the fields that the record already has. Their kind stays: a number may come as text, a table as JSON text.
/// Throws for anything else in a table's place.
void unserialize(ink::Value& record, const ink::Value& from);

/// One list of key, value, key, value, with tables as JSON text: the form in which a hash store keeps a record.
ink::Value serialize(const ink::Value& record, const Keys& except = {});
ink::Value redis_pack(const ink::Value& flat);

/// A new stored record. beginwritedbobj counts its writes, by which the server finds what changed.
ink::Value makedbobj();
void beginwritedbobj(ink::Value& record);
/// Whether `other` has every field of `record` with the same value, none of them false.
bool cmppob(const ink::Value& record, const ink::Value& other);

}  // namespace shanhe::parser
