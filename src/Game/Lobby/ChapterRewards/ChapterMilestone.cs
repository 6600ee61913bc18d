namespace Quorvane.Lobby;

/// <summary>A milestone on the road between two chapter rewards.</summary>
/// <param name="Position">0 is the first reward, 1 the second.</param>
public sealed record ChapterMilestone(float Position, string Name, bool IsPassed);
