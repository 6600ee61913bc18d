using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvane.Economy;

/// <summary>Reads an artifact from its table row, which holds both stats in flat columns.</summary>
public sealed class ArtifactJsonConverter : JsonConverter
{
    public override bool CanWrite => false;

    public override bool CanConvert(Type type) => type == typeof(ArtifactItem);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        throw new NotSupportedException("ArtifactJsonConverter only supports reading.");

    public override object ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer)
    {
        var row = JObject.Load(reader);
        var artifact = new ArtifactItem
        {
            SubType = ReadEnum<ArtifactType>(row, "Id"),
            Tier = ReadEnum<Tier>(row, "Tier"),
            CollectionKey = ReadEnum<ArtifactCollectionSet>(row, "CollectionKey"),
            CompletedCount = ReadValue(row, "CompletedCount", 0),
            DefaultPrice = ReadValue(row, "DefaultPrice", 0),
            MaxGrade = ReadValue(row, "MaxGrade", 0),
        };
        var mainStat = new ArtifactMainStatMetaData
        {
            StatType = ReadEnum<StatType>(row, "StatType"),
            BaseStat = ReadValue(row, "BaseStat", 0f),
            IncreaseStat = ReadValue(row, "IncreaseStat", 0f),
        };
        artifact.SetStats(mainStat, ReadPassiveStat(row));
        return artifact;
    }

    private static ArtifactStatMetaData ReadPassiveStat(JObject row)
    {
        var stat = row.ContainsKey("Goal") ? ReadQuest(row) : new ArtifactStatMetaData();
        stat.StatType = ReadEnum<StatType>(row, "PassiveStatType");
        stat.BaseStat = ReadValue(row, "PassiveBaseStat", 0f);
        stat.IncreaseStat = ReadValue(row, "PassiveIncreaseStat", 0f);
        return stat;
    }

    private static ArtifactStatQuestMetaData ReadQuest(JObject row) => new()
    {
        QuestStringKey = ReadValue(row, "QuestStringKey", ""),
        Type = TryReadEnum<QuestType>(row, "QuestType") ?? QuestType.Login,
        SubType = ReadValue(row, "SubQuestType", -1),
        IsAchieve = ReadValue(row, "IsAchieve", false),
        Goal = ReadValue(row, "Goal", 0L),
        MaxLevel = ReadValue(row, "MaxLevel", 0),
    };

    private static T ReadValue<T>(JObject row, string key, T fallback) =>
        row[key] is { Type: not JTokenType.Null } token ? token.Value<T>()! : fallback;

    private static T ReadEnum<T>(JObject row, string key) where T : struct, Enum => TryReadEnum<T>(row, key)
        ?? throw new JsonSerializationException($"Cannot convert {row[key]?.Value<string>() ?? "null"} to {typeof(T).Name}");

    private static T? TryReadEnum<T>(JObject row, string key) where T : struct, Enum =>
        Enum.TryParse<T>(row[key]?.Value<string>(), ignoreCase: true, out var member) && Enum.IsDefined(member) ? member : null;
}
