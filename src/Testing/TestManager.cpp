#include "Testing/TestManager.h"

#include "core/Log.h"
#include "core/StringUtils.h"
#include "platform/System.h"

#include <tinyxml.h>

#include <algorithm>

bool TestManager::ParseCommandLine(const std::string& commandLine)
{
    const std::vector<std::string> pieces = Split(commandLine, ' ');
    for (std::size_t i = 0; i + 1 < pieces.size(); ++i)
        if (pieces[i].starts_with('-')) {
            const std::string& name = pieces[i];
            const std::string& value = pieces[++i];
            m_commandTests.push_back(AddTest(std::make_unique<tmCMDTest>(name, value), value, name));
        }
    return IsTestMode();
}

template <class Test>
Test* TestManager::AddTest(std::unique_ptr<Test> test, const std::string& name, const std::string& group)
{
    test->SetName(name, group);
    Test* added = test.get();
    m_tests.push_back(std::move(test));
    return added;
}

tmCMDTest* TestManager::FindCommandTest(const std::string& name, const std::string& value) const
{
    const auto found =
        std::ranges::find_if(m_commandTests, [&](const tmCMDTest* test) { return test->Is(name, value); });
    return found == m_commandTests.end() ? nullptr : *found;
}

bool TestManager::HasTest(const std::string& name, const std::string& value) const
{
    return FindCommandTest(name, value) != nullptr;
}

bool TestManager::IsTestRunning(const std::string& name, const std::string& value) const
{
    const tmCMDTest* test = FindCommandTest(name, value);
    return test && !test->IsCompleted();
}

void TestManager::FinishTest(const std::string& name, const std::string& value)
{
    if (tmCMDTest* test = FindCommandTest(name, value))
        test->Complete();
}

void TestManager::FailTest(const std::string& name, const std::string& value, const std::string& message,
                           int line, const char* file)
{
    if (tmCMDTest* test = FindCommandTest(name, value))
        test->AddFailure(message, line, file);
}

bool TestManager::AreAllTestsFinished() const
{
    return IsTestMode() && std::ranges::all_of(m_commandTests, &tmCMDTest::IsCompleted);
}

tmCheckPoint* TestManager::AddCheckPoint(const std::string& name, const std::string& group,
                                         const std::string& testSwitch, const std::string& testValue)
{
    return IsTestRunning(testSwitch, testValue) ? AddTest(std::make_unique<tmCheckPoint>(), name, group)
                                                : nullptr;
}

void TestManager::PassCheckPoint(const std::string& name, const std::string& group)
{
    if (auto* checkPoint = dynamic_cast<tmCheckPoint*>(FindTest(name, group)))
        checkPoint->Pass();
}

tmBasicTest* TestManager::FindTest(const std::string& name, const std::string& group) const
{
    const bool anyGroup = group.empty() || group == "ALL";
    for (const auto& test : m_tests)
        if (test->GetName() == name && (anyGroup || test->GetGroup() == group))
            return test.get();
    return nullptr;
}

bool TestManager::WriteReport(const std::string& path)
{
    TiXmlDocument document;
    if (!document.LoadFile(path.c_str()) || !document.RootElement()) {
        document.Clear();
        document.LinkEndChild(new TiXmlDeclaration("1.0", "", ""));
        auto* results = new TiXmlElement("unittest-results");
        for (const char* count : {"tests", "failedtests", "failures", "time"})
            results->SetAttribute(count, 0);
        document.LinkEndChild(results);
    }
    TiXmlElement* results = document.RootElement();
    const auto add = [results](const char* name, int count) {
        int total = 0;
        results->QueryIntAttribute(name, &total);
        results->SetAttribute(name, total + count);
    };

    for (const auto& test : m_tests) {
        test->Check();
        auto* element = new TiXmlElement("test");
        element->SetAttribute("suite", test->GetGroup());
        element->SetAttribute("name", test->GetName());
        element->SetAttribute("time", 0);
        for (const std::string& message : test->GetFailures()) {
            auto* failure = new TiXmlElement("failure");
            failure->SetAttribute("message", message);
            element->LinkEndChild(failure);
        }
        results->LinkEndChild(element);
        add("tests", 1);
        add("failedtests", test->HasPassed() ? 0 : 1);
        add("failures", static_cast<int>(test->GetFailures().size()));
    }
    TiXmlPrinter text;
    document.Accept(&text);
    const bool written = System::ReplaceFile(path, text.CStr(), text.Size());
    if (!written)
        Log("Can't write the test report %s", path.c_str());
    return written;
}
