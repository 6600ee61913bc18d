namespace Quorvane.Tests.Ui;

/// <summary>Builds services and screen parts like the game, injecting its services.</summary>
internal static class Injector
{
    /// <param name="own">Other arguments, in constructor order.</param>
    public static T Create<T>(params object[] own)
    {
        var constructor = typeof(T).GetConstructors().Single();
        var left = new Queue<object>(own);
        return (T)constructor.Invoke([.. constructor.GetParameters().Select(parameter =>
            parameter.ParameterType.IsAssignableTo(typeof(IManager)) ? Service(parameter.ParameterType) : left.Dequeue())]);
    }

    private static object? Service(Type type)
    {
        if (type == typeof(BattleStageDataManager))
            Main.Instance.Register(new BattleStageDataManager(Main.Instance.Get<AbilityManager>()));
        return typeof(Main).GetMethod(nameof(Main.Find))!.MakeGenericMethod(type).Invoke(Main.Instance, null);
    }
}
