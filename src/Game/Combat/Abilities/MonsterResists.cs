namespace Quorvane;

// Abilities that are nothing but the stats of their definition.
public sealed class Monster_AOEResist : Passive_StatApplyer;

public sealed class Monster_DarkResist : Passive_StatApplyer;

public sealed class Monster_FireResist : Passive_StatApplyer;

public sealed class Monster_IceResist : Passive_StatApplyer;

public sealed class Monster_ImmuneCC : Passive_StatApplyer;

public sealed class Monster_ImmuneElemental : Passive_StatApplyer;

public sealed class Monster_ImmunePhysics : Passive_StatApplyer;

public sealed class Monster_LightResist : Passive_StatApplyer;

public sealed class Monster_LightningResist : Passive_StatApplyer;

public sealed class Monster_ResistHardCC : Passive_StatApplyer;

public sealed class Monster_WindResist : Passive_StatApplyer;
