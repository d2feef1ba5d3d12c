/*
 * Trades time props for seconds off a timer, and pays before it hands the time on.
 */
#include "TimeProps.h"

#include "Goods.h"
#include "StaticData/StaticProp.h"
#include "core/Goods.h"
#include "core/Utils/Parse.h"
#include "core/helpers/Counts.h"

int64_t ApiHelper::SkipTime(int64_t needed, int64_t offered, const std::function<void(int64_t seconds)>& skip) {
    int64_t count = std::min(needed, offered);
    auto* prop = StaticDataInterface::Props->GetProps(Constant::MinTimeProp_ID);
    // With 5 needed and 3 offered, 3 are taken; 0 or less takes nothing.
    if (count <= 0 || !prop || !CostProps(Constant::MinTimeProp_ID, count, PropChannelType::None)) return 0;
    skip(Counts::Times(count, Utils::LongParseByString(prop->Parameter)));
    return count;
}
