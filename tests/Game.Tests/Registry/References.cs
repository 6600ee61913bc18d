using System.Reflection;
using System.Reflection.Emit;

namespace Quorvane.Tests.Registry;

/// <summary>Which types each type of the game works with, read from its compiled code.</summary>
internal static class References
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<short, OpCode> Codes = typeof(OpCodes).GetFields()
        .Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value);

    public static IEnumerable<Type> Of(Type type) => new[] { type.BaseType }
        .Concat(type.GetInterfaces())
        .Concat(type.GetFields(Own).Select(static field => field.FieldType))
        .Concat(type.GetMethods(Own).Cast<MethodBase>().Concat(type.GetConstructors(Own)).SelectMany(Of))
        .OfType<Type>().SelectMany(Decompose).Distinct();

    private static IEnumerable<Type?> Of(MethodBase method) => method.GetParameters().Select(static parameter => parameter.ParameterType)
        .Append((method as MethodInfo)?.ReturnType)
        .Concat(method.GetMethodBody() is { } body
            ? body.LocalVariables.Select(static local => local.LocalType).Concat(FindOperandTypes(method, body.GetILAsByteArray()!)) : []);

    private static IEnumerable<Type?> FindOperandTypes(MethodBase method, byte[] code)
    {
        for (var offset = 0; offset < code.Length;)
        {
            var next = Codes[code[offset] == 0xFE ? BitConverter.ToInt16([code[offset + 1], code[offset]]) : code[offset]];
            offset += next.Size;
            if (next.OperandType is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
            {
                var member = method.Module.ResolveMember(BitConverter.ToInt32(code, offset),
                    method.DeclaringType!.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null);
                yield return member as Type ?? member!.DeclaringType;
                foreach (var argument in member is MethodInfo { IsGenericMethod: true } generic ? generic.GetGenericArguments() : [])
                    yield return argument;
            }
            offset += next.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, offset),
                _ => 4,
            };
        }
    }

    private static IEnumerable<Type> Decompose(Type type) => type.HasElementType ? Decompose(type.GetElementType()!)
        : type.IsGenericType ? type.GetGenericArguments().SelectMany(Decompose).Append(type)
        : [type];
}
