#pragma once

#include <memory>
#include <vector>

// What a player made of the objects of a picture, by their numbers. Shared, so that a selected object
// outlives its deletion.
template <class Object> class ObjectTable {
public:
    Object& New(int n)
    {
        if (std::size_t(n) >= m_objects.size()) m_objects.resize(std::size_t(n) + 1);
        m_objects[std::size_t(n)] = std::make_shared<Object>();
        return *m_objects[std::size_t(n)];
    }
    std::shared_ptr<Object> Find(int n) const { return std::size_t(n) < m_objects.size() ? m_objects[std::size_t(n)] : nullptr; }
    void Delete(int n)
    {
        if (std::size_t(n) < m_objects.size()) m_objects[std::size_t(n)].reset();
    }

private:
    std::vector<std::shared_ptr<Object>> m_objects;
};
