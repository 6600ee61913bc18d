using System.Text.Json;
using Quorvane.SoundMaker;

// Plays the scores of a folder into sound files of another one.
var (scores, target) = (args[0], args[1]);
if (Directory.Exists(target))
    Directory.Delete(target, recursive: true);
var music = Read<Score>("music.json");
var work = Read<Dictionary<string, Effect>>("effects.json").Select(sound => new Work("SFX/" + sound.Key, sound.Value.Play))
    .Concat(music.Pieces.Select(piece => Play(piece.Key, piece.Value, piece.Value.Band)))
    .Concat(music.Pieces.Where(static piece => piece.Value.Drive is not null).Select(piece => Play(piece.Key + "_Drive", piece.Value, piece.Value.Drive!)));
// A piece of music takes a hundred megabytes while it is played.
Parallel.ForEach(work, new ParallelOptions { MaxDegreeOfParallelism = 4 }, sound => WaveFile.Write(Path.Combine(target, sound.Name + ".wav"), sound.Play()));
File.WriteAllText(Path.Combine(target, "made.txt"), "The sounds beside this file are made by tools/SoundMaker.\n");

Work Play(string name, Piece piece, string band) => new("BGM/" + name, () => piece.Play(music, music.Bands[band]));

T Read<T>(string file) => JsonSerializer.Deserialize<T>(File.ReadAllText(Path.Combine(scores, file)), JsonSerializerOptions.Web)!;

internal sealed record Work(string Name, Func<Track> Play);
