/*
 * Holds the one compiled copy that the header's extern declarations rely on.
 */
#include "OrderedMap.h"

namespace engine::detail {

template struct NodeOrder<std::string_view>;
template struct NodeOrder<int64_t>;
template struct NodeOrder<float>;

}  // namespace engine::detail
