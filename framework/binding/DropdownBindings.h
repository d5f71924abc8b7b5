#pragma once

#include "engine/ui/Controls.h"
#include "framework/binding/Bindable.h"

struct DropdownBindings {
  private:
    static std::string SelectedText(const Dropdown& dropdown) { // empty without options
        const size_t index = size_t(dropdown.value());
        return index < dropdown.options.size() ? dropdown.options[index].text.text() : "";
    }
    static void Select(Dropdown& dropdown, const std::string& text) { // the first option, when none says so
        const auto& options = dropdown.options;
        auto found = std::ranges::find_if(options, [&](auto& option) { return option.text.text() == text; });
        dropdown.setValue(found == options.end() ? 0 : int(found - options.begin()));
    }
    static DropdownOption Option(std::string text, Ref<Sprite> image = {}) {
        return {{"", std::move(text), {}}, image};
    }

    template <class T, class Make, class Replace>
    static void Follow(Dropdown& dropdown, ObservableList<T>& items, Make make, Replace replace) {
        auto at = [&dropdown](int index, size_t more = 0) {
            if (size_t(index) < dropdown.options.size() + more) return dropdown.options.begin() + index;
            throw RangeError(dropdown.object().path() + " has no option " + std::to_string(index));
        };
        items.added.on([=, &dropdown](int index, const T& item) { dropdown.options.insert(at(index, 1), make(item)); })
            .tieTo(dropdown);
        items.replaced.on([=](int index, const T& item) { replace(*at(index), item); }).tieTo(dropdown);
        items.removed.on([=, &dropdown](int index, const T&) { dropdown.options.erase(at(index)); }).tieTo(dropdown);
        dropdown.options.clear();
        for (const T& item : items) dropdown.options.push_back(make(item));
    }

  public:
    static constexpr Bindable<&Dropdown::value, &Dropdown::setValue> BindValue{};

    // The option that says what the source says by then, not what a filter has made of it.
    static Binding BindSelectedText(Dropdown& dropdown, Property<std::string>& source, BindingMode mode,
                                    const BindingFilters<std::string>& filters = {}) {
        auto select = [&dropdown, from = source.shared()](const std::string&) { Select(dropdown, from->get()); };
        return {ReactiveBindings::BindAccessor([&dropdown] { return SelectedText(dropdown); }, select, source, mode,
                                               filters),
                dropdown};
    }
    template <std::invocable SourceGetter>
    static Binding BindSelectedText(Dropdown& dropdown, SourceGetter sourceGetter,
                                    std::function<void(const std::string&)> sourceSetter, BindingMode mode,
                                    const BindingFilters<std::string>& filters = {}) {
        auto select = [&dropdown, sourceGetter](const std::string&) { Select(dropdown, sourceGetter()); };
        return {ReactiveBindings::BindAccessors([&dropdown] { return SelectedText(dropdown); }, select, sourceGetter,
                                                std::move(sourceSetter), mode, filters),
                dropdown};
    }

    // One option for each item, until the dropdown is gone. What is chosen stays chosen by its place.
    static void BindOptions(Dropdown& dropdown, ObservableList<std::string>& items) {
        BindOptions<std::string>(dropdown, items, [](const std::string& item) { return item; });
    }
    static void BindOptions(Dropdown& dropdown, ObservableList<DropdownOption>& items) {
        Follow(dropdown, items, std::identity(), [](DropdownOption& option, auto& item) { option = item; });
    }
    template <class T> using TextOf = std::function<std::string(const T&)>;
    template <class T> using ImageOf = std::function<Ref<Sprite>(const T&)>;
    template <class T>
    static void BindOptions(Dropdown& dropdown, ObservableList<T>& items, TextOf<std::type_identity_t<T>> textOf,
                            ImageOf<std::type_identity_t<T>> imageOf = {}) {
        auto make = [=](const T& item) { return Option(textOf(item), imageOf ? imageOf(item) : Ref<Sprite>()); };
        auto replace = [=](DropdownOption& option, const T& item) {
            option.text = Option(textOf(item)).text;
            if (imageOf) option.image = imageOf(item);
        };
        Follow(dropdown, items, make, replace);
    }
    // For a plain list, which must outlive the binding: made anew in the frame in which its length has changed.
    template <class List, class T = typename List::value_type>
    static Binding BindOptions(Dropdown& dropdown, const List& items, TextOf<std::type_identity_t<T>> textOf,
                               ImageOf<std::type_identity_t<T>> imageOf = {}) {
        auto rebuild = [=, &dropdown, &items, count = items.size()]() mutable {
            if (std::exchange(count, items.size()) == items.size()) return;
            dropdown.options.clear();
            for (const T& item : items)
                dropdown.options.push_back(Option(textOf(item), imageOf ? imageOf(item) : Ref<Sprite>()));
        };
        return {everyFrame(rebuild), dropdown};
    }
};
