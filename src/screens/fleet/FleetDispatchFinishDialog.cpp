// Ships are back from an island.

#include "engine/object/Register.h"
#include "ui/BaseDialog.h"

class FleetDispatchFinishDialog : public BaseDialog {};
COMPONENT(FleetDispatchFinishDialog)
