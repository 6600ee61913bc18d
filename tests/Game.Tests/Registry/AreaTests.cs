namespace Quorvane.Tests.Registry;

/// <summary>To change an area, you need to know only those below.</summary>
public sealed class AreaTests
{
    /// <summary>From lowest to highest; areas in one row may use each other.</summary>
    private static readonly string[][] Layers =
    [
        ["Registry", "Backend", "Economy"],
        ["Ui"],
        ["Quests"],
        ["Progression"],
        ["Shop"],
        ["Social"],
        ["Dungeons"],
        ["Events"],
        ["Battle"],
        ["BattleUi"],
        ["Lobby"],
        ["Startup"],
    ];

    [Fact]
    public void An_area_uses_only_those_below_it()
    {
        var game = typeof(Main).Assembly;
        var upwards = from type in game.GetTypes()
                      from used in References.Of(type)
                      where used.Assembly == game && LayerOf(type) < LayerOf(used)
                      select $"{AreaOf(type)}: {Outermost(type)} uses {Outermost(used)} of {AreaOf(used)}";

        Assert.Empty(upwards.Distinct());
    }

    [Fact]
    public void Every_area_has_its_place() =>
        Assert.DoesNotContain(typeof(Main).Assembly.GetTypes(), static type => AreaOf(type).Length > 0 && LayerOf(type) < 0);

    private static int LayerOf(Type type) => Array.FindIndex(Layers, layer => layer.Contains(AreaOf(type)));

    private static string AreaOf(Type type) => type.Namespace?.Split('.') is ["Quorvane", var area, ..] ? area : "";

    private static string Outermost(Type type) => type.DeclaringType is { } around ? Outermost(around) : type.Name;
}
