using Engine.Graphics;
using Engine.Scene;

namespace Engine.Tests.Graphics;

public class FigureViewTests
{
    [Fact]
    public void An_attack_finishes_before_the_fighter_walks_on()
    {
        using var world = new World();
        var figure = Add(world);

        figure.Play(Motion.Walk);
        figure.Play(Motion.Strike);
        figure.Play(Motion.Walk);
        Assert.Equal(Motion.Strike, figure.Motion);

        Step(world, 0.5f);
        Assert.Equal(Motion.Walk, figure.Motion);

        figure.Play(Motion.Death);
        Step(world, 5);
        Assert.Equal(Motion.Death, figure.Motion);
        figure.Play(Motion.Idle);
        Assert.Equal(Motion.Idle, figure.Motion);
    }

    [Fact]
    public void A_frozen_fighter_keeps_its_pose_and_an_unscaled_one_moves_while_the_game_is_paused()
    {
        using var world = new World();
        var (frozen, unscaled) = (Add(world), Add(world));
        unscaled.IsUnscaled = true;
        frozen.Play(Motion.Walk);
        Step(world, 0.1f);

        frozen.Speed = 0;
        var pose = frozen.Elapsed;
        Step(world, 0.2f);
        Assert.Equal(pose, frozen.Elapsed);

        world.HoldTime();
        var before = unscaled.Elapsed;
        Step(world, 0.2f);
        Assert.Equal(before + 0.2f, unscaled.Elapsed, 3);
    }

    private static FigureView Add(World world)
    {
        var fighter = world.Create("Fighter");
        var figure = fighter.Add<FigureView>();
        fighter.IsActive = true;
        return figure;
    }

    private static void Step(World world, float seconds)
    {
        for (var remaining = seconds; remaining > 0.001f; remaining -= 0.05f)
            world.Step(0.05f);
    }
}
