#include "game/GameProperties.h"

#include "loading/Documents.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "loading/ParseNumber.h"

#include <cstdlib>

namespace {
using Text = std::optional<std::string>;

class propertyLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        const std::string value = Attribute("value", element).GetText();
        GameProperties::Instance().SetString(Attribute("name", element).GetText(), value.c_str());
        if (HasDecimalComma(value))
            element.Report("value", "isn't a number: write a decimal point instead of the comma");
    }
};
const RegisterElement<propertyLoad> propertyElement("property");

template <class Number>
Number ParseDecimal(const char* text)
{
    Number number;
    ParseNumber(text, number);
    return number;
}

std::uint32_t ParseAnyBase(const char* text)
{
    return static_cast<std::uint32_t>(std::strtoul(text, nullptr, 0));
}

template <class Number>
Number GetNumber(const GamePropertyValue* value, Number (*parse)(const char*))
{
    if (const Number* number = std::get_if<Number>(value))
        return *number;
    if (const Text* text = std::get_if<Text>(value))
        return *text ? parse((*text)->c_str()) : 0;
    return static_cast<Number>(-1);
}
} // namespace

void GameProperties::LoadFile(const std::string& path)
{
    Documents::Load(path);
}

void GameProperties::Set(std::string_view name, GamePropertyValue value)
{
    m_values.insert_or_assign(std::string(name), std::move(value));
}

void GameProperties::SetString(std::string_view name, const char* text)
{
    Set(name, text ? Text(text) : Text());
}

void GameProperties::SetInt(std::string_view name, int value)
{
    Set(name, value);
}

void GameProperties::SetFloat(std::string_view name, float value)
{
    Set(name, value);
}

void GameProperties::SetColor(std::string_view name, std::uint32_t color)
{
    Set(name, color);
}

int GameProperties::GetInt(std::string_view name) const
{
    return GetNumber(Find(name), ParseDecimal<int>);
}

float GameProperties::GetFloat(std::string_view name) const
{
    return GetNumber(Find(name), ParseDecimal<float>);
}

std::uint32_t GameProperties::GetColor(std::string_view name) const
{
    return GetNumber(Find(name), ParseAnyBase);
}

const char* GameProperties::GetString(std::string_view name) const
{
    const Text* text = std::get_if<Text>(Find(name));
    return text && *text ? (*text)->c_str() : nullptr;
}

bool GameProperties::HasString(std::string_view name) const
{
    return std::get_if<Text>(Find(name)) != nullptr;
}

const GamePropertyValue* GameProperties::Find(std::string_view name) const
{
    const auto found = m_values.find(name);
    return found != m_values.end() ? &found->second : nullptr;
}
