namespace Quorvane.Core;

/// <summary>Content with honors. The names are part of the backend's keys for the holders.</summary>
public enum HonorContentType
{
    None = 0,
    MainChapter = 1,
    Challenge = 2,
    Catacomb = 3,
    GoldTemple = 4,
    Arsenal = 5,
    Mine = 6,
}
