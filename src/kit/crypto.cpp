#include "kit/crypto.h"

#include <openssl/evp.h>

#include <QCryptographicHash>
#include <QUuid>
#include <memory>

namespace kit {
namespace {

constexpr int keySize = 24, blockSize = 8;

QByteArray tripleDes(const QByteArray& input, const QByteArray& key, bool encrypt) {
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                EVP_CIPHER_CTX_free);
  const auto bytes = [](const QByteArray& array) { return reinterpret_cast<const unsigned char*>(array.data()); };
  if (key.size() != keySize ||
      !EVP_CipherInit_ex(context.get(), EVP_des_ede3_ecb(), nullptr, bytes(key), nullptr, encrypt))
    return {};
  QByteArray output(input.size() + blockSize, Qt::Uninitialized);
  auto* out = reinterpret_cast<unsigned char*>(output.data());
  int body = 0, end = 0;
  if (!EVP_CipherUpdate(context.get(), out, &body, bytes(input), int(input.size())) ||
      !EVP_CipherFinal_ex(context.get(), out + body, &end))
    return {};
  output.resize(body + end);
  return output;
}

}  // namespace

QByteArray tripleDesEncrypt(const QByteArray& plain, const QByteArray& key) { return tripleDes(plain, key, true); }
QByteArray tripleDesDecrypt(const QByteArray& cipher, const QByteArray& key) {
  return tripleDes(cipher, key, false);
}

QString md5(const QByteArray& data) {
  return QString::fromLatin1(QCryptographicHash::hash(data, QCryptographicHash::Md5).toHex());
}

QString uuid() { return QUuid::createUuid().toString(QUuid::WithoutBraces).toUpper(); }

}  // namespace kit
