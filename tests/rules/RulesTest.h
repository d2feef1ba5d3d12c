#pragma once
// The rules on tables of a few rows and an empty record, which a test fills with what its case needs.

#include "StaticData/TextTable.h"
#include "TestPackage.h"
#include "core/TextLanguage.h"
#include "model/PlayerTest.h"

class RulesTest : public PlayerTest {
  protected:
    // Each table is read anew from the files given; a test's other tables stay the game's own.
    template <class... T>
    explicit RulesTest(const std::map<std::string, std::string>& files, const StaticDataInterface::Holder<T>&... tables)
        : package(files) {
        TextLanguage::Instance().language = TQ::Settings::LANGUAGE::CN;  // the texts as the code names them
        Forget();
        (tables->Init(), ...);
    }
    static void Forget() { static_cast<DataModel&>(User()) = DataModel(); }

  private:
    TestPackage package;
};
