/*
 * Keeps a line for each sound it follows, and connects a Feed to the device as soon as a reader is
 * ready. The repeated calls of Follow drive the loading: while a file isn't ready, the line has no
 * feed, and the call in a later frame tries again. Opening the device, opening files and decoding
 * run on worker threads. Their results are taken on the main thread, so `lines` and `decoded` need
 * no lock.
 */
#include "engine/audio/Loudspeaker.h"

#include "engine/audio/SoundDevice.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/Log.h"
#include "engine/run/App.h"
#include "engine/run/Workers.h"
#include "engine/time/Clock.h"

namespace {

constexpr float kLongestDecoded = 5;
constexpr size_t kKeptBytes = 8 << 20;
// In seconds. A sound that can't begin within this time is skipped, because it would no longer match what is on the
// screen. Music and loops still begin.
constexpr float kLatestStart = 0.25f;
constexpr double kSecondsBetweenTries = 5;

// Runs `make` on a worker thread, then calls `take` with the result on the main thread.
template <class Make, class Take>
void MakeOnWorker(Make make, Take take) {
  // Both functions share this pointer, so the result lives until the main thread has moved it out.
  const auto made = std::make_shared<decltype(make())>();
  Workers::Run([made, make] { *made = make(); }, [made, take] { take(std::move(*made)); });
}

std::unique_ptr<SampleReader> OpenFile(const std::string& name) {
  return Samples::Stream(ContentFiles::Read("sounds/" + name + ".ogg").value_or(""));
}

void ReportUnreadable(const std::string& name) { Fault::Report(Concat("the sound \"", name, "\" cannot be read")); }

}  // namespace

Loudspeaker::Loudspeaker(std::shared_ptr<SoundOutput> output) : device(std::move(output)) {
  App::OnPause.Add(this, [this](bool paused) {
    if (device) device->SetPaused(paused);
  });
  // Sounds that are playing keep their samples, because their readers share ownership of them.
  App::OnLowMemory.Add(this, [this] { KeepAtMost(0); });
}

Loudspeaker::~Loudspeaker() = default;

void Loudspeaker::Update() {
  // The lines and their feeds stay when the device goes, so that OpenDevice can connect them to
  // the next one.
  if (device && device->IsLost()) device.reset();
  // Open the device after the first frame. The window exists by then, and the player doesn't wait for the device at the
  // start.
  if (!device && !opening && Clock::Frame() > 1 && Clock::SinceStart() >= nextTry) OpenDevice();
  if (device) device->Update();
}

void Loudspeaker::OpenDevice() {
  opening = true;
  MakeOnWorker([] { return std::make_shared<SoundDevice>(); },
               [this](std::shared_ptr<SoundDevice> opened) {
                 opening = false;
                 // Counts from the end of this attempt, not from its beginning, so a slow attempt
                 // isn't followed at once by another.
                 nextTry = Clock::SinceStart() + kSecondsBetweenTries;
                 // Only the first failure in a row is logged. A success clears `failed`, so a
                 // later failure is logged again.
                 const bool isKnown = std::exchange(failed, !opened->Error().empty());
                 if (failed && !isKnown)
                   Log::Warning("There is no sound (", opened->Error(), "); the game goes on without.");
                 if (failed) return;
                 device = std::move(opened);
                 // Music and loops that were playing on a lost device go on from where they stopped.
                 for (const auto& [sound, line] : lines) {
                   if (line.feed) device->Connect(line.feed);
                 }
               });
}

void Loudspeaker::Follow(uint64_t sound, const SoundClip& clip, float time, const Feed::Controls& controls) {
  if (!device) return;
  // Creates the line even if no reader is ready yet, because TakeReader must remember in it that
  // the file was requested.
  Line& line = lines[sound];
  if (line.feed) return line.feed->Steer(controls);
  // This comes after the check for a feed, so it only concerns sounds that haven't begun. For
  // example, if decoding a short effect takes until 0.3 s, it is skipped, since 0.3 is more than
  // 0.25.
  if (!controls.loop && !clip.IsMusic() && time > kLatestStart) return;
  if (auto reader = TakeReader(sound, line, clip)) {
    line.feed = std::make_shared<Feed>(std::move(reader), controls);
    device->Connect(line.feed);
  }
}

void Loudspeaker::End(uint64_t sound, bool ringOut) {
  // Removes the line at once. If a worker thread is still opening the file, its stream finds no
  // line later and is dropped.
  const auto line = lines.extract(sound);
  if (line && line.mapped().feed && !ringOut) line.mapped().feed->Stop();
}

void Loudspeaker::Preload(const SoundClip& clip) {
  // Only short sounds are kept decoded, so there is nothing to prepare for a long one.
  if (!failed && clip.length <= kLongestDecoded) SamplesOf(clip);
}

std::unique_ptr<SampleReader> Loudspeaker::TakeReader(uint64_t sound, Line& line, const SoundClip& clip) {
  if (clip.length <= kLongestDecoded) {
    auto samples = SamplesOf(clip);
    return samples ? Samples::Read(std::move(samples)) : nullptr;
  }
  // The first call sets the flag and starts the worker. Later calls return the stream, which is
  // null until it has arrived. So a line opens its file once, and an unreadable file is reported
  // once for each line, not in every frame.
  if (std::exchange(line.requested, true)) return std::move(line.stream);
  MakeOnWorker([name = clip.name] { return OpenFile(name); },
               [this, sound, name = clip.name](std::unique_ptr<SampleReader> stream) {
                 if (!stream) return ReportUnreadable(name);
                 // The sound may have ended in the meantime. Without this check, the index
                 // operator would create a line that nobody ends.
                 if (lines.contains(sound)) lines[sound].stream = std::move(stream);
               });
  return nullptr;
}

std::shared_ptr<const Samples> Loudspeaker::SamplesOf(const SoundClip& clip) {
  // The new entry, still without samples, marks the file as being decoded, so that further calls
  // don't start a second worker. If the file can't be read, the entry stays null and isn't tried
  // again.
  const auto [entry, isNew] = decoded.try_emplace(clip.name);
  entry->second.lastUse = Clock::Frame();
  if (!isNew) return entry->second.samples;
  MakeOnWorker(
      [name = clip.name] {
        const auto reader = OpenFile(name);
        return reader ? Samples::Decode(*reader) : nullptr;
      },
      [this, name = clip.name](std::shared_ptr<const Samples> samples) {
        if (!samples) return ReportUnreadable(name);
        // Makes room before the new samples are stored, so they can't be thrown out before their
        // first use. Until the next call, the total may exceed the limit by this sound.
        KeepAtMost(kKeptBytes);
        decoded[name].samples = std::move(samples);
      });
  return nullptr;
}

void Loudspeaker::KeepAtMost(size_t bytes) {
  std::vector<std::pair<int64_t, std::string>> byLastUse;
  for (const auto& [name, entry] : decoded) {
    // Entries without samples must stay, because they mark files that are being decoded or can't
    // be read.
    if (entry.samples) byLastUse.emplace_back(entry.lastUse, name);
  }
  std::ranges::sort(byLastUse, std::greater());
  size_t kept = 0;
  for (const auto& [lastUse, name] : byLastUse) {
    // Goes from the last used to the oldest, and also counts what it drops. With a limit of 8 MB
    // and sizes of 5, 4 and 1 MB, the sums are 5, 9 and 10, so only the first stays, although the
    // third would fit.
    kept += decoded[name].samples->Bytes();
    if (kept > bytes) decoded.erase(name);
  }
}
