#include "standin/passwords.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <QByteArray>
#include <memory>

namespace standin {

static QByteArray stretched(const QString& password, const QByteArray& salt) {
  const QByteArray text = password.toUtf8();
  QByteArray made(32, 0);
  PKCS5_PBKDF2_HMAC(text.constData(), int(text.size()), reinterpret_cast<const unsigned char*>(salt.constData()),
                    int(salt.size()), 20000, EVP_sha256(), int(made.size()),
                    reinterpret_cast<unsigned char*>(made.data()));
  return made;
}

static QByteArray randomBytes(int count) {
  QByteArray bytes(count, 0);
  RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), count);
  return bytes;
}

QString randomText(int bytes) { return randomBytes(bytes).toHex(); }

QString sealed(const QString& password) {
  const QByteArray salt = randomBytes(16);
  return salt.toHex() + ':' + stretched(password, salt).toHex();
}

bool opens(const QString& password, const QString& secret) {
  const QByteArray salt = QByteArray::fromHex(secret.section(':', 0, 0).toLatin1());
  const QByteArray kept = QByteArray::fromHex(secret.section(':', 1).toLatin1());
  return kept.size() == 32 && CRYPTO_memcmp(kept.constData(), stretched(password, salt).constData(), 32) == 0;
}

QString deciphered(const QString& sent, const QString& key) {
  const QByteArray closed = QByteArray::fromBase64(sent.toLatin1());
  const QByteArray keyBytes = key.toUtf8().leftJustified(24, 0, true);
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(),
                                                                          EVP_CIPHER_CTX_free);
  QByteArray open(closed.size() + 8, 0);
  auto* out = reinterpret_cast<unsigned char*>(open.data());
  int size = 0, rest = 0;
  if (!EVP_DecryptInit_ex(cipher.get(), EVP_des_ede3_ecb(), nullptr,
                          reinterpret_cast<const unsigned char*>(keyBytes.constData()), nullptr) ||
      !EVP_DecryptUpdate(cipher.get(), out, &size, reinterpret_cast<const unsigned char*>(closed.constData()),
                         int(closed.size())) ||
      !EVP_DecryptFinal_ex(cipher.get(), out + size, &rest))
    return {};
  return QString::fromUtf8(open.constData(), size + rest);
}

}  // namespace standin
