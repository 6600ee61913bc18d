namespace Quorvane.Tests.Core;

public class PreferencesTests
{
    [Fact]
    public void A_switch_is_saved_at_once()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        using (new Session(new World()) { DataFolder = folder })
        {
            Preferences.SaveSwitch("Skip", true);
            Assert.Contains("Skip", File.ReadAllText(Path.Combine(folder, "preferences.json")));
        }
        Directory.Delete(folder, recursive: true);
    }
}
