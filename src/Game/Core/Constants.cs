namespace Quorvane.Core;

/// <summary>The few values that several areas share.</summary>
public static class Constants
{
    /// <summary>The versions that a new save starts with and that migrations raise older ones to.</summary>
    public static class DataVersion
    {
        public const int MigrationVersion = 5;
        public const int AfterMigrationVersion = 11;
    }

    /// <summary>Sprites by name.</summary>
    public static class Image
    {
        public const string ButtonSky = "Button01_s_Sky";
        public const string ButtonGray = "Button01_s_Gray";
        public const string ButtonYellow = "Button01_s_Yellow";
        public const string ButtonRed = "Button01_s_Red";
        public const string ButtonGreen = "Button01_s_Green";
        public const string ButtonBlue = "Button01_s_Blue";
        public const string ButtonStarGold = "ItemIcon_Star_Gold";
        public const string ButtonStarRed = "ItemIcon_Star_Red";
        public const string ButtonStarBlank = "ItemIcon_Star_Blank";
    }

    public static class StringUtils
    {
        /// <summary>Chapters count from 0 and are shown from 1.</summary>
        public static string GetChapterString(int chapter, int wave) => $"{chapter + 1}-{wave}";
    }
}
