namespace Quorvane.Core;

/// <summary>Icon families. Icon names are unique across all of them.</summary>
public enum AtlasType
{
    common = 0,
    main = 1,
    gemshop = 2,
    skill = 3,
    monsterportraits = 4,
    artifact = 5,
}
