using System.Text.Json;
using Quorvane.SoundMaker;

// Plays the scores of a folder into sound files of another one.
var (scores, target) = (args[0], args[1]);
Parallel.ForEach(Read<string[]>("effects.json"), sound => WaveFile.Write(Path.Combine(target, "SFX", sound.Key + ".wav"), Effect.Play(sound.Value)));
Parallel.ForEach(Read<Tune>("music.json"), tune => WaveFile.Write(Path.Combine(target, "BGM", tune.Key + ".wav"), tune.Value.Play()));
File.WriteAllText(Path.Combine(target, "made.txt"), "The sounds beside this file are made by tools/SoundMaker.\n");

Dictionary<string, T> Read<T>(string file) =>
    JsonSerializer.Deserialize<Dictionary<string, T>>(File.ReadAllText(Path.Combine(scores, file)), JsonSerializerOptions.Web)!;
