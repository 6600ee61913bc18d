namespace Quorvane.Backend;

/// <summary>Converts records to the form that databases store.</summary>
public static class Fields
{
    public static Dictionary<string, object?> Of(object record) => DataConvertManager.ObjectToDictionary(record)!;
}
