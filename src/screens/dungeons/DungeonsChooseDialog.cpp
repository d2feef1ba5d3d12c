// The choice between the kinds of trials.

#include "engine/object/Register.h"
#include "ui/BaseDialog.h"

class DungeonsChooseDialog : public BaseDialog {};
COMPONENT(DungeonsChooseDialog)
