using System.Globalization;
using System.Runtime.CompilerServices;

namespace Quorvane.Tests;

internal static class Surroundings
{
    /// <summary>Tests read texts and numbers as an English player sees them, whatever this machine speaks.</summary>
    [ModuleInitializer]
    internal static void SpeakEnglish()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Environment.SetEnvironmentVariable("LC_ALL", "C.UTF-8");
    }
}
