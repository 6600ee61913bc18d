using System.Text.Json;
using Quorvane.SoundMaker;
using Quorvane.Tools;

// Renders the scores in one folder to sound files in another.
var (scores, target, startTime) = (args[0], args[1], DateTime.UtcNow);
var markerPath = Path.Combine(target, "made.txt");
using var turn = await Turn.Wait(Path.TrimEndingDirectorySeparator(target) + ".lock");
// Another build has just made them.
if (File.GetLastWriteTimeUtc(markerPath) > startTime)
    return;
if (Directory.Exists(target))
    Directory.Delete(target, recursive: true);
var music = Read<Score>("music.json");
// Bits a second. Drums need fewer, because the tune covers them.
const int TuneBits = 64_000, DriveBits = 48_000;
var jobs = Read<Dictionary<string, Effect>>("effects.json")
    .Select(sound => new Action(() => WaveFile.Write(Path.Combine(target, "SFX", sound.Key + ".wav"), sound.Value.Play())))
    .Concat(music.Pieces.Select(piece => Play(piece.Key, piece.Value, piece.Value.Band, TuneBits)))
    .Concat(music.Pieces.Where(static piece => piece.Value.Drive is not null)
        .Select(piece => Play(piece.Key + "_Drive", piece.Value, piece.Value.Drive!, DriveBits)));
// Rendering a piece of music takes a hundred megabytes.
Parallel.ForEach(jobs, new ParallelOptions { MaxDegreeOfParallelism = 4 }, static job => job());
File.WriteAllText(markerPath, "The sounds beside this file are made by tools/SoundMaker.\n");

Action Play(string name, Piece piece, string band, int bitsPerSecond) =>
    () => MusicFile.Write(Path.Combine(target, "BGM", name + ".music"), piece.Play(music, music.Bands[band]), piece, bitsPerSecond);

T Read<T>(string file) => JsonSerializer.Deserialize<T>(File.ReadAllText(Path.Combine(scores, file)), JsonSerializerOptions.Web)!;
