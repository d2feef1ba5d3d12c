#include "RulesTest.h"

#include "core/TextLanguage.h"

RulesTest::RulesTest(const std::map<std::string, std::string>& files) : package(files) {
    TextLanguage::Instance().language = TQ::Settings::LANGUAGE::CN;  // the texts as the code names them
    Forget();
}

void RulesTest::Forget() { static_cast<DataModel&>(User()) = DataModel(); }
