using Newtonsoft.Json;

namespace Quorvane.Core;

/// <summary>Converts records to JSON and back, and both to the untyped dictionaries that the backend exchanges.</summary>
public static class DataConvertManager
{
    /// <summary>Strings are taken as JSON.</summary>
    public static string ObjectToString(object? value) =>
        value as string ?? JsonConvert.SerializeObject(value, JsonSettings.DictionarySettings);

    public static T? JsonToObject<T>(string json) => JsonConvert.DeserializeObject<T>(json, JsonSettings.DictionarySettings);

    public static T? DictionaryToObject<T>(object? dictionary) => JsonToObject<T>(ObjectToString(dictionary));

    public static Dictionary<string, object?>? ObjectToDictionary(object? value) => JsonToDictionary(ObjectToString(value));

    public static Dictionary<string, object?>? JsonToDictionary(string json) => JsonToObject<Dictionary<string, object?>>(json);
}
