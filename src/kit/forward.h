#pragma once

// For headers that only name these.
namespace kit {
class Button;
class ImageView;
class Label;
class Navigation;
struct Picture;
class ProgressBar;
class Screen;
class ScrollView;
class Spinner;
class TableCell;
class TableView;
class TextField;
class TextInput;
class TextView;
class VideoView;
class View;
class WebView;
class Window;
}  // namespace kit
