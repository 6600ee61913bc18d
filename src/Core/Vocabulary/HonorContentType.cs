namespace Quorvane.Core;

/// <summary>What has honors. The names are part of the keys under which the backend keeps the holders.</summary>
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
