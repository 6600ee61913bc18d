namespace Quorvane.Startup;

/// <summary>How a step of the start-up ended, and if it failed, why.</summary>
public readonly record struct LandingResult(bool Succeeded, ExitType Exit)
{
    public static LandingResult Ok => new(true, ExitType.None);

    public static LandingResult Fail(ExitType exit) => new(false, exit);
}
