namespace Quorvane.Combat;

/// <summary>How a fighter's body is tinted at the moment. Rules set it, views read it.</summary>
public sealed class Character_MaterialSetting
{
    public Material_State state { get; private set; }

    /// <summary>Strength of the white flash after a hit, 0 to 1.</summary>
    public float HitPower { get; set; }

    public float Opacity { get; set; } = 1;

    /// <summary>A frozen body changes only when forced.</summary>
    public void SetMaterialByState(Material_State newState, bool forceChange)
    {
        if (state != Material_State.Freeze || forceChange)
            state = newState;
    }
}
