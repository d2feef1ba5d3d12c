#pragma once
// The message routes of the application itself, beside those of Constant.

namespace CommonEventType {

inline constexpr char COMMON_EVENT_TYPE_GAME_SHOW[] = "COMMON_EVENT_TYPE_GAME_SHOW";
inline constexpr char COMMON_EVENT_TYPE_GAME_HIDE[] = "COMMON_EVENT_TYPE_GAME_HIDE";
inline constexpr char COMMON_EVENT_TYPE_GAME_QUIT[] = "COMMON_EVENT_TYPE_GAME_QUIT";
inline constexpr char COMMON_EVENT_REFLASH_DATA[] = "COMMON_EVENT_REFLASH_DATA";
inline constexpr char COMMON_DIALOG_CHANGED[] = "COMMON_DIALOG_CHANGED";

}  // namespace CommonEventType
