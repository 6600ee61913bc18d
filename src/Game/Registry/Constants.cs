namespace Quorvane.Registry;

/// <summary>The few values that several areas share.</summary>
public static class Constants
{
    /// <summary>The versions that new saves start with and migrations raise older ones to.</summary>
    public static class DataVersion
    {
        public const int MigrationVersion = 5;
        public const int AfterMigrationVersion = 11;
    }

    public static class StringUtils
    {
        /// <summary>Chapters are zero-based but shown from 1.</summary>
        public static string GetChapterString(int chapter, int wave) => $"{chapter + 1}-{wave}";
    }
}
