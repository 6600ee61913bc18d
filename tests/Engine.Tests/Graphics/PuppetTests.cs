using Engine.Graphics;
using Engine.Scene;

namespace Engine.Tests.Graphics;

public class PuppetTests
{
    [Fact]
    public void An_attack_finishes_before_the_fighter_walks_on()
    {
        using var world = new World();
        var puppet = Add(world);

        puppet.Play(Motion.Walk);
        puppet.Play(Motion.Strike);
        puppet.Play(Motion.Walk);
        Assert.Equal(Motion.Strike, puppet.Motion);

        Step(world, 0.5f);
        Assert.Equal(Motion.Walk, puppet.Motion);

        puppet.Play(Motion.Death);
        Step(world, 5);
        Assert.Equal(Motion.Death, puppet.Motion);
        puppet.Play(Motion.Idle);
        Assert.Equal(Motion.Idle, puppet.Motion);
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

    private static PuppetView Add(World world)
    {
        var fighter = world.Create("Fighter");
        var puppet = fighter.Add<PuppetView>();
        fighter.IsActive = true;
        return puppet;
    }

    private static void Step(World world, float seconds)
    {
        for (var remaining = seconds; remaining > 0.001f; remaining -= 0.05f)
            world.Step(0.05f);
    }
}
