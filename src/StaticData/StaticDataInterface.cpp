#include "StaticDataInterface.h"

void StaticDataInterface::Init() {}
