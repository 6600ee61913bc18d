namespace Quorvane.Core;

public enum PassType
{
    QuestPass = 0,
    ChapterPass1 = 1,
    SpiritWorkshopPass1 = 2,
    UpgradePass1 = 3,
    MinePass1 = 4,
}
