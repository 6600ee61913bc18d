namespace Quorvane.Tests.Ui;

/// <summary>Makes services and parts of screens as the game does: with its services.</summary>
internal static class Made
{
    /// <param name="own">What is no service, in the constructor's order.</param>
    public static T With<T>(params object[] own)
    {
        var constructor = typeof(T).GetConstructors().Single();
        var find = typeof(Main).GetMethod(nameof(Main.Find))!;
        var left = new Queue<object>(own);
        return (T)constructor.Invoke([.. constructor.GetParameters().Select(parameter =>
            parameter.ParameterType.IsAssignableTo(typeof(IManager)) ? find.MakeGenericMethod(parameter.ParameterType).Invoke(Main.Instance, null) : left.Dequeue())]);
    }
}
