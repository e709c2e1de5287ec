/*
 * Reads the typed attributes with which a panel's nodes configure a puzzle, and logs mistakes in
 * them. The Read functions accept a missing attribute silently, while the Require functions report
 * it first. Both return an empty optional if there is no usable value, so the caller decides how
 * to go on.
 */
#include "minigames/PanelData.h"

#include "core/Log.h"
#include "ui/PaneObject.h"
#include "ui/controls/PanelControl.h"

namespace {
using Type = ATTRIBUTE_DESCRIPTOR::Type;

// Indexed by Type, so the order must match its enumerators.
constexpr const char* TYPE_NAMES[] = {"INT", "FLOAT", "text"};

const ATTRIBUTE_DESCRIPTOR* Find(const TransformNode* node, const std::string& name, Type type)
{
    const ATTRIBUTE_DESCRIPTOR* attribute = node->FindAttribute(name.c_str());
    // A missing attribute also returns here, as null and without a report. Only a wrong type is
    // reported below.
    if (!attribute || attribute->type == type)
        return attribute;
    ReportMistake(node, "has an attribute " + name + " that isn't of the type " + TYPE_NAMES[type] +
                            ": it is ignored");
    return nullptr;
}

void ReportIfMissing(const TransformNode* node, const std::string& name, Type type)
{
    // Looks for the name with any type. Find reports a wrong type itself, so the same attribute
    // isn't reported twice.
    if (!node->FindAttribute(name.c_str()))
        ReportMistake(node, std::string("has no ") + TYPE_NAMES[type] + " attribute " + name +
                                ": the puzzle goes on without it");
}
} // namespace

void ReportMistake(const TransformNode* node, const std::string& what)
{
    // A panel is named by itself. Any other node is named after the panel that contains it, if
    // there is one.
    const PaneObject* panel = dynamic_cast<const PaneObject*>(node) ? nullptr : PanelControl::FindPane(node);
    const std::string where =
        panel ? panel->GetName() + ": " + node->GetName() : node->GetName() + ": the panel";
    LogOnce(where + what, "Puzzle %s %s", where.c_str(), what.c_str());
}

std::optional<int> ReadInt(const TransformNode* node, const std::string& name)
{
    const ATTRIBUTE_DESCRIPTOR* attribute = Find(node, name, Type::Int);
    return attribute ? std::optional(attribute->GetInt()) : std::nullopt;
}

std::optional<float> ReadFloat(const TransformNode* node, const std::string& name)
{
    const ATTRIBUTE_DESCRIPTOR* attribute = Find(node, name, Type::Float);
    return attribute ? std::optional(attribute->GetFloat()) : std::nullopt;
}

std::optional<std::string> ReadText(const TransformNode* node, const std::string& name)
{
    const ATTRIBUTE_DESCRIPTOR* attribute = Find(node, name, Type::Text);
    return attribute ? std::optional<std::string>(attribute->GetText()) : std::nullopt;
}

std::optional<int> RequireInt(const TransformNode* node, const std::string& name)
{
    ReportIfMissing(node, name, Type::Int);
    return ReadInt(node, name);
}

std::optional<float> RequireFloat(const TransformNode* node, const std::string& name)
{
    ReportIfMissing(node, name, Type::Float);
    return ReadFloat(node, name);
}

std::optional<std::string> RequireText(const TransformNode* node, const std::string& name)
{
    ReportIfMissing(node, name, Type::Text);
    return ReadText(node, name);
}

bool ReadFlag(const TransformNode* node, const std::string& name)
{
    // A missing attribute, one of the wrong type, 0 and negative numbers all count as false.
    return ReadInt(node, name).value_or(0) > 0;
}
