#include "kit/crypto.h"

#include <nettle/des.h>

#include <QCryptographicHash>
#include <QUuid>

namespace kit {
namespace {

/// False: the key has another length.
bool prepare(des3_ctx& cipher, const QByteArray& key) {
  if (key.size() != DES3_KEY_SIZE) return false;
  des3_set_key(&cipher, reinterpret_cast<const uint8_t*>(key.data()));  // complains of weak ones, and takes them
  return true;
}

using Step = void(const des3_ctx*, size_t, uint8_t*, const uint8_t*);

QByteArray each(Step step, const des3_ctx& cipher, const QByteArray& blocks) {
  QByteArray output(blocks.size(), Qt::Uninitialized);
  step(&cipher, size_t(blocks.size()), reinterpret_cast<uint8_t*>(output.data()),
       reinterpret_cast<const uint8_t*>(blocks.data()));
  return output;
}

}  // namespace

QByteArray tripleDesEncrypt(const QByteArray& plain, const QByteArray& key) {
  des3_ctx cipher;
  if (!prepare(cipher, key)) return {};
  const qsizetype padding = DES_BLOCK_SIZE - plain.size() % DES_BLOCK_SIZE;
  return each(des3_encrypt, cipher, plain + QByteArray(padding, char(padding)));
}

QByteArray tripleDesDecrypt(const QByteArray& secret, const QByteArray& key) {
  des3_ctx cipher;
  if (secret.isEmpty() || secret.size() % DES_BLOCK_SIZE != 0 || !prepare(cipher, key)) return {};
  const QByteArray padded = each(des3_decrypt, cipher, secret);
  const int padding = padded.back();
  if (padding < 1 || padding > DES_BLOCK_SIZE || !padded.endsWith(QByteArray(padding, char(padding)))) return {};
  return padded.chopped(padding);
}

QString md5(const QByteArray& data) {
  return QString::fromLatin1(QCryptographicHash::hash(data, QCryptographicHash::Md5).toHex());
}

QString uuid() { return QUuid::createUuid().toString(QUuid::WithoutBraces).toUpper(); }

}  // namespace kit
