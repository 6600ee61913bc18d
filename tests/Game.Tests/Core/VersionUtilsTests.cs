namespace Quorvane.Tests.Core;

public class VersionUtilsTests
{
    [Theory]
    [InlineData("1.9.9", "1.10.0", -1)]
    [InlineData("1.2", "1.2.0", 0)]
    [InlineData("2.0.0", "1.9.9", 1)]
    public void Compares_versions(string local, string server, int order)
    {
        Assert.Equal(order < 0, VersionUtils.IsUpdateVersion(local, server));
        Assert.Equal(order > 0, VersionUtils.IsShowVersion(local, server));
    }

    [Fact]
    public void The_game_knows_its_own_version() => Assert.False(VersionUtils.IsUpdateVersion(VersionUtils.GameVersion(), "1.0.0"));
}
