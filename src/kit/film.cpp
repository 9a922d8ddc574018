#include "kit/film.h"

#include <QFile>
#include <atomic>

#include "kit/part.h"

namespace kit {
namespace {

/// Under another name until it is whole.
class WholeFilm : public FilmWriter {
 public:
  explicit WholeFilm(const QString& file) : file_(file) { QFile::remove(file); }
  ~WholeFilm() override {
    writer_.reset();
    QFile::remove(coming());
  }
  bool begin(QSize size, int soundRate) {
    static const auto* const codec = static_cast<const FilmCodec*>(part("kit-film", "filmCodec"));
    if (codec) writer_ = codec->write(coming(), size, soundRate);
    return writer_ != nullptr;
  }
  void write(const QImage& picture, double seconds) override { writer_->write(picture, seconds); }
  void write(const std::int16_t* samples, int count) override { writer_->write(samples, count); }
  bool finish() override { return writer_->finish() && QFile::rename(coming(), file_); }

 private:
  QString coming() const { return QString("%1.%2.part").arg(file_).arg(number_); }
  static inline std::atomic_int made = 0;
  const QString file_;
  const int number_ = ++made;  // one that was dropped may take a while to go
  std::unique_ptr<FilmWriter> writer_;
};

}  // namespace

std::unique_ptr<FilmWriter> writeFilm(const QString& file, QSize size, int soundRate) {
  auto film = std::make_unique<WholeFilm>(file);
  if (!film->begin(size, soundRate)) return nullptr;
  return film;
}

}  // namespace kit
