#pragma once

#include <QImage>
#include <QVariantMap>
#include <optional>

#include "posting/last_step.h"
#include "protocol/json_request.h"

/// One post of the upload queue.
struct UploadDataObj {
  enum State { Failed, Waiting, Uploading, Done };

  explicit UploadDataObj(const QVariantMap& entry);

  QString urlFromFile;             // its name in the upload cache
  QString uploadID;                // the same for each try
  QString jsonData, jsonDataTure;  // the envelopes of the details and of the media
  QString user;                    // who made it
  QImage preview;                  // null: there is none at hand
  State upState = Failed;
  QString why;              // the server refused it, in its words
  bool isAccepted = false;  // the server has it; what is left is to say so
  bool goesOn = false;      // as soon as its user is back
  std::optional<LastStep> lastStep;

  QJsonObject details() const;
  bool hasFile() const;  // the picture or clip is there
  PostUpload parcel() const;
  QVariantMap createSaveDic() const;
};
