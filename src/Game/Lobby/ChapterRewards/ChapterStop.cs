namespace Quorvane.Lobby;

/// <summary>A stop on the road between two chapter rewards.</summary>
/// <param name="Place">0 is the first reward, 1 the second.</param>
public sealed record ChapterStop(float Place, string Name, bool IsPassed);
