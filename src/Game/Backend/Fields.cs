namespace Quorvane.Backend;

/// <summary>A record in the form in which the databases keep it.</summary>
public static class Fields
{
    public static Dictionary<string, object?> Of(object record) => DataConvertManager.ObjectToDictionary(record)!;
}
