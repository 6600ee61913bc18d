namespace Quorvane.Tests.Ui;

public class CircularLayoutTests
{
    /// <summary>The centers of four children, relative to the circle's center.</summary>
    [Theory]
    [InlineData(300, 0, false, "300,0 0,-300 -300,0 0,300")]
    [InlineData(300, 0, true, "300,0 0,300 -300,0 0,-300")]
    [InlineData(100, 90, true, "0,-100 100,0 0,100 -100,0")]
    [InlineData(-5, 0, false, "0,0 0,0 0,0 0,0")]
    public void Children_stand_evenly_on_the_circle(float radius, float start, bool isClockwise, string expected)
    {
        using var stage = new Stage();
        var circle = stage.Show(new CircularObjectLayout { Radius = radius, StartAngle = start, IsClockwise = isClockwise }.At(0, 0, 800, 800));
        for (var i = 0; i < 4; i++)
            circle.Add(new Box(default).Sized(20, 40));
        stage.Step(0.1f);

        Assert.Equal(expected, string.Join(' ', circle.Children.Select(static child => $"{RoundOffset(child.Bounds.MidX)},{RoundOffset(child.Bounds.MidY)}")));
    }

    private static int RoundOffset(float value) => (int)MathF.Round(value - 400);
}
