#pragma once

#include <functional>
#include <string>

// Pictures of every page of the customization dialog, for each chart type; they need a screen.
bool WriteDialogPictures(const std::function<bool(const std::wstring& strName)>& wanted);
