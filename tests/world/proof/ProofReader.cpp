#include "world/proof/ProofReader.h"

#include "core/App.h"
#include "core/StringUtils.h"
#include "support/LogProblems.h"

void ProofReader::Read(const std::string& folder)
{
    m_book.emplace(folder);
    // Turn off the test mode, in which the log is printed. Its thousands of lines would hide the faults.
    App::SetTestMode(false);
    ASSERT_NO_FATAL_FAILURE(StartShell({.folder = folder, .realChapters = true}));
    SkipIntroduction();
    // Load the chapters: these are the folders that weren't loaded at the start.
    for (const std::string& chapter : m_book->folders) {
        if (!HasLogged("Loading:data/" + ToLower(chapter) + "/"))
            Game().LoadChapter(chapter);
    }
    NoteLogProblems("while reading the documents");
}

void ProofReader::NoteLogProblems(const std::string& place)
{
    const std::vector<std::string> log = GetLog();
    for (const std::string& line :
         ::GetLogProblems({log.begin() + static_cast<long>(m_linesRead), log.end()})) {
        // Most lines already contain the name of the document.
        if (line.starts_with("data/"))
            m_faults.insert(line);
        else
            Note(place, line);
    }
    m_linesRead = log.size();
}

std::vector<std::string> ProofReader::TakeFaults()
{
    NoteLogProblems("the log");
    const std::set<std::string> faults = std::exchange(m_faults, {});
    return {faults.begin(), faults.end()};
}
