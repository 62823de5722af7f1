#pragma once

#include "core/Module.h"
#include "include/cqplot.h"
#include "props/PropertyTable.h"

#include <climits>
#include <cmath>
#include <random>
#include <string>

// Sets any property of a chart to any value, and tells which.
class CRandomSettings {
public:
    CRandomSettings(int hChart, std::mt19937& random) : m_hChart(hChart), m_random(random)
    {
        const std::span<const Property> common = ChartProperties();
        for (unsigned id = 2000; id < 5000; ++id)
            if (const Property* const property = FindProperty(Chart(), id)) (property >= &common.front() && property <= &common.back() ? m_common : m_own).push_back(property);
    }

    std::string Set()
    {
        const std::vector<const Property*>& rows = m_random() % 3 ? m_own : m_common;
        const Property& property = *rows[m_random() % rows.size()];
        return property.IsReadOnly() ? std::string() : Set(property);
    }

    std::string SetExtraXAxis()
    {
        const auto single = [&] { return float(std::clamp(Double(), -1e38, 1e38)); };
        CQEXTRAXAXIS axis{};
        axis.fMin = single();
        axis.fMax = single();
        axis.fManualMajor = single();
        axis.fManualMinor = single();
        axis.bLog = Int() & 1;
        axis.crColor = 1;
        CQvsetW(m_hChart, m_random() % 2 ? CQP_structEXTRAXAXIS : CQP_structEXTRATXAXIS, &axis, 1);
        return "extra X axis " + std::to_string(axis.fMin) + " " + std::to_string(axis.fMax) + (axis.bLog ? " logarithmic\n" : "\n");
    }

private:
    RBaseEnt& Chart() const { return *App().m_Charts.Find(m_hChart); }

    int Int()
    {
        constexpr int all[] = {0, 0, 1, 1, 1, -1, 2, 3, 4, 5, 6, 10, 24, 50, 100, 101, 1000, 30000, INT_MAX, INT_MIN};
        return all[m_random() % std::size(all)];
    }
    double Double()
    {
        constexpr double all[] = {0, 1, -1, 5, 10, 0.1, 100, 1e-9, -1e-300, 1e9, 1e30, 1e300, -1.7e308, INFINITY, NAN};
        return all[m_random() % std::size(all)];
    }

    std::string Set(const Property& property)
    {
        constexpr int counts[] = {0, 1, 2, 3, 4, 20};
        const int count = counts[m_random() % std::size(counts)];
        const std::string name = std::to_string(property.nId) + " = ";
        const auto list = [&](auto next) {
            decltype(next()) values[20];
            std::string text = name;
            for (int n = 0; n < 20; ++n) {
                values[n] = next();
                if (n < std::max(count, 1)) text += std::to_string(values[n]) + " ";
            }
            CQvsetA(m_hChart, property.nId, values, IsList(property.place.kind) ? count : 1);
            return text + "\n";
        };
        switch (property.place.kind) {
        case FieldKind::integer:
        case FieldKind::byte:
        case FieldKind::word: {
            const int value = Int();
            CQnset(m_hChart, property.nId, value);
            return name + std::to_string(value) + "\n";
        }
        case FieldKind::text: {
            constexpr const char* all[] = {"", "|", "$|,.00|%", "a long text that goes on and on and on until it does not fit anywhere", "0", "||||"};
            const char* const text = all[m_random() % std::size(all)];
            CQszsetA(m_hChart, property.nId, text);
            return name + text + "\n";
        }
        case FieldKind::single:
        case FieldKind::singles: return list([&] { return float(std::clamp(Double(), -1e38, 1e38)); });
        case FieldKind::number:
        case FieldKind::numbers: return list([&] { return Double(); });
        case FieldKind::uints:
        case FieldKind::values: return list([&] { return unsigned(Int()); });
        default: return {};
        }
    }

    const int m_hChart;
    std::mt19937& m_random;
    std::vector<const Property*> m_common, m_own; // of all types, and of this one
};
