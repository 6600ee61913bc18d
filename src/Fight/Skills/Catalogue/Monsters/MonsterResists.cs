namespace Quorvane;

// Skills that only apply the stats of their definition.
public sealed class Monster_AOEResist : PassiveStatApplier;

public sealed class Monster_DarkResist : PassiveStatApplier;

public sealed class Monster_FireResist : PassiveStatApplier;

public sealed class Monster_IceResist : PassiveStatApplier;

public sealed class Monster_ImmuneCC : PassiveStatApplier;

public sealed class Monster_ImmuneElemental : PassiveStatApplier;

public sealed class Monster_ImmunePhysics : PassiveStatApplier;

public sealed class Monster_LightResist : PassiveStatApplier;

public sealed class Monster_LightningResist : PassiveStatApplier;

public sealed class Monster_ResistHardCC : PassiveStatApplier;

public sealed class Monster_WindResist : PassiveStatApplier;
