#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <variant>
#include <vector>

// An element of a binary document. WriteBinDocument turns it into the bytes of a file.
struct BinDocumentElement {
    using Value = std::variant<float, std::int32_t, std::uint32_t, bool, std::string>;

    std::string name;
    std::vector<std::pair<std::string, Value>> attributes;
    std::vector<BinDocumentElement> children;
};

std::string WriteBinDocument(const BinDocumentElement& root);
