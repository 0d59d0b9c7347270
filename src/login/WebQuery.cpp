/*
 * Builds the query in one string, whose being empty tells that the next pair needs no ampersand
 * before it.
 */
#include "login/WebQuery.h"

#include "base/Log.h"
#include "net/HttpClient.h"

namespace shanhe {

std::string webQuery(const std::vector<std::pair<std::string_view, std::string>>& fields) {
    std::string query;
    for (const auto& [key, value] : fields)
        query += ink::join(query.empty() ? "" : "&", key, '=', ink::urlEncode(value));
    return query;
}

}  // namespace shanhe
