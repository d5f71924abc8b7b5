/*
 * Binds the text, font size and color of labels and the text and colors of input fields. The
 * overloads differ in their source: a stream drives the setter alone, while a property or a getter
 * function goes through a Bindable, with a converter where the value is no string. Labels fix the
 * mode to OneWay for text and size; the other bindings leave it to the caller. The Bindables for
 * these are private, so callers cannot get round that choice.
 */
#pragma once

#include "engine/text/Label.h"
#include "engine/ui/Controls.h"
#include "framework/binding/Bindable.h"
#include "framework/binding/ValueConverters.h"

namespace text_access {
// Cuts the fraction off: a size of 14.5 reads as 14.
inline int fontSize(const Label& label) { return int(label.fontSize); }
inline void setFontSize(Label& label, int size) { label.fontSize = float(size); }
// Until a caret color is set, the caret follows the label's color. The argument of value_or is
// evaluated even when a color is set, so the field needs its label in both cases.
inline Color caretColor(const TextField& field) { return field.caretColor.value_or(field.label->color()); }
inline void setCaretColor(TextField& field, Color color) { field.caretColor = color; }
}

struct TextBindings {
  private:
    using Texts = BindingFilters<std::string>;
    // The target type comes first: Convert makes the string, ConvertBack reads it.
    template <class TSource> using ToText = ReactiveBindings::Converter<std::string, TSource>;
    static constexpr Bindable<&Label::text, &Label::setText> kText{};
    static constexpr Bindable<&text_access::fontSize, &text_access::setFontSize> kFontSize{};
    static constexpr Bindable<&Graphic::color, &Graphic::setColor> kColor{};

  public:
    // Text and font size go to the label only.
    static Binding BindText(Label& label, const Stream<std::string>& source, const Texts& filters = {}) {
        return {ReactiveBindings::BindSetter(kText.Setter(label), source, filters), label};
    }
    static Binding BindText(Label& label, Property<std::string>& source, const Texts& filters = {}) {
        return kText(label, source, BindingMode::OneWay, filters);
    }
    template <class TSource> // int, float, double or TimeSpan
    static Binding BindText(Label& label, Property<TSource>& source, const Texts& filters = {}) {
        // The type of the property picks the converter at compile time; a type without a
        // ConverterFor overload does not compile here.
        return BindText(label, source, ConverterFor(source), filters);
    }
    // Dates have no ConverterFor overload because their converter needs a format. An empty one
    // means date and time as the selected language writes them.
    static Binding BindText(Label& label, Property<DateTime>& source, const std::string& format,
                            const Texts& filters = {}) {
        return BindText(label, source, std::make_shared<DateTimeStringConverter>(format), filters);
    }
    // type_identity_t keeps the converter out of deduction: TSource comes from the property alone,
    // and a pointer to a derived converter can still convert to ToText.
    template <class TSource>
    static Binding BindText(Label& label, Property<TSource>& source, std::type_identity_t<ToText<TSource>> converter,
                            const Texts& filters = {}) {
        return kText.Converted(label, source, std::move(converter), BindingMode::OneWay, filters);
    }
    template <std::invocable SourceGetter>
    static Binding BindText(Label& label, SourceGetter sourceGetter, const Texts& filters = {}) {
        // The {} stands for the setter of the source, which OneWay has no use for.
        return kText(label, std::move(sourceGetter), {}, BindingMode::OneWay, filters);
    }
    // TSource is what the getter returns, so the converter has to accept exactly that type.
    template <std::invocable SourceGetter, class TSource = ReactiveBindings::Read<SourceGetter>>
    static Binding BindText(Label& label, SourceGetter sourceGetter, std::type_identity_t<ToText<TSource>> converter,
                            const Texts& filters = {}) {
        // Built from the label's getter and setter, with an empty function as the source's setter;
        // OneWay does not call it. The label at the end ties the binding to it.
        return {ReactiveBindings::BindAccessorsConverted(kText.Getter(label), kText.Setter(label),
                                                         std::move(sourceGetter), std::function<void(const TSource&)>(),
                                                         std::move(converter), BindingMode::OneWay, filters),
                label};
    }

    static Binding BindFontSize(Label& label, Property<int>& source, const BindingFilters<int>& filters = {}) {
        // OneWay also keeps the cut made by text_access::fontSize from reaching the source.
        return kFontSize(label, source, BindingMode::OneWay, filters);
    }
    static Binding BindFontSize(Label& label, const Stream<int>& source, const BindingFilters<int>& filters = {}) {
        return {ReactiveBindings::BindSetter(kFontSize.Setter(label), source, filters), label};
    }
    template <std::invocable SourceGetter>
    static Binding BindFontSize(Label& label, SourceGetter sourceGetter, const BindingFilters<int>& filters = {}) {
        return kFontSize(label, std::move(sourceGetter), {}, BindingMode::OneWay, filters);
    }

    static Binding BindColor(Label& label, const Stream<Color>& source, const BindingFilters<Color>& filters = {}) {
        return {ReactiveBindings::BindSetter(kColor.Setter(label), source, filters), label};
    }
    // Forwarded arguments match exactly, so an unconstrained template would win over the overload
    // above for a stream that is not const. The constraint drops it when kColor cannot take the
    // arguments.
    template <class... Arguments> // as for every other Bindable
    requires std::invocable<decltype(kColor), Label&, Arguments...>
    static Binding BindColor(Label& label, Arguments&&... arguments) {
        return kColor(label, std::forward<Arguments>(arguments)...);
    }
};

struct InputFieldBindings {
  private:
    static constexpr Bindable<&TextField::text, &TextField::setText> kText{};

  public:
    template <class... Arguments> // a text: as for every other Bindable
    requires std::invocable<decltype(kText), TextField&, Arguments...>
    static Binding BindText(TextField& field, Arguments&&... arguments) {
        return kText(field, std::forward<Arguments>(arguments)...);
    }
    // In a mode that writes back, the typed text passes through ConvertBack, so a text that cannot
    // be read reaches the property as 0.
    template <class TSource> // int, float or double
    requires std::is_arithmetic_v<TSource>
    static Binding BindText(TextField& field, Property<TSource>& source, BindingMode mode,
                            const BindingFilters<std::string>& filters = {}) {
        return kText.Converted(field, source, ConverterFor(source), mode, filters);
    }
    static constexpr Bindable<&text_access::caretColor, &text_access::setCaretColor> BindCaretColor{};
    template <class... Arguments> static Binding BindTextColor(TextField& field, Arguments&&... arguments) {
        // The color belongs to the field's label, so the binding is made on that, and the next
        // line ends it with the field too.
        const Binding binding = TextBindings::BindColor(*field.label, std::forward<Arguments>(arguments)...);
        binding.AlsoEndsWith(field);
        return binding;
    }
};
