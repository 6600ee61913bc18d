using System.Numerics;
using Engine.Graphics;
using Engine.Scene;
using SkiaSharp;

namespace Engine.Tests.Graphics;

public sealed class FloatingTextsTests : IDisposable
{
    private readonly World _world = new();
    private readonly Camera _camera = new();
    private readonly FloatingTexts _texts = new();

    public FloatingTextsTests()
    {
        var holder = _world.Create("texts");
        holder.Add(_camera);
        holder.Add(_texts);
        holder.IsActive = true;
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_word_counts_as_shown_nearby_and_while_readable()
    {
        Show("Invincible");

        Assert.True(_texts.IsShownNearby("Invincible", new Vector3(3, 0, 2)));
        Assert.False(_texts.IsShownNearby("Evaded", Vector3.Zero));
        Assert.False(_texts.IsShownNearby("Invincible", new Vector3(12, 0, 0)));
        Run(1);
        Assert.False(_texts.IsShownNearby("Invincible", Vector3.Zero));
    }

    [Fact]
    public void At_one_place_only_as_many_numbers_are_shown_as_can_be_read()
    {
        for (var number = 0; number < 9; number++)
            Show($"{number}");
        Show("Critical", SKColors.White);

        Assert.Equal([0, 1, 2, 3], Enumerable.Range(0, 9).Where(number => _texts.IsShownNearby($"{number}", Vector3.Zero)));
        Assert.True(_texts.IsShownNearby("Critical", Vector3.Zero));
        Run(0.4f);
        Show("9");
        Assert.True(_texts.IsShownNearby("9", Vector3.Zero));
    }

    private void Show(string text, SKColor? starColor = null) => _texts.Show(_camera, text, Vector3.Zero, 1, SKColors.White, starColor);

    private void Run(float seconds)
    {
        for (var frame = 0; frame < 50 * seconds; frame++)
            _world.Step(1f / 50);
    }
}
