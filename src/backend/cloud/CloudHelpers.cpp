/*
 * Reads and writes single records of the player's account as routines. Both helpers make a shared
 * Record, which the callbacks of the services fill while the routine waits for its isDone. Opening
 * settles conflicts with the merger: the service gets one version to go on with, and the merged
 * text is kept in the Record and mixed into what is read or written later. Pull signs in where
 * needed and answers in any case, whereas Push answers only after a commit.
 */
#include "backend/cloud/CloudHelpers.h"

#include <memory>
#include <optional>

#include "backend/cloud/GameServicesWrapper.h"
#include "engine/core/Routine.h"
#include "engine/device/DeviceFacts.h"
#include "engine/outside/GameServices.h"
#include "engine/outside/SavedGames.h"

namespace {

/// A record that is being opened or read.
struct Record {
  std::string name;
  RecordMerger merger;
  bool isDone = false;  // the last step
  SavedGameStatus status = SavedGameStatus::Success;
  SavedGames::Version version;
  std::string bytes;
  std::optional<std::string> merged;  // of versions that were in conflict

  // With "1,2,3" merged from a conflict, a text "1,4" becomes "1,2,3,4" under ProductsMerger.
  // Without a conflict the text stays as it is.
  std::string With(const std::string& text) const { return merged ? merger(*merged, text).text : text; }
};
using Shared = std::shared_ptr<Record>;

SavedGames::Version Resolve(Record& record, const SavedGames::Version& chosen, const SavedGames::Version& other) {
  // An empty version has nothing to add, so the other one wins without a merge.
  if (chosen->bytes.empty()) return other;
  if (other->bytes.empty()) return chosen;
  const MergedRecord merge = record.merger(chosen->bytes, other->bytes);
  if (merge.from == MergedRecord::From::First) return chosen;
  if (merge.from == MergedRecord::From::Second) return other;
  // Goes through With because several conflicts may come one after another; the text merged
  // earlier must not be lost.
  record.merged = record.With(merge.text);
  // The service can only go on with a version it knows, so the newer one is named and the merged
  // text stays aside.
  return other->modified > chosen->modified ? other : chosen;
}

/// After a time-out, what the device itself has of it will do.
Routine Open(Shared record) {
  for (const bool mayComeFromCache : {false, true}) {
    // Must be reset for the second pass, or the wait would end before the new answer has come.
    record->isDone = false;
    SavedGames::Open(
        record->name, mayComeFromCache,
        [record](SavedGames::Version chosen, SavedGames::Version other) { return Resolve(*record, chosen, other); },
        [record](SavedGameStatus status, SavedGames::Version version) {
          record->status = status;
          record->version = std::move(version);
          // Set last, since the waiting routine reads status and version as soon as it goes on.
          record->isDone = true;
        });
    co_await record;
    if (record->status != SavedGameStatus::TimeOut) co_return;
  }
}

Routine Read(Shared record) {
  record->isDone = false;
  SavedGames::Read(record->version, [record](SavedGameStatus status, const std::string& bytes) {
    record->status = status;
    record->bytes = bytes;
    record->isDone = true;
  });
  co_await record;
}

struct Answer {
  bool isDone = false;
  bool hasSucceeded = false;
};

std::shared_ptr<Answer> SignIn() {
  const auto answer = std::make_shared<Answer>();
  // Must be asked before TryAuthenticate, which counts the try: after it, the last allowed try
  // would look like none and end the wait too early. With no try left the answer is done and not
  // successful.
  answer->isDone = !GameServicesWrapper::MayTryAuthenticate();  // nobody would call back
  GameServicesWrapper::TryAuthenticate([answer](bool hasSucceeded) { *answer = {true, hasSucceeded}; });
  return answer;
}

Routine Pull(Shared record, CloudPullHelper::ReadComplete complete) {
  // Sign-in never calls back without active services, so the wait below relies on this check.
  if (!GameServices::IsActive()) co_return complete(false, "Exception");
  bool needsSignIn = !GameServicesWrapper::IsAuthenticated();
  do {
    if (needsSignIn) {
      const auto answer = SignIn();
      co_await answer;
      if (!answer->hasSucceeded) co_return complete(false, "Authenticate error");
    }
    co_await Open(record);
    if (record->status == SavedGameStatus::Success) co_await Read(record);
    // The services may find the player signed out although he seemed signed in. Then he is signed
    // in and the record opened again; the limited number of tries ends this loop.
    needsSignIn = record->status == SavedGameStatus::NotSignedIn;
  } while (needsSignIn);

  if (record->status == SavedGameStatus::Success) complete(true, record->With(record->bytes));
  else complete(false, "Exception: " + ToText(record->status));
}

Routine Push(Shared record, std::string data, CloudPushHelper::CommitComplete complete) {
  // Here and after a failed opening it ends without calling complete.
  if (!GameServicesWrapper::IsAuthenticated()) co_return;
  co_await Open(record);
  if (record->status != SavedGameStatus::Success) co_return;
  const std::string description =
      Join("device:'", DeviceFacts::Mine().model, "', conflict:'", record->merged ? "merged" : "none", "'");
  // Only versions in conflict are merged in here. What the record holds otherwise is replaced, so
  // the data must already contain it.
  SavedGames::Commit(record->version, record->With(data), description, [complete](SavedGameStatus status) {
    if (complete) complete(status == SavedGameStatus::Success);
  });
}

}  // namespace

void CloudPullHelper::Run(const std::string& filename, RecordMerger merger, ReadComplete readComplete) {
  const auto record = std::make_shared<Record>(Record{.name = filename, .merger = merger});
  Routines::Start(nullptr, Pull(record, std::move(readComplete)));
}

void CloudPushHelper::Run(const std::string& filename, RecordMerger merger, const std::string& data,
                          CommitComplete commitComplete) {
  const auto record = std::make_shared<Record>(Record{.name = filename, .merger = merger});
  Routines::Start(nullptr, Push(record, data, std::move(commitComplete)));
}
