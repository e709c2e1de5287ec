#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

// The sources of a game, read without running it: the elements of all its documents, the names of its data
// files, and the string literals of its code, because the code also names data.
struct Manuscript {
    struct Element {
        // Empty if there is no such attribute.
        const std::string& operator[](const std::string& attribute) const;
        // The file and the line, such as "data/gate/gate.xml:12".
        std::string GetPlace() const { return document + ":" + std::to_string(line); }

        std::string kind;
        std::string document;
        int line = 0;
        std::map<std::string, std::string> attributes;
        // The values of the element's <gsVal> children, and the types of its <ScriptFunction> children.
        std::vector<std::string> arguments;
        std::set<std::string> functions;
        // The "prefix" of the tutorial that contains the element, and the names of the panel and the action
        // to which the element belongs. Inside an action, `panel` is the panel of the action's place.
        std::string prefix;
        std::string panel;
        std::string action;
        // True if a gsNot reverses the result of this command.
        bool negated = false;
    };
    struct Quote {
        std::string text;
        std::string file;
        // The function or class that gets the text as an argument, or the member that is set to it.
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
    // The source code of the program: the text of each file, by the file's name.
    std::map<std::string, std::string> program;
    // The folders of data/ that contain documents, except languages. Their names begin with a capital letter
    // here, as in "Gate". Not all of them are chapters.
    std::set<std::string> folders;
    // The folders of data/ that contain a language, such as "en".
    std::set<std::string> languages;
    // The panels that have actions or a C++ class: scenes, close-ups and puzzles, such as "Gate_garden". Each
    // is stored with its document.
    std::map<std::string, std::string> levels;

private:
    void ReadDocument(const std::string& folder, const std::string& document);
    void ReadProgram(const std::string& folder);
    void FindLevels();

    std::set<std::string> m_quoted;
};

// Returns "Gate" for the folder "gate".
std::string GetChapterIn(std::string folder);
// Return "Gate" and "door_house" for "Gate_door_house".
std::string GetChapterOf(const std::string& level);
std::string GetLocationOf(const std::string& level);
// Returns "oar" for "item_oar_index_a_2".
std::string GetItemOf(const std::string& node);
