using System.Collections;
using System.Reflection;

namespace Quorvane.Tests.Registry;

/// <summary>Fills records with a distinct value in every member, so that a lost one shows.</summary>
internal sealed class Filler
{
    private int _next = 2;

    public T Make<T>() => (T)Make(typeof(T));

    public object Make(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsEnum)
            return Enum.GetValues(type).GetValue(1)!;
        if (type == typeof(string))
            return $"2026-12-{_next++}T00:00:00Z";
        if (type == typeof(bool))
            return true;
        if (type == typeof(float))
            return _next++ + 0.1f;
        if (type == typeof(BigInteger))
            return BigInteger.Pow(10, 30) + _next++;
        if (type == typeof(BigNumber))
            return new BigNumber(_next++ + 0.5);
        if (type.IsPrimitive)
            return Convert.ChangeType(_next++, type);
        if (type.IsInterface)
            return MakeArray(type.GenericTypeArguments[0].MakeArrayType());
        return type.IsArray ? MakeArray(type) : MakeObject(type);
    }

    private Array MakeArray(Type type)
    {
        var array = Array.CreateInstance(type.GetElementType()!, 2);
        array.SetValue(Make(type.GetElementType()!), 0);
        array.SetValue(Make(type.GetElementType()!), 1);
        return array;
    }

    private object MakeObject(Type type)
    {
        var made = type == typeof(ShopSaveData) ? new ShopSaveData(null, 0) : Activator.CreateInstance(type)!;
        if (made is IDictionary map)
            map.Add(Make(type.GenericTypeArguments[0]), Make(type.GenericTypeArguments[1]));
        else if (made is IList list)
            list.Add(Make(type.GenericTypeArguments[0]));
        else
            FillMembers(made);
        return made;
    }

    private void FillMembers(object record)
    {
        foreach (var property in record.GetType().GetProperties(BindingFlags.Instance | BindingFlags.Public))
        {
            var declared = property.DeclaringType!.GetProperty(property.Name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly);
            if (declared is { CanWrite: true } && declared.GetIndexParameters().Length == 0)
                declared.SetValue(record, Make(declared.PropertyType));
        }
    }
}
