/*
 * Opens a page through SDL; the prefix check is case-sensitive.
 */
#include "rules/Resources.h"

#include <SDL.h>

void GameFunction::OpenUrl(const std::string& url) {
    if (url.starts_with("https://") || url.starts_with("http://")) SDL_OpenURL(url.c_str());
}
