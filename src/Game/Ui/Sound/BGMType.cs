namespace Quorvane.Ui;

public enum BGMType
{
    Tuskel_Opening = 0,
    Tuskel_Shop = 1,
    Tuskel_BossBattle = 2,
    Tuskel_Chapter_0 = 3,
    Tuskel_Chapter_1 = 4,
    Tuskel_Chapter_2 = 5,
    Tuskel_Chapter_3 = 6,
    Tuskel_Chapter_4 = 7,
    Tuskel_Chapter_5 = 8,
    Tuskel_Chapter_6 = 9,
    Tuskel_Chapter_7 = 10,
    Tuskel_Chapter_8 = 11,
    Tuskel_Chapter_9 = 12,
    Tuskel_Chapter_10 = 13,
    Tuskel_Chapter_11 = 14,
    Tuskel_Chapter_12 = 15,
    Tuskel_Chapter_13 = 16,
    Tuskel_Dungeon = 17,
    Tuskel_Arena = 18,
    Tuskel_Rush = 19,
}
