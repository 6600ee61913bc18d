using System.Numerics;
using Engine.Graphics;
using Engine.Scene;
using SkiaSharp;

namespace Engine.Tests.Graphics;

public class FloatingTextsTests
{
    [Fact]
    public void A_word_counts_as_said_close_by_and_while_it_can_be_read()
    {
        using var world = new World();
        var (holder, texts) = (world.Create("texts"), new FloatingTexts());
        holder.Add(texts);
        holder.IsActive = true;
        texts.Show("Invincible", Vector3.Zero, 1, SKColors.White);

        Assert.True(texts.IsSaid("Invincible", new Vector3(3, 0, 2)));
        Assert.False(texts.IsSaid("Evaded", Vector3.Zero));
        Assert.False(texts.IsSaid("Invincible", new Vector3(12, 0, 0)));
        for (var frame = 0; frame < 60; frame++)
            world.Step(1f / 50);
        Assert.False(texts.IsSaid("Invincible", Vector3.Zero));
    }
}
