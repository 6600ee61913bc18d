using System.Text.Json;
using Quorvane.SoundMaker;
using Quorvane.Tools;

// Renders the scores in one folder to sound files in another.
var (scores, target, startTime) = (args[0], args[1], DateTime.UtcNow);
var markerPath = Path.Combine(target, "made.txt");
using var fileLock = await FileLock.Acquire(Path.TrimEndingDirectorySeparator(target) + ".lock");
// Another build has just made them.
if (File.GetLastWriteTimeUtc(markerPath) > startTime)
    return;
if (Directory.Exists(target))
    Directory.Delete(target, recursive: true);
var music = Read<Score>("music.json");
// The rhythm section needs a lower bitrate, because the tune covers it.
const int TuneBitrate = 64_000, RhythmBitrate = 48_000;
var jobs = Read<Dictionary<string, Effect>>("effects.json")
    .Select(sound => new Action(() => WaveFile.Write(Path.Combine(target, "SFX", sound.Key + ".wav"), sound.Value.Render())))
    .Concat(music.Pieces.Select(piece => CreateJob(piece.Key, piece.Value, piece.Value.Band, TuneBitrate)))
    .Concat(music.Pieces.Where(static piece => piece.Value.Rhythm is not null)
        .Select(piece => CreateJob(piece.Key + "_Rhythm", piece.Value, piece.Value.Rhythm!, RhythmBitrate)));
// Rendering a piece of music takes a hundred megabytes.
Parallel.ForEach(jobs, new ParallelOptions { MaxDegreeOfParallelism = 4 }, static job => job());
File.WriteAllText(markerPath, "The sounds beside this file are made by tools/SoundMaker.\n");

Action CreateJob(string name, Piece piece, string band, int bitrate) =>
    () => MusicFile.Write(Path.Combine(target, "BGM", name + ".music"), piece.Render(music, music.Bands[band]), piece, bitrate);

T Read<T>(string file) => JsonSerializer.Deserialize<T>(File.ReadAllText(Path.Combine(scores, file)), JsonSerializerOptions.Web)!;
