#pragma once
// The rules on tables of a few rows and an empty record, which a test fills with what its case needs.

#include "StaticData/TextTable.h"
#include "TestPackage.h"
#include "model/PlayerTest.h"

class RulesTest : public PlayerTest {
  protected:
    // Each table is read anew from the files given; a test's other tables stay the game's own.
    template <class... T>
    explicit RulesTest(const std::map<std::string, std::string>& files, const StaticDataInterface::Holder<T>&... tables)
        : RulesTest(files) {
        (tables->Init(), ...);
    }
    explicit RulesTest(const std::map<std::string, std::string>& files);
    static void Forget();

  private:
    TestPackage package;
};
