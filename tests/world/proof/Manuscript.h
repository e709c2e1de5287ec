#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

// A game as it is written, not as it runs: every element of its documents, its files, and the texts in quotes
// of the program, which names a part of the data too.
struct Manuscript {
    struct Element {
        // Empty when it isn't there.
        const std::string& operator[](const std::string& attribute) const;
        // "data/gate/gate.xml:12"
        std::string GetPlace() const { return document + ":" + std::to_string(line); }

        std::string kind;
        std::string document;
        int line = 0;
        std::map<std::string, std::string> attributes;
        // The values of its <gsVal> children, and the types of its <ScriptFunction> children.
        std::vector<std::string> arguments;
        std::set<std::string> functions;
        // The "prefix" of the tutorial, the name of the panel or of the action's place, and the action, that it
        // stands in.
        std::string prefix;
        std::string panel;
        std::string action;
        // It stands in a condition that must not hold.
        bool negated = false;
    };
    struct Quote {
        std::string text;
        std::string file;
        // The function or class that it is given to, or the member.
        std::string call;
        // The variable or constant that the statement sets.
        std::string variable = {};
    };

    explicit Manuscript(const std::string& folder);

    std::vector<const Element*> GetElements(const std::string& kind) const;
    std::vector<const Element*> GetCommands(const std::string& type) const;
    bool IsQuoted(const std::string& text) const { return m_quoted.contains(text); }

    std::vector<Element> elements;
    // Relative to the game's folder.
    std::set<std::string> files;
    std::vector<Quote> quotes;
    // By the file.
    std::map<std::string, std::string> program;
    // The folders of data/ that hold documents, as chapters are named: not all of them are chapters.
    std::set<std::string> folders;
    // "en": the folders of data/ that hold a language, and no chapter.
    std::set<std::string> languages;
    // "Gate_garden", by where it stands: all panels that are scenes, close-ups or puzzles.
    std::map<std::string, std::string> levels;

private:
    void ReadDocument(const std::string& folder, const std::string& document);
    void ReadProgram(const std::string& folder);
    void FindLevels();

    std::set<std::string> m_quoted;
};

// "Gate" of the folder "gate".
std::string GetChapterIn(std::string folder);
// "Gate" and "door_house" of "Gate_door_house".
std::string GetChapterOf(const std::string& level);
std::string GetLocationOf(const std::string& level);
// "oar" of "item_oar_index_a_2".
std::string GetItemOf(const std::string& node);
